import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { t } from '#/core/text/translate';
import { paymentTypeOf } from '#/subscriptions/shared/planRules';
import { QVAlert } from '#/ui/overlays/QVAlert';

const NO_MORE_PAID: unknown[] = [SubscriptionStatus.expired, SubscriptionStatus.unsubscribe];

/** Leads the member to where their number is changed, unless the operator takes the next fee through this very number. */
export function changeOwnPhone({ subscription }: Member): void {
  const isOperators = Number(paymentTypeOf(subscription)) === paymentMethodsIDs.mobile_number;
  if (isOperators && !NO_MORE_PAID.includes(subscription?.qvo_subscription_status_id))
    QVAlert.show({ title: t('profileCantEditMobileTitle'), body: t('profileCantEditMobileBody') });
  else navigate('QVChangeMobile');
}
