// What is written under a post. Comments are found by their ids: their places change while a request runs.
import { trackEvent } from '#/core/analytics';
import {
  addPISComments,
  deletePISComments,
  getPISComments,
  getReply,
  updatePISComments,
} from '#/core/endpoints';
import type { CommunityComment, CommunityId } from '#/core/records/community';
import { isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import type { QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export const PAGE_SIZE = 10;
const MOST_REPLIES = 20;

/** The list on the screen. Null once that has closed. */
export type Thread = QVPaginatedListHandle<CommunityComment> | null;

/** A comment, or with `parentId` a reply to that comment. */
export type CommentPlace = { id: CommunityId; parentId?: CommunityId };

/** What the input bar is for, when it is not for a new comment. */
export type Target =
  { kind: 'reply'; id: CommunityId; to: string } | ({ kind: 'edit'; text: string } & CommentPlace);

/** Whether the target goes with that comment: a reply is deleted with the comment that it answers. */
export function isAbout(target: Target, id: CommunityId): boolean {
  return target.id === id || (target.kind === 'edit' && target.parentId === id);
}

/** The comments that follow so many. When they are read again, the replies that were opened stay. */
export async function getComments(thread: Thread, id: CommunityId, skip: number) {
  const reply = await getPISComments({ id, limit: PAGE_SIZE, skip });
  const opened = new Map(thread?.getRows().map(({ comment_id, replys }) => [comment_id, replys]));
  return { ...reply, data: reply.data?.map((one) => ({ replys: opened.get(one.comment_id), ...one })) };
}

// Those that answer with a boolean say whether the server has taken it, and have shown why not.

export async function addComment(thread: Thread, caption: string, post_id: CommunityId): Promise<boolean> {
  const comment = await create(caption, { post_id });
  if (!comment) return false;
  thread?.addItem({ ...comment, count: 0 });
  trackEvent('comment_added');
  return true;
}

export async function addReply(thread: Thread, caption: string, comment_id: CommunityId): Promise<boolean> {
  const reply = await create(caption, { comment_id }, () => removeRow(thread, { id: comment_id }));
  if (!reply) return false;
  changeReplies(thread, comment_id, (replies) => [reply, ...replies]);
  trackEvent('reply_added');
  return true;
}

export async function updateComment(thread: Thread, caption: string, place: CommentPlace): Promise<boolean> {
  const { id, parentId } = place;
  const answer = await updatePISComments({ id, caption });
  if (answer.code !== 200) return refused(answer, () => removeRow(thread, place));
  if (parentId === undefined) thread?.updateItemById(id, { caption });
  else
    changeReplies(thread, parentId, (all) =>
      all.map((one) => (one.comment_id === id ? { ...one, caption } : one)),
    );
  return true;
}

export async function deleteComment(thread: Thread, place: CommentPlace): Promise<boolean> {
  const answer = await deletePISComments({ id: place.id });
  if (!isTaken(answer)) return refused(answer);
  removeRow(thread, place);
  return true;
}

function removeRow(thread: Thread, { id, parentId }: CommentPlace): void {
  if (parentId === undefined) thread?.deleteItemById(id);
  else changeReplies(thread, parentId, (all) => all.filter((one) => one.comment_id !== id));
}

export async function getCommentReply(thread: Thread, id: CommunityId): Promise<void> {
  const answer = await getReply({ limit: MOST_REPLIES, skip: 0 }, id);
  if (answer.code === 200) thread?.updateItemById(id, { replys: answer.data });
  else refused(answer, () => removeRow(thread, { id }));
}

/** The server answers with the id alone. */
async function create(
  caption: string,
  parent: object,
  onGone?: () => void,
): Promise<CommunityComment | false> {
  const answer = await addPISComments({ caption, ...parent });
  if (answer.code !== 200 || !answer.data) return refused(answer, onGone);
  const { member_id, first_name, last_name, imageLink } = currentMember() ?? {};
  const member = { member_id, first_name, last_name, image_url: imageLink };
  return { ...answer.data, caption, member, created_at: Date.now() };
}

function changeReplies(
  thread: Thread,
  id: CommunityId,
  change: (all: CommunityComment[]) => CommunityComment[],
): void {
  const comment = thread?.getRows().find((one) => one.comment_id === id);
  thread?.updateItemById(id, { replys: change(comment?.replys ?? []) });
}

/** Who reads further down keeps her rows, and would go on seeing a comment that somebody has deleted: `onGone`. */
function refused(answer: ApiResponse, onGone?: () => void): false {
  if (answer.code === 404) onGone?.();
  showAllResponseMessage(answer);
  return false;
}
