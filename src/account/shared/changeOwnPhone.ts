import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { currentMember } from '#/core/session/currentMember';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { t } from '#/core/text/translate';
import { mayPlanGoOn } from '#/subscriptions/shared/mayPlanGoOn';
import { paymentTypeOf, paysByCredit } from '#/subscriptions/shared/planRules';
import { askFirst } from '#/ui/overlays/askFirst';
import { showToast } from '#/ui/overlays/toast';

const NO_MORE_PAID: unknown[] = [SubscriptionStatus.expired, SubscriptionStatus.unsubscribe];

/** Whether the operator takes the next fee through the member's number, which is surely theirs then. */
function isOperators({ subscription }: Member): boolean {
  const paysByPhone = Number(paymentTypeOf(subscription)) === paymentMethodsIDs.mobile_number;
  return paysByPhone && !NO_MORE_PAID.includes(subscription?.qvo_subscription_status_id);
}

/** Says so to whoever would change a number on which the operator counts. */
export function mustKeepPhone(member = currentMember()): boolean {
  if (!member || !isOperators(member)) return false;
  askFirst(
    {
      title: t('profileCantEditMobileTitle'),
      body: t('profileCantEditMobileBody'),
      yes: t('profileViewPaymentAndSubscription'),
      no: t('ok'),
      isFact: true,
    },
    () => navigate('QVSubscriptionDetails'),
  );
  return true;
}

/** Leads the member to where their number is changed, if it may be. */
export async function changeOwnPhone(member: Member, onComplete?: (phone: string) => void): Promise<void> {
  if (mustKeepPhone(member)) return;
  if (!paysByCredit(member.subscription) || (await mayPlanGoOn(t('sameSimPays'))))
    navigate('QVChangeMobile', { onComplete });
}

/**
 * Whether a doctor may call back on the member's number. Else it leads to where a code is sent there: after one wrong digit at
 * the sign-up the doctor would ring a stranger.
 */
export function isPhoneProven(): boolean {
  const member = currentMember();
  if (!member || member.phone_verified || isOperators(member)) return true;
  showToast(t('confirmPhoneForDoctor'));
  navigate('QVChangeMobile');
  return false;
}
