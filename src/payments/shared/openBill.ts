import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { PlanPaymentOption, Subscription } from '#/core/records/subscriptions';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { type TextKey, t } from '#/core/text/translate';
import { dayOf, today } from '#/core/utils/days';
import { isRecent, readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { isPlan } from '#/subscriptions/shared/planRules';
import { firstPrice, moneyText } from '#/subscriptions/shared/prices';
import { showAlarm } from '#/ui/overlays/alarms';
import { askWhich } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { leftToRight } from '#/ui/text/leftToRight';

const OPEN = 'openBill';
/** Nobody tells how long a bill can be paid. */
const OPEN_FOR = 7 * 24 * 60 * 60_000;

export type BillParams = {
  plan: PlanPaymentOption;
  /** Of a bill that was written before, and is shown again. */
  reference?: number | string;
};
export type Bill = BillParams & {
  /** Where it is shown again. */
  screen?: 'QVWeAcceptPayment' | 'QVeFawateercomPayment' | 'QVCliq';
  /** Where a courier collects it. */
  address?: string;
  /** The day to which the plan runs without the courier's money. */
  servedUntil?: string;
};
type Kept = Bill & {
  at: number;
  /** There is a plan, and something else has paid it. */
  isNeedless?: boolean;
  /** The member has heard that it must not be paid any more. */
  isTold?: boolean;
};

const HOW: Record<string, TextKey> = {
  we_accept: 'we_accept_code_description',
  fawry: 'fawry_code_description',
  efawateercom: 'efawateercomHowToPay',
  cliq: 'cliqHowToPay',
  AyMakan: 'cashHowToPay',
};

/** In one sentence. */
export const howToPay = ({ key = '' }: PlanPaymentOption): string => t(HOW[key] ?? 'billHowToPay');

/** Who has decided on it is not asked again. */
let settled: number | undefined;
atLogout(() => {
  settled = undefined;
});

/** Whoever has seen its number can pay a bill for days, also beside a plan that was paid otherwise. */
export function openBill(
  member: Pick<Member, 'canAccessService' | 'subscription'> | null = currentMember(),
): Kept | undefined {
  const bill = readJson<Kept>(storage.getString(OPEN));
  if (!bill || !isRecent(bill.at, OPEN_FOR)) return undefined;
  const hasPlan = Boolean(member?.canAccessService);
  const isOfBill = hasPlan && isPlan(bill.plan, member?.subscription?.qvo_subscription_plan_id);
  const isPaid = isOfBill && !(bill.servedUntil && !dayOf(bill.servedUntil).isBefore(today()));
  return isPaid ? undefined : { ...bill, isNeedless: hasPlan && !isOfBill };
}

export function keepBill(bill: Bill): void {
  const isShownAgain = bill.reference !== undefined && openBill()?.reference === bill.reference;
  // The courier's plan begins before it is paid. Any other bill beside a plan changes it.
  if (isShownAgain || (currentMember()?.canAccessService && !bill.servedUntil)) return;
  storage.set(OPEN, JSON.stringify({ ...bill, at: Date.now() }));
}

/** For a member who has a plan: another phone may have paid it, and whoever holds this one goes to the shop. */
export function endBill(): void {
  const bill = openBill();
  if (!bill) storage.delete(OPEN);
  if (!bill?.isNeedless || bill.isTold) return;
  storage.set(OPEN, JSON.stringify({ ...bill, isTold: true }));
  if (bill.at === settled) return;
  const { title, number, how } = sayBill(bill);
  const body = [number, how].filter(Boolean).join('\n');
  showAlarm({ kind: 'bill', text: title, body, onPress: () => navigate('QVSubscriptionInfoVC', {}) });
}

export function showBill({ screen, plan, reference }: Bill): void {
  if (screen) navigate(screen, { plan, reference });
}

/** What it is for, and how it is paid. A CliQ request has a number that nobody asks for. */
export function sayBill({ plan, reference, address, isNeedless }: Kept) {
  return {
    title: t(isNeedless ? 'needlessBillTitle' : 'openBillTitle', leftToRight(moneyText(firstPrice(plan)))),
    number: address ?? (plan.key === 'cliq' ? '' : t('referenceNumberEfawaterkom', reference)),
    how: isNeedless ? t('needlessBillBody') : howToPay(plan),
  };
}

/** Until the courier has been, the plan runs for two days only, whatever its own dates say. */
export function endUnlessPaid(subscription?: Subscription | null): string {
  const bill = openBill({ canAccessService: 1, subscription });
  if (!bill?.servedUntil || bill.isNeedless) return '';
  return t('endsUnlessPaid', dayText(bill.servedUntil), leftToRight(moneyText(firstPrice(bill.plan))));
}

/** Whoever pays in another way has to know that the bill is then left alone. */
export async function mayPayBesideBill(): Promise<boolean> {
  const bill = openBill();
  if (!bill || bill.isNeedless || bill.at === settled) return true;
  const { title, number, how } = sayBill(bill);
  const answers: [string, 'see' | 'pay'][] = [
    [t('showBill'), 'see'],
    [t('payOtherwise'), 'pay'],
  ];
  const answer = await askWhich(
    title,
    bill.screen ? answers : answers.slice(1),
    [number, how, t('openBillBody')].filter(Boolean).join('\n'),
  );
  if (answer === 'pay') settled = bill.at;
  if (answer === 'see') showBill(bill);
  return answer === 'pay';
}
