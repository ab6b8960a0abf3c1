/*
 * Shows a row of three buttons for a photo, a video and a poll, and reports which was pressed. It
 * decides nothing itself: the caller opens the picker or turns the poll on and off, and passes
 * back whether the poll is open.
 */
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { MediaType } from '#/ui/attachments/attachments';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/**
 * The order is that on the screen. The constant types let each label pass as a text key and each
 * kind as an argument of onPress. The kind also forms the testID, such as add_video.
 */
const buttons = [
  { kind: 'photo', icon: 'ic_gallery', label: 'image' },
  { kind: 'video', icon: 'ic_video', label: 'posts_video' },
  { kind: 'poll', icon: 'ic_poll', label: 'poll' },
] as const;

/** What can be added to a post's words. */
export function TabButtons({
  isPoll,
  onPress,
}: {
  /**
   * Keeps the poll button marked while the poll is open; the other two are marked only while
   * pressed.
   */
  isPoll: boolean;
  onPress: (kind: MediaType | 'poll') => void;
}) {
  return (
    <View style={styles.row}>
      {buttons.map(({ kind, icon, label }) => (
        <Pressable
          key={kind}
          isField
          testID={`add_${kind}`}
          onPress={() => onPress(kind)}
          style={({ pressed }) => [styles.button, (pressed || (isPoll && kind === 'poll')) && styles.marked]}
        >
          <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
          <Text style={styles.label}>{t(label)}</Text>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Equal flex gives each button the same width, whatever the length of its label. The border is
 * there unmarked too, so marking changes colours and moves nothing.
 */
const styles = createStyles({
  row: { flexDirection: 'row', gap: 10 },
  button: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingTop: 10,
    paddingBottom: 6,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  marked: { borderColor: '$primaryColor', backgroundColor: '$componentBackground' },
  icon: { width: 24, height: 24 },
  label: { color: '$gray2', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
});
