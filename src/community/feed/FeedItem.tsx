import { hasPoll } from '#/community/post/polls';
import { QVMentalHealthBanner } from '#/community/shared/QVMentalHealthBanner';
import type { FeedRow } from './lists';
import { QVPISMyActivities } from './QVPISMyActivities';
import { type CardHost, QVPisPostItem } from './QVPisPostItem';

const POSTS_BEFORE_BANNER = 5;

const hasBanner = (index: number): boolean => (index + 1) % POSTS_BEFORE_BANNER === 0;

export function FeedItem({ item, index, ...host }: CardHost & { item: FeedRow; index: number }) {
  if (item.type) return <QVPISMyActivities item={item} index={index} loggedUser={host.loggedUser} />;
  return (
    <>
      <QVPisPostItem item={item} index={index} {...host} />
      {hasBanner(index) && <QVMentalHealthBanner source="pisHome" />}
    </>
  );
}

/** Rows of one shape take over each other's views. */
export function shapeOf(row: FeedRow, index: number): string {
  if (row.type) return 'activity';
  const shape = hasPoll(row) ? 'poll' : row.media?.length ? 'media' : 'text';
  return hasBanner(index) ? `${shape} and banner` : shape;
}
