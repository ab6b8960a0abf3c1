import { View } from 'react-native';
import { chosenPicture } from '#/community/post/postText';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const hints = [
  { icon: 'ic_gallery', label: 'image' },
  { icon: 'ic_video', label: 'posts_video' },
] as const;

/** Looks like the field of a new post, and opens it. `member` is null for who does not belong to the group. */
export function PostComposer({ member, onPress }: { member: Member | null; onPress: () => void }) {
  return (
    <Pressable
      testID="postComposer"
      onPress={onPress}
      style={({ pressed }) => [styles.composer, pressed && styles.pressed]}
    >
      <View style={styles.line}>
        <LoggedUserImage
          image={!isStockPicture(member?.imageLink) && chosenPicture(member?.myPhr?.imageLink)}
        />
        <View style={styles.field}>
          <Text style={styles.prompt}>{t('posts_question')}</Text>
        </View>
      </View>
      <View style={styles.hints}>
        {hints.map(({ icon, label }) => (
          <View key={label} style={styles.hint}>
            <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
            <Text style={styles.hintText}>{t(label)}</Text>
          </View>
        ))}
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  composer: {
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderBottomWidth: 8,
    borderColor: '$gray7',
  },
  pressed: { backgroundColor: '$gray8' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  field: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 22,
    backgroundColor: '$gray7',
  },
  prompt: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  hints: { flexDirection: 'row', gap: 24, paddingStart: 68 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 20, height: 20 },
  hintText: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
