import {
  addItemToList,
  type PostChange,
  removeItemFromList,
  updateItemInList,
} from '#/community/post/listEvents';
import { mediumId } from '#/community/post/media';
import { trackEvent } from '#/core/analytics';
import { createChoice, createPostPIS, updatePostPIS } from '#/core/endpoints';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type Draft, keptIds, newTexts } from './draft';

/**
 * Sends a new post, or with an id the new form of one, and tells the lists. A refusal is shown. False while it may still
 * be sent, and so not for a post that has been deleted meanwhile.
 */
export async function publish(draft: Draft, id?: CommunityId): Promise<boolean> {
  const content = draft.isPoll ? await pollFields(draft) : mediaFields(draft);
  if (!content) return false;

  const fields = { caption: draft.caption || false, group_id: Constants.PIS_GROUP_ID(), ...content };
  const reply = await (id === undefined ? createPostPIS(fields) : updatePostPIS({ id, ...fields }));
  if (reply.code !== 200) return refused(reply, id);

  const post = reply.data?.result;
  if (post) id === undefined ? addItemToList(post) : updateItemInList(contentOf(post));
  // The analytics know every new post under this one type.
  if (id === undefined) trackEvent('post_added', { type: 'poll' });
  return true;
}

function refused(reply: ApiResponse, id?: CommunityId): boolean {
  showAllResponseMessage(reply);
  const isGone = id !== undefined && reply.code === 404;
  if (isGone) removeItemFromList(id);
  return isGone;
}

/** An edit leaves what others have done with the post as it is, whatever its answer holds. */
function contentOf(post: CommunityPost): PostChange {
  const { liked, isSaved, like_count, comment_count, ...content } = post;
  return { media: undefined, choice: undefined, ...content };
}

function mediaFields({ tiles }: Draft): object {
  const media_ids = tiles.flatMap(({ medium }) => (medium ? [mediumId(medium)] : []));
  return media_ids.length > 0 ? { media_ids } : {};
}

/** What a poll's new options have become, for the next try. */
const madeFor = new WeakMap<Draft['options'], CommunityId[]>();

/** Makes the new options on the server. Nothing when that fails, since the poll would go out without them. */
async function pollFields({ options }: Draft): Promise<object | undefined> {
  const choice_ids = keptIds(options);
  const choices = newTexts(options);
  if (choices.length > 0 && !madeFor.has(options)) {
    const reply = await createChoice({ choices });
    const newIds = reply.data?.result;
    if (reply.code !== 200 || !newIds?.length) return void showAllResponseMessage(reply);
    madeFor.set(options, newIds);
  }
  choice_ids.push(...(madeFor.get(options) ?? []));
  return { post_type: 'poll', choice_ids };
}
