import { currentMember } from '#/core/session/currentMember';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { earlierPayment, unconfirmedPlan } from '#/subscriptions/shared/earlierPayment';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { goesOn, isStoppedElsewhere, lacksCourierMoney } from '#/subscriptions/shared/planRules';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { mayPayBesideBill, settleBill } from '../shared/openBill';
import { factsOf, type Purchase } from './afterToken';
import { replacesPlan } from './paymentContext';

/** What a member was told of their present plan when they decided to pay beside it. They are not asked again. */
let settled: string | undefined;

/**
 * Whether a payment may begin. A member who has left a bank's page, or was told of a failure too early, may have paid
 * already: then the result shows that.
 */
export async function mayPay(purchase: Purchase): Promise<boolean> {
  const inDoubt = unconfirmedPlan();
  const earlier = await earlierPayment(Boolean(purchase.upgradeSubscription));
  if (!earlier) {
    // Who has said that a bill is paid has just been asked whether they pay again.
    settleBill(inDoubt);
    if (!(await mayPayAfterCourier())) return false;
    return (await mayPayBesidePlan(purchase)) && mayPayBesideBill();
  }
  if (earlier.code !== 200) showAllResponseMessage(earlier);
  else if (purchase.navigation.isFocused()) {
    purchase.navigation.navigate('QVCompleteSubscriptionPopUp', { ...factsOf(purchase), isSuccess: true });
  }
  return false;
}

async function mayPayAfterCourier(): Promise<boolean | undefined> {
  if (!lacksCourierMoney(currentMember()?.subscription)) return true;
  const [title, body] = [t('payAgainTitle'), t('courierMoneyMissing')];
  return askWhether({ title, body, yes: t('payAgain'), no: t('close') });
}

/**
 * A plan that is used up renews all the same. Once another has come beside it, the app neither shows nor cancels it any
 * more.
 */
async function mayPayBesidePlan(purchase: Purchase): Promise<boolean> {
  const subscription = currentMember()?.subscription;
  if (!goesOn(subscription) || replacesPlan(purchase)) return true;
  const isOurs = isStoppedElsewhere(subscription);
  const told = [nextPayment(subscription), t(isOurs ? 'stoppedByUs' : 'planGoesOnBody')]
    .filter(Boolean)
    .join('\n');
  const question = `${sessionNumber()} ${told}`;
  if (question === settled) return true;
  const answer = await askWhich(
    t('planGoesOnTitle'),
    [
      [t('continue'), 'pay'],
      [t(isOurs ? 'unsubscribeContactUs' : 'cancelSubscription'), 'cancel'],
    ],
    told,
  );
  if (answer === 'pay') settled = question;
  if (answer === 'cancel') purchase.navigation.navigate('QVSubscriptionDetails');
  return answer === 'pay';
}
