import dayjs from 'dayjs';

import { orderHistory } from '#/core/endpoints';
import type { LabBranch, LabVisit, Order } from '#/core/records/orders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { serverNow } from '#/core/session/serverClock';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';

const KEPT = 'labVisits';
const MINUTE = 60_000;
/** On a slow line an order is written down a while after it was sent. */
const ARRIVES_WITHIN = 5 * MINUTE;

type BookedVisit = LabVisit & { orderedAt: number };

/** With the visit, where it was booked on this phone. */
export type OwnOrder = Order & { visit?: BookedVisit };

/** To which the patient goes. A visit at home has one too, from which somebody comes. */
export const branchOf = (visit?: LabVisit): LabBranch | undefined =>
  visit?.inHome ? undefined : visit?.selectedBranch;

/** To a branch of the laboratory the patient goes. Only the phone on which a visit was booked knows whether it is one. */
export const comesToAddress = ({ visit, extension_attributes }: OwnOrder): boolean =>
  visit ? Boolean(visit.inHome) : !extension_attributes?.is_lab;

function keptVisits(): BookedVisit[] {
  const visits: BookedVisit[] = JSON.parse(storage.getString(KEPT) ?? '[]');
  const oldest = today().subtract(1, 'month').format('YYYY-MM-DD');
  return visits.filter(({ visit_date }) => visit_date >= oldest);
}

/** Whether its hour is still to come or runs, and it is on no later day than that. */
export function isAhead({ visit_date, timeForVisit }: LabVisit, lastDay?: string): boolean {
  const [, hour = 11, half = 'P'] = /^(\d+).*([AP])M/.exec(timeForVisit.from) ?? [];
  const begins = (Number(hour) % 12) + (half === 'P' ? 12 : 0);
  const isOver = visit_date < isoDay() || (visit_date === isoDay() && begins < dayjs().hour());
  return !isOver && (!lastDay || visit_date <= lastDay);
}

/** Changes with the visits that are ahead. Empty without one. */
export const visitsAhead = (lastDay?: string): string =>
  keptVisits()
    .filter((visit) => isAhead(visit, lastDay))
    .map(({ orderedAt }) => orderedAt)
    .join();

/**
 * No order tells when its samples are taken, so the phone remembers it until a month later. Called before the order
 * is sent, since its answer can be lost. The function is for a refusal.
 */
export function keepVisit(visit: LabVisit | null | undefined): () => void {
  if (!visit) return () => {};
  const orderedAt = serverNow();
  // The national number has no business in here.
  storage.set(KEPT, JSON.stringify([...keptVisits(), { ...visit, id: undefined, orderedAt }]));
  return () => storage.set(KEPT, JSON.stringify(keptVisits().filter((one) => one.orderedAt !== orderedAt)));
}

const markOf = ({ visit_date, timeForVisit, name }: LabVisit) => [visit_date, timeForVisit.from, name].join();

/** Whether its order may have arrived. Two children can have theirs at the same hour. */
export const isVisitSent = (visit?: LabVisit | null): boolean =>
  visit ? keptVisits().some((one) => markOf(one) === markOf(visit)) : false;

/** Whoever signs in again finds their visit by its order, and nobody else does. The patient's name and number go. */
export function forgetPatients(): void {
  const visits = keptVisits().map((visit) => ({ ...visit, name: undefined, phoneNum: undefined }));
  if (visits.length > 0) storage.set(KEPT, JSON.stringify(visits));
}

export async function readOrders(
  page: { page?: number; 'per-page'?: number } = {},
): Promise<ApiResponse<OwnOrder[]>> {
  const reply = await orderHistory(page);
  return reply.data ? { ...reply, data: withVisits(reply.data) } : reply;
}

/**
 * The answer to an order doesn't give its number, so a visit belongs to the order of the nearest time. Another phone
 * may have placed one within the same minute.
 */
function withVisits(orders: Order[]): OwnOrder[] {
  const visits = keptVisits().map((visit) => ({ visit, order: nearestTo(visit, orders) }));
  return orders.map((order) => ({
    ...order,
    visit: order.status === 'canceled' ? undefined : visits.findLast((one) => one.order === order)?.visit,
  }));
}

function nearestTo({ orderedAt }: BookedVisit, orders: Order[]): Order | undefined {
  const delay = ({ created_at }: Order) => localMoment(created_at).valueOf() - orderedAt;
  return orders
    .filter((order) => order.extension_attributes?.is_lab)
    .filter((order) => delay(order) > -MINUTE && delay(order) < ARRIVES_WITHIN)
    .sort((one, other) => Math.abs(delay(one)) - Math.abs(delay(other)))[0];
}
