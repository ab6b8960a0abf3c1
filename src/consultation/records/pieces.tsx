import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { EmptySection } from '#/ui/status/EmptySection';
import { Text } from '#/ui/text/Text';
import { recordStyles } from './recordStyles';

export const Separator = () => <View style={recordStyles.line} />;

export function Section({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View style={recordStyles.card}>
      {title ? (
        <Text accessibilityRole="header" style={recordStyles.title}>
          {title}
        </Text>
      ) : null}
      {children}
    </View>
  );
}

/** In place of what the doctor has not said. */
export function EmptyCard({
  children,
  ...content
}: ComponentProps<typeof EmptySection> & { children?: ReactNode }) {
  return (
    <Section>
      <EmptySection {...content} />
      {children}
    </Section>
  );
}

/** For lists that never change while they show, and whose entries may be alike. */
export function Rows<Item>({
  items,
  children,
}: {
  items: readonly Item[];
  children: (item: Item, isLast: boolean) => ReactNode;
}) {
  return items.map((item, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the rows never move
    <View key={index} style={styles.rows}>
      {children(item, index === items.length - 1)}
    </View>
  ));
}

export function Tile({ icon, isGrey }: { icon: IconName; isGrey?: boolean }) {
  return (
    <View style={[styles.tile, isGrey && styles.grey]}>
      <QVImage
        source={icon}
        tintColor={themeValue(isGrey ? '$gray2' : '$primaryColor2')}
        style={styles.tileIcon}
      />
    </View>
  );
}

type LinkRowProps = { icon?: IconName; title: string; note?: string; onPress: () => void };

/** A row that opens another screen. */
export function LinkRow({ icon, title, note, onPress }: LinkRowProps) {
  return (
    <Pressable
      onPress={onPress}
      style={({ pressed }) => [recordStyles.row, recordStyles.touchable, pressed && recordStyles.pressed]}
    >
      {icon && <Tile icon={icon} />}
      <View style={recordStyles.grow}>
        <Text style={icon ? recordStyles.title : recordStyles.text}>{title}</Text>
        {note ? <Text style={recordStyles.small}>{note}</Text> : null}
      </View>
      <RowArrow />
    </Pressable>
  );
}

export function SmallButton({ containerStyle, ...props }: QVButtonProps) {
  return (
    <QVButton
      removeShadow
      {...props}
      containerStyle={[recordStyles.smallButton, containerStyle]}
      labelStyle={recordStyles.smallLabel}
    />
  );
}

export function Badge({ label }: { label: string }) {
  return (
    <View style={styles.badge}>
      <Text style={styles.badgeText}>{label}</Text>
    </View>
  );
}

const styles = createStyles({
  rows: { gap: 12 },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$componentBackground',
  },
  grey: { backgroundColor: '$gray7' },
  tileIcon: { width: 22, height: 22 },
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 8,
    backgroundColor: '$red4',
  },
  badgeText: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 21 },
});
