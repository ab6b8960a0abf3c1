import { atLogout } from '#/core/session/atLogout';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { askWhether } from '#/ui/overlays/askFirst';

const OPEN = 'openBill';

/** Who has decided on it is not asked again. */
let settled: string | undefined;
atLogout(() => {
  settled = undefined;
});

/** Whoever has seen its number can pay a bill for days, so it is kept until there is a plan. */
export function keepBill(reference: number | string): void {
  storage.set(OPEN, String(reference));
  settled = undefined;
}

export const forgetBill = (): void => storage.delete(OPEN);

/** The number to pay under. */
export const openBill = (): string | undefined => storage.getString(OPEN);

/** Whoever pays in another way has to know that the bill is then left alone. */
export async function mayPayBesideBill(): Promise<boolean> {
  const reference = openBill();
  if (reference === undefined || reference === settled) return true;
  const paysOtherwise = await askWhether({
    title: t('openBillTitle', reference),
    body: t('openBillBody'),
    yes: t('payOtherwise'),
    no: t('close'),
  });
  if (paysOtherwise) settled = reference;
  return paysOtherwise;
}
