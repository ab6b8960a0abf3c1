import type { Navigation, RouteName } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { updateModalView } from '#/core/store/actions';
import { openAfterPlan } from '../shared/wayToPlan';
import type { Verdict } from './checkPurchase';
import { resumeConsultation } from './resume';

const ENTRY = 'QVSubscriptionOverview';
const CHECKOUT = 'QVNewCreditCard';
/** Where a purchase can begin. After a failure the entry may have been opened above one of the others. */
const FIRST_STEPS: RouteName[] = [ENTRY, 'QVPlansDurations', CHECKOUT];
const stackOf = (navigation: Navigation) => navigation.getState().routes.map(({ name }) => name);

/** Closes the screens of the purchase, and goes on with what has asked for it. */
export function leaveAfterSuccess(navigation: Navigation, mediumOptions?: Verdict['mediumOptions']): void {
  const { flow, consultation } = Constants.store?.getState() ?? {};
  Object.assign(Constants, { pregnancyCoupon: '', tempCoupon: null, couponCode: null });
  readMember();

  const stack = stackOf(navigation);
  const left = stack.slice(0, firstOfPurchase(stack));
  navigation.pop(stack.length - left.length);
  // After the pop, which would close what these open.
  if (flow?.afterPlan) openAfterPlan();
  else if (consultation && !isSentFromForm(left, mediumOptions)) {
    resumeConsultation(consultation, mediumOptions);
  }
  Constants.store?.dispatch(updateModalView(null));
}

/** Without an entry nothing tells where the purchase began: all but the tabs. */
const firstOfPurchase = (stack: RouteName[]): number =>
  stack.includes(ENTRY) ? stack.findIndex((name) => FIRST_STEPS.includes(name)) : 1;

/**
 * One who came by the options lands on the form again, and sends the question from there. The form can't change
 * the medium, so when the new plan lacks it the flow is moved on all the same.
 */
function isSentFromForm(left: RouteName[], mediumOptions: Verdict['mediumOptions']): boolean {
  return left.includes('QVConsultationOptions') && left.at(-1) === 'QVConsultationForm' && !mediumOptions;
}

/** Leads back to where another card, or another way to pay, can be chosen. */
export function leaveAfterFailure(navigation: Navigation, { wantsNewCard }: { wantsNewCard: boolean }): void {
  const stack = stackOf(navigation);
  const ways: RouteName[] = [CHECKOUT, 'QVCreditCardPayment'];
  if (wantsNewCard) ways.unshift('QVCreditCardVariantB');
  const way = ways.find((name) => stack.includes(name));
  if (way) navigation.pop(stack.length - 1 - stack.lastIndexOf(way));
  // A second entry would take the coupon away from the first, and tell one who upgrades that all went well.
  else navigation.popTo(ENTRY, undefined, { merge: true });
}
