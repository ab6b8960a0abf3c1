import type { Moment } from '#/core/records/moments';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { type OwnOrder, readOrders } from './bookedVisit';
import { visitTime } from './pieces';

/** Tests whose samples are still to be taken. */
export const isVisitAwaited = ({ extension_attributes, status = '' }: OwnOrder): boolean =>
  Boolean(extension_attributes?.is_lab) && !['complete', 'canceled', 'closed'].includes(status);

/**
 * Whether to order tests that may have been ordered since then, on any phone of the account. No order names its
 * consultation, and none can be called off in the app: so the member is asked.
 */
export async function mayOrderTests(
  since?: Moment | number | null,
  counts: (order: OwnOrder) => boolean = () => true,
): Promise<boolean | undefined> {
  const orders = await readOrders();
  if (orders.code !== 200) {
    showAllResponseMessage(orders);
    return false;
  }
  const isEarlier = ({ created_at }: OwnOrder) => localMoment(created_at).isBefore(localMoment(since));
  const ordered = orders.data?.find((order) => isVisitAwaited(order) && !isEarlier(order) && counts(order));
  if (!ordered) return true;
  const { created_at, items = [], visit } = ordered;
  const names = listed(items.map(({ name }) => name && inReadingOrder(name)));
  return askWhether({
    title: t('testsAreOrdered', namedDay(localMoment(created_at)), names),
    body: visit && `${t(visit.inHome ? 'labHomeVisit' : 'labVisit')}: ${visitTime(visit).join(' ')}`,
  });
}
