import { useRef, useState } from 'react';
import { View } from 'react-native';

import { AskToJoinGroup, useIsJoined } from '#/community/group/membership';
import { updateItemInList } from '#/community/post/listEvents';
import type { AsMember } from '#/community/post/postActions';
import { QVPisPostRow } from '#/community/post/QVPisPostRow';
import type { CommunityPost } from '#/core/records/community';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { Text } from '#/ui/text/Text';
import { MediaPager } from './MediaPager';
import { QVPISComment } from './QVPISComment';
import { RenderInputText } from './RenderInputText';
import {
  addComment,
  addReply,
  type CommentPlace,
  deleteComment,
  getCommentReply,
  getComments,
  isAbout,
  PAGE_SIZE,
  type Target,
  type Thread,
  updateComment,
} from './thread';

/** A whole post, what is written under it, and the bar to write in. */
export function PostWithComments({ post, isAuthor }: { post: CommunityPost; isAuthor: boolean }) {
  const loggedUser = useAppSelector((state) => state.loggedUser);
  const isJoin = useIsJoined();
  const thread = useRef<Thread>(null);
  const latest = useLatest(post);
  const [target, setTarget] = useState<Target>();

  const asMember: AsMember = (_, step) => {
    const go = () => step(latest.current);
    if (isJoin) go();
    else AskToJoinGroup(go);
  };

  const countComment = (step: number) => {
    const { post_id, comment_count = 0 } = latest.current;
    updateItemInList({ post_id, comment_count: Math.max(0, comment_count + step) });
  };

  const send = async (caption: string) => {
    if (!target) {
      const isAdded = await addComment(thread.current, caption, post.post_id);
      if (isAdded) countComment(1);
      return isAdded;
    }
    const isTaken = await (target.kind === 'reply'
      ? addReply(thread.current, caption, target.id)
      : updateComment(thread.current, caption, target));
    // Another comment may have been chosen meanwhile.
    if (isTaken) setTarget((chosen) => (chosen === target ? undefined : chosen));
    return isTaken;
  };

  const remove = async (place: CommentPlace) => {
    if (!(await deleteComment(thread.current, place))) return;
    if (place.parentId === undefined) countComment(-1);
    setTarget((chosen) => (chosen && isAbout(chosen, place.id) ? undefined : chosen));
  };

  return (
    <View style={styles.screen}>
      <QVPaginatedList
        ref={thread}
        fetchData={(skip) => getComments(thread.current, post.post_id, skip)}
        requestCapacity={PAGE_SIZE}
        idField="comment_id"
        keyExtractor={(comment) => String(comment.comment_id)}
        renderItem={({ item, index }) => (
          <QVPISComment
            item={item}
            index={index}
            loggedUser={loggedUser}
            isPostAuthor={isAuthor}
            onTarget={setTarget}
            onDelete={remove}
            onShowReplies={(id) => getCommentReply(thread.current, id)}
          />
        )}
        hasTallHeader
        ListHeaderComponent={
          <>
            <QVPisPostRow
              item={post}
              loggedUser={loggedUser}
              asMember={asMember}
              media={post.media && <MediaPager media={post.media} />}
            />
            <Text accessibilityRole="header" style={styles.heading}>
              {t('allComments')}
            </Text>
          </>
        }
        emptyView={<Text style={styles.none}>{t('noComments')}</Text>}
      />
      <RenderInputText
        postId={post.post_id}
        isJoin={isJoin}
        target={target}
        onClearTarget={() => setTarget(undefined)}
        onSend={send}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  heading: {
    paddingHorizontal: 20,
    paddingVertical: 14,
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
  },
  none: { padding: 24, color: '$gray3', fontSize: '$12n', textAlign: 'center' },
});
