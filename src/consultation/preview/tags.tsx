import type { ReactNode } from 'react';
import { View } from 'react-native';
import { pregnancyValue } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** A heading over a wrapping row of tags. */
export function TagSection({ label, children }: { label: TextKey; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text testID={label} accessibilityRole="header" style={styles.heading}>
        {t(label)}
      </Text>
      <View style={styles.tags}>{children}</View>
    </View>
  );
}

type TagProps = { title: string; testID: string; onRemove?: () => void };

export function Tag({ title, testID, onRemove }: TagProps) {
  const tag = (
    <View style={styles.tag}>
      {onRemove && <QVImage source="ic_x_circled" tintColor={themeValue('$gray3')} style={styles.icon} />}
      <Text testID={testID} style={styles.title}>
        {title}
      </Text>
    </View>
  );
  if (!onRemove) return <View style={styles.place}>{tag}</View>;
  return (
    <Pressable
      accessibilityLabel={`${t('delete')} ${title}`}
      onPress={onRemove}
      style={({ pressed }) => [styles.place, pressed && styles.pressed]}
    >
      {tag}
    </Pressable>
  );
}

/** Words among the tags, or in their place. */
export function TagNote({ text, testID }: { text: string; testID?: string }) {
  return (
    <Text testID={testID} style={styles.note}>
      {text}
    </Text>
  );
}

type AddProps = { onPress: () => void; testID: string /** For screen readers. */; addsTo: TextKey };

export function AddTagCta({ onPress, testID, addsTo }: AddProps) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={`${t('addLabel')}: ${t(addsTo)}`}
      onPress={onPress}
      style={({ pressed }) => [styles.place, pressed && styles.pressed]}
    >
      <View style={[styles.tag, styles.add]}>
        <QVImage
          source={pregnancyValue('ic_add_more_preg', 'ic_add_more_circle')}
          tintColor={themeValue('$gray3')}
          style={styles.icon}
        />
        <Text style={styles.title}>{t('addLabel')}</Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  section: { marginTop: 14 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  place: { maxWidth: '100%', minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 18,
    backgroundColor: '$tagBackground',
  },
  add: { borderStyle: 'dashed', borderColor: '$gray4', backgroundColor: 'white' },
  icon: { width: 18, height: 18 },
  title: { flexShrink: 1, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  note: { paddingVertical: 4, color: '$gray3', fontSize: '$12n', lineHeight: 24 },
});
