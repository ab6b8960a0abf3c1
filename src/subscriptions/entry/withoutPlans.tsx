import { pushScreen } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { QVCreditCardSuspendedPopup } from '#/home/shared/QVCreditCardSuspendedPopup';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { goHome } from '../shared/goHome';
import { hasAccess } from '../shared/hasAccess';
import { isSuspendedCard } from '../shared/plans/planRules';

export function sayNoPlans(): void {
  QVAlert.show({ title: t('no_plans_available') });
  goHome();
}

/** Leads out of the entry when the plans were refused. The server answers 422 to one who has nothing to buy. */
export async function leaveWithoutPlans(
  refusal: ApiResponse,
  navigation: Navigation,
  upgrade?: { upgradeSubscription: 1 },
): Promise<void> {
  const { subscription, canAccessService } = currentMember() ?? {};
  if (refusal.code === 422) {
    const isSubscribed = await hasAccess();
    if (!navigation.isFocused()) return;
    if (isSubscribed) {
      navigation.navigate('QVCompleteSubscriptionPopUp', {
        methodType: null,
        isSuccess: true,
        autoSkip: true,
        wasSubscribed: canAccessService ? true : undefined,
        ...upgrade,
      });
      return;
    }
  } else if (!upgrade && isSuspendedCard(subscription)) {
    const update = () => pushScreen('QVCreditCardPayment', { updatePaymentInfo: true });
    QVActionSheet.show({ priority: 1, customView: <QVCreditCardSuspendedPopup onRequestUpdate={update} /> });
    navigation.goBack();
    return;
  }
  navigation.goBack();
  showAllResponseMessage(refusal);
}
