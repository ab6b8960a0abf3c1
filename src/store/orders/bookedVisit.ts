import type { LabVisit, Order } from '#/core/records/orders';
import { serverNow } from '#/core/session/serverClock';
import { today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';

const KEPT = 'labVisits';
const MINUTE = 60_000;
/** On a slow line an order is written down a while after it was sent. */
const ARRIVES_WITHIN = 5 * MINUTE;

/** Not from whom the samples are taken: the national number has no business in here. */
type BookedVisit = Pick<LabVisit, 'visit_date' | 'timeForVisit' | 'selectedBranch' | 'inHome'> & {
  orderedAt: number;
};

function keptVisits(): BookedVisit[] {
  const visits: BookedVisit[] = JSON.parse(storage.getString(KEPT) ?? '[]');
  return visits.filter(({ visit_date }) => visit_date >= today().format('YYYY-MM-DD'));
}

/**
 * No order tells when its samples are taken, so the phone remembers it until that day has passed. Called before the
 * order is sent, since its answer can be lost. The function is for a refusal.
 */
export function keepVisit(visit: LabVisit | null | undefined): () => void {
  if (!visit) return () => {};
  const { visit_date, timeForVisit, selectedBranch, inHome } = visit;
  const orderedAt = serverNow();
  const booked: BookedVisit = { visit_date, timeForVisit, selectedBranch, inHome, orderedAt };
  storage.set(KEPT, JSON.stringify([...keptVisits(), booked]));
  return () => storage.set(KEPT, JSON.stringify(keptVisits().filter((one) => one.orderedAt !== orderedAt)));
}

/** Known by the time of its order, whose number the answer doesn't give. */
export function visitOf({ created_at, status, extension_attributes }: Order): BookedVisit | undefined {
  if (!extension_attributes?.is_lab || status === 'canceled') return undefined;
  const createdAt = localMoment(created_at).valueOf();
  return keptVisits().findLast(
    ({ orderedAt }) => orderedAt < createdAt + MINUTE && orderedAt > createdAt - ARRIVES_WITHIN,
  );
}
