import { View } from 'react-native';
import { captionOf, chosenPicture, getPostTime } from '#/community/post/postText';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { navigate } from '#/core/navigation';
import type { CommunityActivity } from '#/core/records/community';
import type { Member } from '#/core/records/member';
import { t, textFor } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { postIdOf } from './lists';

const badges: Partial<Record<CommunityActivity['type'], IconName>> = {
  SAVED_POST: 'ic_write',
  LIKED: 'ic_like_reskin',
};

type Props = { item: CommunityActivity; index: number; loggedUser: Member | null };

/** One thing that the member has done in the group. It leads to its post. */
export function QVPISMyActivities({ item, index, loggedUser }: Props) {
  const { type, data, action_time } = item;
  const time = useAsOfNow(() => getPostTime(action_time));
  if (type === 'JOINED') return null;
  const deed = textFor(`TYPE_${type}`);
  const caption = captionOf(data ?? {}).replace(/\s*[\r\n]\s*/g, ' ');

  const openPost = () => {
    const post_id = postIdOf(item);
    if (data && post_id !== undefined) navigate('QVPostDetails', { post_id, item: data, callApi: true });
  };

  return (
    <Pressable
      testID={`activity${index}`}
      onPress={openPost}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View>
        <LoggedUserImage image={chosenPicture(loggedUser?.imageLink)} style={styles.picture} />
        <View style={styles.badge}>
          <QVImage source={badges[type] ?? 'ic_comment'} tintColor="white" style={styles.icon} />
        </View>
      </View>
      <View style={styles.texts}>
        {deed !== '' && <Text style={styles.deed}>{`${t('doneAdd')} ${deed}`}</Text>}
        {caption !== '' && (
          <Text numberOfLines={2} style={styles.caption}>
            {caption}
          </Text>
        )}
        <Text style={styles.time}>{time}</Text>
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 14,
    paddingHorizontal: 20,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  pressed: { backgroundColor: '$gray8' },
  picture: { width: 64, height: 64 },
  badge: {
    position: 'absolute',
    bottom: -2,
    end: -2,
    padding: 5,
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 14,
    backgroundColor: '$primaryColor',
  },
  icon: { width: 14, height: 14 },
  texts: { flex: 1 },
  deed: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  caption: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  time: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
