import { useLayoutEffect } from 'react';

import { useIsJoined } from '#/community/group/membership';
import { showMenuOfPost } from '#/community/post/menus';
import { hasOpenPoll, hasPoll } from '#/community/post/polls';
import { setSaved } from '#/community/post/postActions';
import { isOwn } from '#/community/post/postText';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { closeScreen } from '#/ui/frame/closeScreen';
import { showToast } from '#/ui/overlays/toast';
import { ReplyView } from '#/ui/status/ReplyView';
import { PostWithComments } from './PostWithComments';
import { usePost } from './usePost';

type Params = {
  post_id: CommunityId;
  /** Shows until the post has been read. */
  item?: Partial<CommunityPost>;
  /** `item` is an activity's, and may be a comment on the post. */
  callApi?: true;
};

export function QVPostDetails({ navigation, route }: ScreenProps<Params>) {
  const { post_id, item, callApi } = route.params;
  const loggedUser = useAppSelector((state) => state.loggedUser);
  const isJoin = useIsJoined();
  const { post, reply } = usePost(post_id, item, () => {
    showToast(t('post_not_found'));
    closeScreen({ navigation, route });
  });

  // Having written the comment that stands in for the post does not make her its author.
  const isAuthor = post !== undefined && isOwn(post, loggedUser) && (!callApi || reply.data !== undefined);

  useLayoutEffect(() => {
    if (!isJoin || !post) return navigation.setOptions({ headerRight: undefined });
    const headerMenu = () =>
      showMenuOfPost(post, {
        isOwner: isAuthor && (!hasPoll(post) || hasOpenPoll(post)),
        savePost: () => setSaved(post, !post.isSaved),
        onEnded: () => closeScreen({ navigation, route }),
      });
    navigation.setOptions({
      headerRight: () => navigationItem({ icon: 'ic_more', label: t('postOptions'), callBack: headerMenu }),
    });
  }, [navigation, route, post, isJoin, isAuthor]);

  return (
    <ReplyView reply={{ ...reply, data: post }}>
      {(shown) => <PostWithComments post={shown} isAuthor={isAuthor} />}
    </ReplyView>
  );
}
