import type { Moment } from '#/core/records/moments';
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

/** Tests whose samples are still to be taken. */
export const isVisitAwaited = ({ extension_attributes, status = '' }: OwnOrder): boolean =>
  Boolean(extension_attributes?.is_lab) && !['complete', 'canceled', 'closed'].includes(status);

export const mayOrderTests = (
  since?: Moment | number | null,
  counts: (order: OwnOrder) => boolean = () => true,
): Promise<boolean | undefined> =>
  mayOrder('testsAreOrdered', since, (order) => isVisitAwaited(order) && counts(order));

/** By the names of their brands. */
export const mayOrderMedicines = (
  names: (string | undefined)[],
  since?: Moment | null,
): Promise<boolean | undefined> =>
  mayOrder(
    'medicinesAreOrdered',
    since,
    ({ status = '', items = [] }) =>
      !['canceled', 'closed'].includes(status) &&
      items.some((item) => names.some((name) => name && matchesTyped(item.name, name))),
  );

/**
 * Whether to order what may have been ordered since then, on any phone of the account. No order names its consultation,
 * and none can be called off in the app: so the member is asked.
 */
async function mayOrder(
  question: 'testsAreOrdered' | 'medicinesAreOrdered',
  since: Moment | number | null | undefined,
  isSame: (order: OwnOrder) => boolean,
): Promise<boolean | undefined> {
  const orders = await readOrders();
  if (orders.code !== 200) {
    showAllResponseMessage(orders);
    return false;
  }
  const isEarlier = ({ created_at }: OwnOrder) => localMoment(created_at).isBefore(localMoment(since));
  const ordered = orders.data?.find((order) => isSame(order) && !isEarlier(order));
  if (!ordered) return true;
  const { created_at, items = [], visit } = ordered;
  const names = listed(items.map(({ name }) => name && inReadingOrder(name)));
  return askWhether({
    title: t(question, namedDay(localMoment(created_at)), names),
    body: visit && `${t(visit.inHome ? 'labHomeVisit' : 'labVisit')}: ${visitTime(visit).join(' ')}`,
  });
}
