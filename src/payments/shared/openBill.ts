import { navigate } from '#/core/navigation';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { atLogout } from '#/core/session/atLogout';
import { type TextKey, t } from '#/core/text/translate';
import { isRecent, readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { firstPrice, moneyText } from '#/subscriptions/shared/prices';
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
type Kept = Bill & { at: number };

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

export function openBill(): Kept | undefined {
  const bill = readJson<Kept>(storage.getString(OPEN));
  return bill && isRecent(bill.at, OPEN_FOR) ? bill : undefined;
}

/** Whoever has seen its number can pay a bill for days, so it is kept until there is a plan. */
export function keepBill(bill: Bill): void {
  if (openBill()?.reference === bill.reference) return;
  storage.set(OPEN, JSON.stringify({ ...bill, at: Date.now() }));
}

export const forgetBill = (): void => storage.delete(OPEN);

export const showBill = ({ screen, plan, reference }: Bill): void => navigate(screen, { plan, reference });

/** What it is for, and how it is paid. A CliQ request has a number that nobody asks for. */
export function sayBill({ plan, reference }: Bill) {
  return {
    title: t('openBillTitle', leftToRight(moneyText(firstPrice(plan)))),
    number: plan.key === 'cliq' ? '' : t('referenceNumberEfawaterkom', reference),
    how: howToPay(plan),
  };
}

/** Whoever pays in another way has to know that the bill is then left alone. */
export async function mayPayBesideBill(): Promise<boolean> {
  const bill = openBill();
  if (!bill || bill.at === settled) return true;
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
