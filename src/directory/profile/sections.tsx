import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import type { LocationProfile } from './locationProfile';
import type { LocationRow } from './locationRows';

const SHORT_LENGTH = 200;
/** Keep a number or a link in its order within an Arabic line. */
const inOwnDirection = (text: string) => `\u2068${text}\u2069`;

export function Section({ title, children }: { title?: string; children?: ReactNode }) {
  return (
    <View style={styles.section}>
      {title ? (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {children}
    </View>
  );
}

/** A text of which only the beginning shows at first. */
export function LongText({
  title,
  text,
  more = t('answerBodyReadMore'),
}: {
  title: string;
  text: string;
  more?: string;
}) {
  const [isWhole, setWhole] = useState(false);
  if (!text) return null;
  const isLong = text.length > SHORT_LENGTH;
  return (
    <Section title={title}>
      <Text style={styles.body}>{isLong && !isWhole ? `${text.slice(0, SHORT_LENGTH)}...` : text}</Text>
      {isLong && (
        <TextButton
          label={isWhole ? t('hide') : more}
          onPress={() => setWhole(!isWhole)}
          style={styles.toggle}
        />
      )}
    </Section>
  );
}

export function Bullets({ title, lines }: { title: string; lines: string[] }) {
  if (lines.length === 0) return null;
  return (
    <Section title={title}>
      {[...new Set(lines)].map((line) => (
        <View key={line} style={styles.line}>
          <View style={styles.dot} />
          <Text style={[styles.body, styles.wide]}>{line}</Text>
        </View>
      ))}
    </Section>
  );
}

export function Badge({ icon }: { icon: IconName }) {
  return (
    <View style={styles.badge}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
    </View>
  );
}

export function ContactRows({ rows }: { rows: LocationRow[] }) {
  return rows.map(({ icon, details, action }) => (
    <Pressable
      key={icon}
      testID={`contact_${icon}`}
      accessibilityRole={action && 'link'}
      accessibilityLabel={details}
      disabled={!action}
      onPress={action}
      style={({ pressed }) => [styles.line, styles.contact, pressed && styles.pressed]}
    >
      <Badge icon={icon} />
      <Text numberOfLines={2} style={[styles.body, styles.wide]}>
        {inOwnDirection(details)}
      </Text>
    </Pressable>
  ));
}

export function WorkingHours({ hours }: { hours: LocationProfile['workingHours'] }) {
  if (hours.length === 0) return null;
  return (
    <Section title={t('workingHours')}>
      {hours.map(({ label, value }) => (
        <View key={label} style={[styles.line, styles.hours]}>
          <Text style={styles.body}>{t(label)}</Text>
          <Text style={styles.body}>{inOwnDirection(value)}</Text>
        </View>
      ))}
    </Section>
  );
}

const styles = createStyles({
  section: { gap: 4, marginHorizontal: 16, paddingVertical: 16, borderTopWidth: 1, borderTopColor: '$gray6' },
  title: { marginBottom: 4, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  body: { color: '$gray2', fontSize: '$12n', lineHeight: 26 },
  wide: { flex: 1 },
  toggle: { minHeight: 44, minWidth: 44, alignSelf: 'flex-start', marginBottom: -12, paddingHorizontal: 0 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  hours: { flexWrap: 'wrap', justifyContent: 'space-between' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '$primaryColor' },
  contact: { minHeight: 52 },
  pressed: { opacity: 0.6 },
  badge: { padding: 9, borderRadius: 21, backgroundColor: '$componentBackground' },
  icon: { width: 24, height: 24 },
});
