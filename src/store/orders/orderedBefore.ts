import type { Moment } from '#/core/records/moments';
import type { LabVisit, Order } from '#/core/records/orders';
import { listed } from '#/core/text/listed';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { type OwnOrder, readOrders } from './bookedVisit';
import { visitTime } from './pieces';
import { statusText } from './wording';

/** Tests whose samples are still to be taken. */
export const isVisitAwaited = ({ extension_attributes, status = '' }: OwnOrder): boolean =>
  Boolean(extension_attributes?.is_lab) && !['complete', 'canceled', 'closed'].includes(status);

/** Only the phone on which a visit was booked knows its hour, and which tests need a fast. */
export const isBookedElsewhere = (order: OwnOrder): boolean => isVisitAwaited(order) && !order.visit;

/** What is said in place of them. */
export const elsewhereTexts = (order: OwnOrder): string[] =>
  isBookedElsewhere(order) ? [t('visitIsOnItsPhone'), t('howToFast')] : [];

/** Whether one of these brands was ordered. */
export const hasMedicine = ({ status = '', items = [] }: OwnOrder, names: (string | undefined)[]): boolean =>
  !['canceled', 'closed'].includes(status) &&
  items.some((item) => names.some((name) => name && matchesTyped(item.name, name)));

/**
 * Whether to order what may have been ordered since then, on any phone of the account. No order names its consultation,
 * and none can be called off in the app: so the member is asked.
 */
export async function mayOrder(
  since: Moment | number | null | undefined,
  isSame: (order: OwnOrder) => boolean,
): Promise<boolean | undefined> {
  const orders = await readOrders();
  if (orders.code !== 200) {
    showAllResponseMessage(orders);
    return false;
  }
  const isEarlier = ({ created_at }: OwnOrder) => localMoment(created_at).isBefore(localMoment(since));
  const ordered = orders.data?.filter((order) => isSame(order) && !isEarlier(order)) ?? [];
  if (ordered.length === 0) return true;
  return askWhether({ title: t('orderedBefore'), body: ordered.map(sayOrder).join('\n') });
}

/** What was ordered, as the store calls it. */
export const itemNames = ({ items = [] }: Pick<Order, 'items'>): string =>
  listed(items.map(({ name }) => name && inReadingOrder(name)));

type Said = Pick<Order, 'created_at' | 'items' | 'status'> & { visit?: LabVisit | null };

/** Two people of a family may have tests in one week. */
export function sayOrder(order: Said): string {
  const { created_at, visit, status } = order;
  const hour = visit && `${t(visit.inHome ? 'labHomeVisit' : 'labVisit')}: ${visitTime(visit).join(' ')}`;
  const patient = visit?.name && inReadingOrder(visit.name);
  const unpaid = status === 'pending_payment' && statusText(order);
  return [patient, `${namedDay(localMoment(created_at))}: ${itemNames(order)}`, hour, unpaid]
    .filter(Boolean)
    .join('\n');
}
