import { navigate } from '#/core/navigation';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { type TextKey, t } from '#/core/text/translate';
import { isRecent, readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { isPlan } from '#/subscriptions/shared/planRules';
import { firstPrice, moneyText } from '#/subscriptions/shared/prices';
import { showAlarm } from '#/ui/overlays/alarms';
import { askWhich } from '#/ui/overlays/askFirst';
import { leftToRight } from '#/ui/text/leftToRight';

const OPEN = 'openBill';
/** Nobody tells how long a bill can be paid. */
const OPEN_FOR = 7 * 24 * 60 * 60_000;

export type BillParams = {
  plan: PlanPaymentOption;
  /** Of a bill that was written before, and is shown again. */
  reference?: number | string;
};
export type Bill = BillParams & { screen: 'QVWeAcceptPayment' | 'QVeFawateercomPayment' | 'QVCliq' };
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
};

/** In one sentence. */
export const howToPay = ({ key = '' }: PlanPaymentOption): string => t(HOW[key] ?? 'billHowToPay');

/** Who has decided on it is not asked again. */
let settled: number | undefined;
atLogout(() => {
  settled = undefined;
});

/** Whoever has seen its number can pay a bill for days, also beside a plan that was paid otherwise. */
export function openBill(member = currentMember()): Kept | undefined {
  const bill = readJson<Kept>(storage.getString(OPEN));
  if (!bill || !isRecent(bill.at, OPEN_FOR)) return undefined;
  const hasPlan = Boolean(member?.canAccessService);
  const isPaid = hasPlan && isPlan(bill.plan, member?.subscription?.qvo_subscription_plan_id);
  return isPaid ? undefined : { ...bill, isNeedless: hasPlan };
}

export function keepBill(bill: Bill): void {
  if (currentMember()?.canAccessService || openBill()?.reference === bill.reference) return;
  storage.set(OPEN, JSON.stringify({ ...bill, at: Date.now() }));
}

/** For a member who has a plan: another phone may have paid it, and whoever holds this one goes to the shop. */
export function endBill(): void {
  const bill = openBill();
  if (!bill) storage.delete(OPEN);
  if (!bill || bill.isTold) return;
  storage.set(OPEN, JSON.stringify({ ...bill, isTold: true }));
  if (bill.at === settled) return;
  const { title, number, how } = sayBill(bill);
  const body = [number, how].filter(Boolean).join('\n');
  showAlarm({ kind: 'bill', text: title, body, onPress: () => navigate('QVSubscriptionInfoVC', {}) });
}

export const showBill = ({ screen, plan, reference }: Bill): void => navigate(screen, { plan, reference });

/** What it is for, and how it is paid. A CliQ request has a number that nobody asks for. */
export function sayBill({ plan, reference, isNeedless }: Kept) {
  return {
    title: t(isNeedless ? 'needlessBillTitle' : 'openBillTitle', leftToRight(moneyText(firstPrice(plan)))),
    number: plan.key === 'cliq' ? '' : t('referenceNumberEfawaterkom', reference),
    how: isNeedless ? t('needlessBillBody') : howToPay(plan),
  };
}

/** Whoever pays in another way has to know that the bill is then left alone. */
export async function mayPayBesideBill(): Promise<boolean> {
  const bill = openBill();
  if (!bill || bill.isNeedless || bill.at === settled) return true;
  const { title, number, how } = sayBill(bill);
  const answer = await askWhich(
    title,
    [
      [t('showBill'), 'see'],
      [t('payOtherwise'), 'pay'],
    ],
    [number, how, t('openBillBody')].filter(Boolean).join('\n'),
  );
  if (answer === 'pay') settled = bill.at;
  if (answer === 'see') showBill(bill);
  return answer === 'pay';
}
