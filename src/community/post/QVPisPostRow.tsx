import type { ReactNode } from 'react';
import { TouchableWithoutFeedback, View } from 'react-native';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import type { CommunityPost } from '#/core/records/community';
import type { Member } from '#/core/records/member';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { usePressRule } from '#/ui/buttons/underFinger';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { AuthorName } from './AuthorName';
import { PollComponent } from './PollComponent';
import { type AsMember, castVote, setLiked } from './postActions';
import { authorPicture, captionOf, getPostTime } from './postText';

type Props = {
  item: CommunityPost;
  /** The place in a list, for the test ids. */
  index?: number;
  loggedUser: Member | null;
  asMember: AsMember;
  /** Stands at the end of the author's line. */
  Options?: ReactNode;
  media?: ReactNode;
  moveToPostDetails?: () => void;
};

/** A post as the feed and its own screen show it. It keeps nothing: all that it shows stands in the record. */
export function QVPisPostRow({
  item,
  index,
  loggedUser,
  asMember,
  Options,
  media,
  moveToPostDetails,
}: Props) {
  const place = index ?? '';
  const body = captionOf(item);
  const like = Boolean(item.liked);
  const likePost = () => asMember(item, (post) => setLiked(post, !like));

  const time = useAsOfNow(() => getPostTime(item.created_at));
  const takesPress = usePressRule();

  const comments = (
    <>
      <QVImage source="ic_comment" tintColor={themeValue('$gray3')} style={styles.icon} />
      <Text testID={`commentCount${place}`} style={styles.count}>
        {counted('commentsCounted', item.comment_count ?? 0)}
      </Text>
    </>
  );

  return (
    // A finger may press it anywhere. A screen reader reads its parts, and opens it by the comments.
    // A `Pressable` would be drawn again whenever a post passes under a mouse, and hold up the next posts.
    <TouchableWithoutFeedback
      accessible={false}
      focusable={false}
      onPress={(event) => moveToPostDetails && takesPress(event) && moveToPostDetails()}
    >
      <View style={styles.post}>
        <View style={styles.head}>
          <LoggedUserImage image={authorPicture(item, loggedUser)} style={styles.picture} />
          <View style={styles.author}>
            <AuthorName of={item} testID={`userName${place}`} />
            <Text testID={`timeCreated${place}`} style={styles.time}>
              {time}
            </Text>
          </View>
          {Options}
        </View>
        {body !== '' && (
          <Text testID={`postBody${place}`} style={styles.body}>
            {body}
          </Text>
        )}
        {media}
        {item.choice?.length ? (
          <PollComponent
            items={item.choice}
            pollState={item.status}
            onVote={(choiceId) => asMember(item, (post) => castVote(post, choiceId))}
          />
        ) : null}
        <View style={styles.bar}>
          <IconButton
            testID={`like${place}`}
            icon={like ? 'ic_thumb_active' : 'ic_thumb_up'}
            label={t(like ? 'unlikePost' : 'likePost')}
            tintColor={themeValue(like ? '$primaryColor' : '$gray3')}
            size={22}
            onPress={likePost}
            style={styles.like}
          />
          <Text testID={`likeCount${place}`} style={styles.count}>
            {counted('likesCounted', item.like_count ?? 0)}
          </Text>
          {moveToPostDetails ? (
            <Pressable onPress={moveToPostDetails} style={styles.comments}>
              {comments}
            </Pressable>
          ) : (
            <View style={styles.comments}>{comments}</View>
          )}
        </View>
      </View>
    </TouchableWithoutFeedback>
  );
}

const styles = createStyles({
  post: {
    paddingTop: 16,
    paddingHorizontal: 20,
    borderBottomWidth: 8,
    borderColor: '$gray7',
    backgroundColor: 'white',
    // A browser then keeps what it has painted of a post, in place of painting it again as the feed moves.
    overflow: 'hidden',
  },
  // The buttons' icons, not their room for a thumb, line up with the text below.
  head: { flexDirection: 'row', alignItems: 'center', marginEnd: -12 },
  picture: { width: 54, height: 54 },
  author: { flex: 1, paddingHorizontal: 12 },
  time: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  body: { marginTop: 10, fontSize: '$14n', lineHeight: 28 },
  bar: { minHeight: 50, flexDirection: 'row', alignItems: 'center', marginTop: 4 },
  like: { marginStart: -11, marginEnd: -3 },
  comments: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8, marginStart: 28 },
  icon: { width: 22, height: 22 },
  count: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
