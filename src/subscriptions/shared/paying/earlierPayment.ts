import { events } from '#/core/events';
import type { Member } from '#/core/records/member';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { isRecent } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { askWhether } from '#/ui/overlays/askFirst';
import { isPaid } from './isPaid';

/** A bank's approval reaches the service some seconds later, now and then a minute. */
const ON_ITS_WAY_FOR = 2 * 60_000;
/** Some banks take days, and whoever pays again meanwhile has to know it. */
const OPEN_FOR = 7 * 24 * 60 * 60_000;
const EXPECTED = 'expectedPayment';
const HELD = 'heldPayment';

type Start = { before: Member | null; session: number };
type Payment = { before: Member | null; planId?: number; isFromEarlierSession?: boolean };
/** By the mark of the account, since two may pay on one phone. */
type Held = Record<number, { at: number; hadAccess?: Member['canAccessService'] }>;

let start: Start | undefined;
let last: (Payment & Start) | undefined;

/**
 * The member's record as it stood when the payment in hand began. The app may read it again meanwhile, and a change of
 * plan shows only against the old one.
 */
export const memberBefore = (): Member | null =>
  start?.session === sessionNumber() ? start.before : currentMember();

/**
 * For money that can still be taken when the app has stopped looking: on a bank's page, in another app, or by a
 * request whose answer was lost. `before` is the member's record from before the payment.
 */
export function rememberPayment(planId?: number, before = memberBefore()): void {
  last = { planId, before, session: sessionNumber() };
  expectNothing();
}

/** Many accounts have the same one, so that it names nobody, but hardly ever two on one phone. */
function markOfAccount(): number {
  const { userId, member_id } = currentMember() ?? {};
  let mark = 0;
  for (const sign of String(userId ?? member_id)) mark = (mark * 31 + sign.charCodeAt(0)) % 65_521;
  return mark;
}

function held(): Held {
  const all = Object.entries<Held[number]>(JSON.parse(storage.getString(HELD) ?? '{}'));
  return Object.fromEntries(all.filter(([, { at }]) => isRecent(at, OPEN_FOR)));
}

function hold(own?: Held[number]): void {
  storage.set(HELD, JSON.stringify({ ...held(), [markOfAccount()]: own }));
}

function expectNothing(): void {
  storage.delete(EXPECTED);
  hold();
}

/**
 * The money may be on its way, since nobody has said no: for a while no other payment may begin, and later only with the
 * member's word, also after a restart.
 */
export function expectPayment(): void {
  if (last?.session !== sessionNumber()) return;
  const { planId, before } = last;
  const { canAccessService, subscription } = before ?? {};
  storage.set(EXPECTED, JSON.stringify({ planId, before: { canAccessService, subscription } }));
  hold({ at: Date.now(), hadAccess: canAccessService });
  events.emit('paymentExpected');
}

/**
 * For a request that takes money by itself: who closes the app because it seems to hang may have paid. The function is
 * for the answer that says that nothing more is to come.
 */
export function beginPayment(planId?: number, before?: Member | null): () => void {
  const earlier = last;
  rememberPayment(planId, before);
  expectPayment();
  const begun = last;
  return () => {
    if (last !== begun) return;
    last = earlier;
    expectNothing();
  };
}

function expectedPayment(): Payment | undefined {
  const own = held()[markOfAccount()];
  if (!own) return undefined;
  const expected = storage.getString(EXPECTED);
  if (expected) return JSON.parse(expected);
  return { before: { canAccessService: own.hadAccess }, isFromEarlierSession: true };
}

const lastPayment = (): Payment | undefined => (last?.session === sessionNumber() ? last : expectedPayment());

function hasTaken({ before, planId, isFromEarlierSession }: Payment, read: ApiResponse<Member>): boolean {
  // Of the plan from before it nothing is left to compare with.
  if (isFromEarlierSession && before?.canAccessService) return false;
  return isPaid(read, { before, planId, upgradeSubscription: before?.canAccessService ? 1 : 0 });
}

/** Whether a payment has begun that the app doesn't show. A bill is paid in the bank's app, at any time. */
export function isPaymentOpen(): boolean {
  const payment = lastPayment();
  if (!payment) return false;
  const hasArrived = hasTaken(payment, { code: 200, data: currentMember() ?? undefined });
  // Else it would be asked about once its plan is over.
  if (hasArrived && expectedPayment()) expectNothing();
  return !hasArrived;
}

const isOnItsWay = () => isRecent(held()[markOfAccount()]?.at, ON_ITS_WAY_FOR);

/** Whether it may show at any moment. */
export const isPaymentExpected = (): boolean => isOnItsWay() && isPaymentOpen();

/**
 * To be asked before money is taken. A 200 says that the payment before this one has gone through after all, another
 * answer that nobody can tell yet. Nothing: the way is free. The member is read in any case, since the family may have paid
 * on another phone.
 */
export async function earlierPayment(isUpgrade = false): Promise<ApiResponse<never> | undefined> {
  const answer = await askForLast(isUpgrade);
  if (!answer) start = { before: currentMember(), session: sessionNumber() };
  return answer;
}

async function askForLast(isUpgrade: boolean): Promise<ApiResponse<never> | undefined> {
  const own = lastPayment();
  // The plan can have come while a form was open, and show in the app by now: only a change of plan begins with one.
  const payment = own ?? { before: isUpgrade ? currentMember() : null };
  // One who changes a plan that the app shows as theirs knows of its payment.
  if (isUpgrade && hasTaken(payment, { code: 200, data: currentMember() ?? undefined })) return undefined;
  const read = await readMember();
  if (hasTaken(payment, read)) return { code: 200 };
  // One who has left is told nothing.
  if (read.code !== 704 && isOnItsWay()) return { code: 504, message: t('paymentOnItsWay') };
  if (own && read.code !== 200) return asFailure(read);
  return expectedPayment() && !(await paysAgain()) ? { code: 704 } : undefined;
}

/** Nobody has said no to the payment before this one, however long ago it was. */
async function paysAgain(): Promise<boolean> {
  const isAgreed = await askWhether({
    title: t('payAgainTitle'),
    body: t('payAgainBody'),
    yes: t('payAgain'),
    no: t('close'),
  });
  if (isAgreed) {
    last = undefined;
    expectNothing();
  }
  return isAgreed;
}
