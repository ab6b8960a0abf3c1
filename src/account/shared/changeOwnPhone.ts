import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Leads the member to where their number is changed. */
export function changeOwnPhone(member: Member): void {
  if (paysByPhone(member))
    QVAlert.show({ title: t('profileCantEditMobileTitle'), body: t('profileCantEditMobileBody') });
  else navigate('QVChangeMobile');
}

const ENDED: unknown[] = [SubscriptionStatus.expired, SubscriptionStatus.unsubscribe];

/** The operator takes the next fee through this very number. */
function paysByPhone({ subscription }: Member): boolean {
  const plan = subscription?.subscriptionPlan as
    | { paymentType?: { payment_type_id?: number | string } | null }
    | null
    | undefined;
  const isOperators =
    Number(plan?.paymentType?.payment_type_id) === Constants.paymentMethodsIDs.mobile_number;
  return isOperators && !ENDED.includes(subscription?.qvo_subscription_status_id);
}
