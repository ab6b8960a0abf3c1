import { findWhenFree } from '#/consultation/shared/whenFree';
import { navigate } from '#/core/navigation';
import { readMember } from '#/core/session/readMember';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { askWhether } from '#/ui/overlays/askFirst';
import { nextPayment } from './nextPayment';
import { isStoppedHere } from './planRules';

const BEGUN = 'cancelling';

/** For as long as its screen is open. The function is for whoever leaves it, who is told then what has come of it. */
export function noteCancelling(): () => void {
  storage.set(BEGUN, true);
  return () => storage.delete(BEGUN);
}

/** Who has closed the app after saying why they leave believes that the plan is cancelled, and would be charged. */
export async function recallCancelling(): Promise<void> {
  const subscription = await findWhenFree(async () => {
    if (!storage.getBoolean(BEGUN)) return undefined;
    const { code, data } = await readMember();
    if (code !== 200) return undefined;
    if (isStoppedHere(data?.subscription)) return data?.subscription ?? undefined;
    storage.delete(BEGUN);
    return undefined;
  });
  if (!subscription) return;
  const goesOn = await askWhether({
    title: t('cancelSubscriptionHeader'),
    body: nextPayment(subscription),
    drops: t('cancelSubscription'),
    no: t('keepSubscribing'),
  });
  if (goesOn !== undefined) storage.delete(BEGUN);
  if (goesOn)
    navigate('QVUnsubscribeVC', { planID: subscription.subscriptionPlan?.qvo_subscription_plan_id });
}
