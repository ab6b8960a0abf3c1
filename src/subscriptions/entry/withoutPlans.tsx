import { closeScreens, navigate, pushScreen } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { dropQuestion, keptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { QVCreditCardSuspendedPopup } from '#/home/shared/QVCreditCardSuspendedPopup';
import { endUnlessPaid } from '#/payments/shared/openBill';
import { paysForQuestions } from '#/questions/shared/asking';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { goHome } from '../shared/goHome';
import { hasAccess } from '../shared/hasAccess';
import { isLastPeriod, nextPayment, sayKeptUntil } from '../shared/nextPayment';
import { isSuspendedCard } from '../shared/planRules';
import { openAfterPlan } from '../shared/wayToPlan';

export function sayNoPlans(): void {
  const { store } = Constants;
  const member = currentMember();
  const title = t('no_plans_available');
  const askForFree = () => {
    const questionBody = store && keptQuestion(store.getState())?.preQuestionBody;
    // Nothing leads it to a doctor of a plan.
    store?.dispatch(dropQuestion());
    navigate('QVAskFreeQuestion', { questionBody });
  };
  goHome();
  if (member?.canAccessService || paysForQuestions(member)) QVAlert.show({ title });
  else askFirst({ title, yes: t('freeQuestionBannerTitle'), no: t('close') }, askForFree);
}

/** For whoever has a plan, and wants another or the same again: nothing was bought, whatever a link has promised. */
export function leaveWithPlan(navigation: Navigation): void {
  const { tempCoupon: coupon, store } = Constants;
  const member = currentMember();
  const subscription = member?.subscription;
  const isPaid = isLastPeriod(subscription) && !endUnlessPaid(subscription);
  const end = isPaid && sayKeptUntil(member);
  navigation.goBack();
  if (coupon)
    QVAlert.show({ title: t('couponIsUnused', leftToRight(coupon)), body: t('couponIsUnusedBody') });
  else if (store?.getState().flow.afterPlan) openAfterPlan();
  else
    QVAlert.show({
      title: t('plan_id_valid_already_subscription'),
      body: end ? t('endsSoonOnDay', end) : nextPayment(subscription),
    });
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
    if (isSubscribed && (canAccessService || Constants.tempCoupon)) return leaveWithPlan(navigation);
    if (isSubscribed) {
      navigation.navigate('QVCompleteSubscriptionPopUp', {
        methodType: null,
        isSuccess: true,
        autoSkip: true,
        ...upgrade,
      });
      return;
    }
  } else if (isSuspendedCard(subscription)) {
    const update = () => pushScreen('QVCreditCardPayment', { updatePaymentInfo: true });
    const coupon = Constants.tempCoupon;
    QVActionSheet.show({
      priority: 1,
      customView: <QVCreditCardSuspendedPopup coupon={coupon} onRequestUpdate={update} />,
    });
    // A campaign has opened its form above the plans.
    closeScreens(({ name }) => name === 'QVCouponView');
    navigation.goBack();
    return;
  }
  navigation.goBack();
  showAllResponseMessage(refusal);
}
