import type { Dayjs } from 'dayjs';

import { whenFree } from '#/consultation/shared/whenFree';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { PreparedPayment } from '#/core/records/payments';
import type { PlanPaymentOption, Subscription } from '#/core/records/subscriptions';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { type TextKey, t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { isRecent } from '#/core/utils/storedValue';
import { isPaymentOpen, rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { isPlan, lacksCourierMoney, paymentTypeOf } from '#/subscriptions/shared/planRules';
import { firstPrice, fullPrice, moneyText } from '#/subscriptions/shared/prices';
import { showAlarm } from '#/ui/overlays/alarms';
import { askFirst, askWhich } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { dayText } from '#/ui/text/dayText';
import { leftToRight } from '#/ui/text/leftToRight';

const PREFIX = 'openBill/';
const WEEK = 7 * 24 * 60 * 60_000;

export type BillParams = {
  plan: PlanPaymentOption;
  /** Of a bill that was written before, and is shown again. */
  reference?: number | string;
  /** Names the channel on which that one's payment is announced. */
  news?: PreparedPayment;
};
export type Bill = BillParams & {
  /** Where it is shown again. */
  screen?: 'QVWeAcceptPayment' | 'QVeFawateercomPayment' | 'QVCliq';
  /** Where a courier collects it. */
  address?: string;
  /** The day to which the plan runs without the courier's money. */
  servedUntil?: string;
  /** He comes, as the server has said. */
  isOrdered?: boolean;
};
type Kept = Bill & {
  at: number;
  isOwed?: boolean;
  /** There is a plan, and something else has paid it. */
  isNeedless?: boolean;
  /** The one that it has replaced here can be paid all the same. */
  hasTwin?: boolean;
  /** The member has heard that it must not be paid any more. */
  isTold?: boolean;
};

/** So long a plan runs before its courier is paid. */
export const servedUnpaidFrom = (start: Dayjs): string => isoDay(start.add(2, 'day'));

const HOW: Record<string, TextKey> = {
  we_accept: 'we_accept_code_description',
  fawry: 'fawry_code_description',
  efawateercom: 'efawateercomHowToPay',
  cliq: 'cliqHowToPay',
  AyMakan: 'cashHowToPay',
};

/** In one sentence. */
export const howToPay = ({ key = '' }: PlanPaymentOption): string => t(HOW[key] ?? 'billHowToPay');

/** When the bills were written on which the member has decided. They are not asked again. */
const settled = new Set<number>();
/** For whoever was asked about its plan's payment. */
export function settleBill(planId?: number): void {
  for (const { plan, at } of openBills()) if (isPlan(plan, planId)) settled.add(at);
}
atLogout(() => settled.clear());

/** A plan has one way to be paid. So each way has a bill of its own here, which the next one like it replaces. */
const keyOf = ({ plan }: Bill) => PREFIX + plan.qvo_subscription_plan_id;

const currentDrafts = (): object => Constants.store?.getState().drafts ?? {};

/**
 * A courier comes within days, and the same plan may be ordered anew a month later. Of any other bill nobody tells how long
 * it can be paid, and who has no card may have to wait for the next wages.
 */
function keptBills(drafts = currentDrafts()): Kept[] {
  const state = Constants.store?.getState();
  const keys = Object.keys(drafts).filter((key) => key.startsWith(PREFIX));
  return keys
    .flatMap((key) => (state && (draftIn(state, key) as Kept | undefined)) ?? [])
    .filter(({ at, servedUntil }) => isRecent(at, servedUntil ? WEEK : 5 * WEEK));
}

const keep = (bill: Kept) => Constants.store?.dispatch(keepDraft({ key: keyOf(bill), content: bill }));

const dropBill = (bill: Bill) => Constants.store?.dispatch(removeDraft(keyOf(bill)));

const isServedTo = (day?: string) => !dayOf(day).isBefore(today());

/** Whoever has seen its number can pay a bill for days, also beside a plan that was paid otherwise. The latest comes first. */
export function openBills(
  member: Pick<Member, 'canAccessService' | 'subscription'> | null = currentMember(),
  drafts = currentDrafts(),
): Kept[] {
  const hasPlan = Boolean(member?.canAccessService);
  return keptBills(drafts)
    .map((bill) => {
      const isOfBill = hasPlan && isPlan(bill.plan, member?.subscription?.qvo_subscription_plan_id);
      // The courier's plan begins before it is paid, and ends if he comes late.
      const isComing = Boolean(bill.isOrdered) && !lacksCourierMoney(member?.subscription);
      const isCourierDue = hasPlan ? isOfBill && isServedTo(bill.servedUntil) : isComing;
      // One that was needless beside a plan stays so when that is used up.
      const isOwed = bill.servedUntil ? isCourierDue : !hasPlan && !bill.isTold;
      return { ...bill, isOwed, isNeedless: hasPlan && (!isOfBill || Boolean(bill.hasTwin)) };
    })
    .filter(({ isOwed, isNeedless }) => isOwed || isNeedless)
    .sort((one, other) => other.at - one.at);
}

export function hasManyBills(): boolean {
  const owed = openBills().filter(({ isOwed }) => isOwed);
  return owed.length > 1 || owed.some(({ hasTwin }) => hasTwin);
}

export function keepBill(bill: Bill): void {
  const isShownAgain =
    Boolean(bill.reference) && openBills().some(({ reference }) => reference === bill.reference);
  // Beside a plan, any bill but the courier's changes it.
  if (isShownAgain || (currentMember()?.canAccessService && !bill.servedUntil)) return;
  const isTwin = (one: Kept) => keyOf(one) === keyOf(bill) && one.reference !== bill.reference && !one.isTold;
  keep({ ...bill, at: Date.now(), hasTwin: !bill.servedUntil && openBills().some(isTwin) });
}

/** For a member who has a plan: another phone may have paid it, and whoever holds a bill goes to the shop. */
export function endBills(): void {
  const open = openBills();
  const isOpen = (bill: Kept) => open.some((one) => keyOf(one) === keyOf(bill));
  for (const bill of keptBills()) if (!isOpen(bill)) dropBill(bill);
  for (const bill of open.filter(({ isNeedless, isTold }) => isNeedless && !isTold)) {
    keep({ ...bill, isTold: true });
    if (settled.has(bill.at)) continue;
    const { title: text, body } = sayBill(bill);
    const onPress = () => navigate('QVSubscriptionInfoVC', {});
    showAlarm({ kind: 'bill', say: () => ({ text, body }), onPress });
  }
}

export function showBill({ screen, plan, reference, news }: Bill): void {
  if (!screen) return;
  QVActionSheet.hide();
  // It is paid in another app, and whoever comes back from there wants to see that.
  if (!isPaymentOpen()) rememberPayment(plan.qvo_subscription_plan_id);
  navigate(screen, { plan, reference, news });
}

/**
 * What it is for, and how it is paid. A CliQ request has a number that nobody asks for. The office that has taken the money may
 * tell of it hours later, and whoever has asked for two bills sees two debts.
 */
export function sayBill({ plan, reference, address, isNeedless, hasTwin, at, servedUntil }: Kept) {
  // Nobody tells which of two was paid.
  const isUnnamed = plan.key === 'cliq' || (isNeedless && hasTwin);
  const number = address ?? (isUnnamed ? '' : t('referenceNumberEfawaterkom', reference));
  const how = isNeedless ? t('needlessBillBody') : howToPay(plan);
  const isOld = !isNeedless && !isRecent(at, WEEK);
  const isOneOfMany = !isNeedless && hasManyBills();
  // Only the courier's plan has begun: whoever has looked at another bill would take it for a debt.
  const title = isNeedless ? 'needlessBillTitle' : servedUntil ? 'openBillTitle' : 'billOfNoPlanYet';
  return {
    title: t(title, leftToRight(moneyText(firstPrice(plan)))),
    body: [
      !isNeedless && !servedUntil && t('billOwesNothing'),
      number,
      how,
      isOneOfMany && t('onlyOneBill'),
      !isNeedless && t('billPaidAlready'),
      isOld && t('billMayBeOver'),
    ]
      .filter(Boolean)
      .join('\n'),
  };
}

/** Until the courier has been, the plan runs for two days only, whatever its own dates say. Any phone can tell. */
export function endUnlessPaid(subscription?: Subscription | null): string {
  const { start_date, subscriptionPlan: plan } = subscription ?? {};
  if (!start_date || paymentTypeOf(subscription) !== paymentMethodsIDs.AyMakan) return '';
  const day = servedUnpaidFrom(localMoment(start_date));
  if (!isServedTo(day)) return '';
  return t('endsUnlessPaid', dayText(day), leftToRight(moneyText(fullPrice(plan ?? {}))));
}

/** Of which the app reminds by itself. Who has left a bill for a week may not want the plan, and owes nothing. */
export const billsToRecall: typeof openBills = (...state) =>
  openBills(...state).filter(({ isOwed, at }) => isOwed && isRecent(at, WEEK));

/** For whoever opens the app at the shop's counter. Answers whether there may be anything to pay. */
export async function offerBill(): Promise<boolean> {
  const due = () => billsToRecall().find(({ screen }) => screen);
  if (!due()) return false;
  // It may have been paid there.
  const { code } = await readMember();
  if (code !== 200) return true;
  if (!due()) return false;
  whenFree(() => due() !== undefined).then((isFree) => {
    const bill = isFree && due();
    if (bill) askFirst({ ...sayBill(bill), yes: t('showBill'), no: t('close') }, () => showBill(bill));
  });
  return true;
}

/** Whoever pays in another way has to know that the bill is then left alone. That of the plan in hand is no other way. */
export async function mayPayBesideBill(planId?: number): Promise<boolean> {
  const bill = openBills().find(
    ({ isOwed, at, plan }) => isOwed && !settled.has(at) && !isPlan(plan, planId),
  );
  if (!bill) return true;
  const { title, body } = sayBill(bill);
  const answers: [string, 'see' | 'pay'][] = [
    [t('showBill'), 'see'],
    [t('payOtherwise'), 'pay'],
  ];
  const answer = await askWhich(
    title,
    bill.screen ? answers : answers.slice(1),
    `${body}\n${t('openBillBody')}`,
  );
  if (answer === 'see') showBill(bill);
  if (answer !== 'pay') return false;
  settled.add(bill.at);
  return mayPayBesideBill(planId);
}
