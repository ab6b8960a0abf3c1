import { getMemberInfo } from '#/core/endpoints/account';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { sessionNumber } from '#/core/session/secureStore';
import { isPaid } from './isPaid';

type Payment = { planId?: number; before: Member | null; session: number };

let last: Payment | undefined;

/**
 * For money that can still be taken when the app has stopped looking: on a bank's page, in another app, or by a
 * request whose answer was lost. `before` is the member's record from before the payment.
 */
export function rememberPayment(planId?: number, before = currentMember()): void {
  const isSameMember = before?.userId === currentMember()?.userId;
  if (isSameMember) last = { planId, before, session: sessionNumber() };
}

const hasTaken = ({ before, planId }: Payment, read: ApiResponse<Member>): boolean =>
  isPaid(read, { before, planId, upgradeSubscription: before?.canAccessService ? 1 : 0 });

/**
 * To be asked before money is taken. A 200 says that the payment before this one has gone through after all, another
 * answer that nobody can tell yet. Nothing: the way is free.
 */
export async function earlierPayment(isUpgrade = false): Promise<ApiResponse | undefined> {
  const payment = last;
  if (payment?.session !== sessionNumber()) return undefined;
  // One who changes a plan that the app shows as theirs knows of its payment.
  if (isUpgrade && hasTaken(payment, { code: 200, data: currentMember() ?? undefined })) return undefined;
  const read = await getMemberInfo({});
  if (read.code !== 200) return read;
  return hasTaken(payment, read) ? { code: 200 } : undefined;
}
