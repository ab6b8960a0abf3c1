import { withDeeds } from '#/community/post/postActions';
import { getMyActivitiesPosts, getPISPosts, getSavedPosts } from '#/core/endpoints';
import type { CommunityActivity, CommunityId, CommunityPost } from '#/core/records/community';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import type { TextKey } from '#/core/text/translate';
import type { IconName } from '#/ui/icons/registry';

export const PAGE_SIZE = 50;

export const POSTS = 0;
export const ACTIVITY = 1;
export const SAVED = 2;

export type ListId = typeof POSTS | typeof ACTIVITY | typeof SAVED;

type PisTab = { id: ListId; label: TextKey; icon: IconName; empty: { icon: IconName; text: TextKey } };

export const pisTabs = [
  { id: POSTS, label: 'newer', icon: 'ic_posts', empty: { icon: 'ic_write', text: 'labResultNoData' } },
  {
    id: ACTIVITY,
    label: 'myActivityPIS',
    icon: 'ic_action',
    empty: { icon: 'noActivity', text: 'noActivities' },
  },
  {
    id: SAVED,
    label: 'bookmarked',
    icon: 'ic_bookmark',
    empty: { icon: 'ic_bookmark', text: 'noSavedPosts' },
  },
] as const satisfies PisTab[];

export const activityFilters = [
  { id: 0, label: 'allActivity', type: ['posts', 'comments', 'saved_posts', 'likes'] },
  { id: 1, label: 'allPosts', type: 'posts' },
  { id: 2, label: 'comments', type: 'comments' },
] as const;

export type ActivityFilter = (typeof activityFilters)[number]['id'];

/** `key` is the app's own: the server gives an activity no id, and its post does not tell it from the others. */
export type FeedRow = { key?: string } & (
  | (CommunityPost & { type?: undefined })
  | (CommunityActivity & { post_id?: CommunityId })
);

export function postIdOf(row: FeedRow): CommunityId | undefined {
  return row.type ? (row.data?.post_id ?? row.data?.parent_id) : row.post_id;
}

export function keyOf(row: FeedRow): string {
  if (!row.type) return `${row.post_id}`;
  return [row.type, postIdOf(row), row.comment_id ?? row.data?.comment_id, row.action_time].join(' ');
}

const withKey = (row: FeedRow): FeedRow => ({ ...row, key: keyOf(row) });

/** The page that follows so many rows. `skip` is the page's number, and 0 the first page too. */
export async function askPage(
  list: ListId,
  filter: ActivityFilter,
  loaded: number,
): Promise<ApiResponse<FeedRow[]>> {
  const page = { skip: loaded === 0 ? 0 : Math.floor(loaded / PAGE_SIZE) + 1, limit: PAGE_SIZE };
  if (list !== ACTIVITY) {
    const reply = await (list === SAVED ? getSavedPosts(page) : getPISPosts(Constants.PIS_GROUP_ID(), page));
    return { ...reply, data: reply.data?.map(withDeeds) };
  }
  const reply = await getMyActivitiesPosts({ ...page, filters: { type: activityFilters[filter].type } });
  return reply.code === 200 ? { ...reply, data: reply.data?.map(withKey) } : reply;
}
