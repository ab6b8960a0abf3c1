import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { paymentMethodsIDs } from '#/core/settings/paymentMethods';
import { t } from '#/core/text/translate';
import { paymentTypeOf } from '#/subscriptions/shared/planRules';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Leads the member to where their number is changed, unless the operator takes the fee through this very number. */
export function changeOwnPhone({ subscription }: Member): void {
  if (Number(paymentTypeOf(subscription)) === paymentMethodsIDs.mobile_number)
    QVAlert.show({ title: t('profileCantEditMobileTitle'), body: t('profileCantEditMobileBody') });
  else navigate('QVChangeMobile');
}
