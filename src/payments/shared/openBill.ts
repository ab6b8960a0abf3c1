import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { askWhether } from '#/ui/overlays/askFirst';

const OPEN = 'openBill';

/** Whoever has seen its number can pay a bill for days, so it is kept until there is a plan. */
export const keepBill = (reference: number | string): void => storage.set(OPEN, String(reference));

export const forgetBill = (): void => storage.delete(OPEN);

/** Whoever pays in another way has to know that the bill is then left alone. */
export async function mayPayBesideBill(): Promise<boolean> {
  const reference = storage.getString(OPEN);
  if (reference === undefined) return true;
  const paysOtherwise = await askWhether({
    title: t('openBillTitle', reference),
    body: t('openBillBody'),
    yes: t('payOtherwise'),
    no: t('close'),
  });
  if (paysOtherwise) forgetBill();
  return paysOtherwise;
}
