import { subscribeUser } from '#/core/endpoints/subscriptions';
import { queryOf } from '#/core/links/addresses';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { firstMessage, isRefusal } from '#/core/service/responses';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { expectPayment, memberBefore, rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { isPaid } from '#/subscriptions/shared/paying/isPaid';
import type { Upgrade } from '../dispatch/paymentContext';
import { isRefusalIn, outcomeIn, stopRuleAt } from './stopRules';

/** So long the member may read the web site's error page. */
const ERROR_PAGE_STAYS = 5000;

/** What an order of the store or of drugs brings along for its result screen. */
type Order = {
  phrId?: number | string;
  consultation_id?: number;
  totalAmount?: number | string;
  subtotal?: number | string;
  shipping_incl_tax?: number | string;
  fromEcommerce?: boolean;
};

export type PaymentPageParams = Upgrade &
  Order & {
    webViewUrl: string;
    methodType?: string;
    planId?: number;
    payment_type_id?: number;
    plan?: PlanPaymentOption;
    fawryStopCreditCard?: string;
    fawryStopCreditCoupon?: string;
    /** Given by orders, and by no subscription. */
    showLoader?: boolean;
  };

/** What the screen shows over the page, or in its place. */
export type PageState = {
  showLoaderWhileThePageStillRedirecting: boolean;
  hyperPayLoading: boolean;
  subscriptionSent: boolean;
};

/** Follows a payment page to its end, and puts the next screen in its place. */
export function followPayment(
  { navigation, route }: ScreenProps<PaymentPageParams>,
  show: (change: Partial<PageState>) => void,
) {
  const { params } = route;
  const { webViewUrl, showLoader: isOrder, ...order } = params;
  const { planId, upgradeSubscription } = params;
  if (!isOrder) rememberPayment(planId);
  let address = webViewUrl;
  let subscriptionSent = false;
  let isCheckoutSent = false;
  let reason: string | undefined;
  let isRefused = false;
  let errorTimer: ReturnType<typeof setTimeout> | undefined;

  const isOpen = () => navigation.getState().routes.some(({ key }) => key === route.key);

  /** The service learns of a payment after the page does: what is missing has failed only where somebody said no. */
  function showResult(isSuccess: boolean): void {
    if (!isOpen()) return;
    const isUnconfirmed = !isSuccess && !isRefused;
    if (isUnconfirmed) expectPayment();
    // It may have been expected since the bank's app came to the front.
    else rememberPayment(planId);
    // Only now: left behind by a page that was closed, it would be shown for the next payment.
    if (reason) Constants.paymentError = reason;
    navigation.replace('QVCompleteSubscriptionPopUp', {
      methodType: params.methodType || 'credit_card',
      isSuccess,
      isUnconfirmed,
      planId,
      upgradeSubscription,
    });
  }

  /** Nothing was paid where the page ends at the web site's sign-in, or with the processor's refusal. */
  function showOrder(outcome?: string): void {
    const isFailed = isRefusalIn(outcome) || address.includes('error') || address.includes('member/login');
    if (isOpen()) navigation.replace('QVOrderSubmitted', { ...order, isFailed });
  }

  async function checkStatus(): Promise<void> {
    if (!isOpen()) return;
    subscriptionSent = true;
    show({ subscriptionSent });
    const before = memberBefore();
    const response = await readMember();
    subscriptionSent = false;
    show({ subscriptionSent });
    showResult(isPaid(response, { before, upgradeSubscription, planId }));
  }

  async function subscribeByCheckout(): Promise<void> {
    if (isCheckoutSent) return;
    isCheckoutSent = true;
    const checkout_id = queryOf(address).get('id');
    if (!checkout_id) return refuse();

    show({ hyperPayLoading: true });
    const response = await subscribeUser({
      plan_id: planId,
      payment_type_id: params.payment_type_id,
      checkout_id,
    });
    if (response.code === 200) return showResult(true);
    // No answer is no refusal: the member's record tells whether it went through.
    if (!isRefusal(response.code)) return checkStatus();
    refuse(firstMessage(response));
  }

  function refuse(words?: string): void {
    isRefused = true;
    reason = words || reason;
    showResult(false);
  }

  const atStop = {
    cardSdk: subscribeByCheckout,
    over: checkStatus,
    errorPage() {
      isRefused = true;
      errorTimer ??= setTimeout(checkStatus, ERROR_PAGE_STAYS);
    },
    fawryReference() {
      const { plan } = params;
      if (plan && isOpen()) navigation.replace('QVWeAcceptPayment', { plan, wantsReference: true });
    },
  };

  return {
    checkStatus,

    /** For an address that the page wants to go to, or has reached unannounced. True: it may not load. */
    visit(next: string): boolean {
      address = next;
      const rule = stopRuleAt(address, { ...params, subscriptionSent });
      if (!rule) return false;
      if (isOrder) showOrder();
      else atStop[rule.stop]();
      return isOrder || !rule.loads;
    },

    hear(message: string): void {
      const outcome = outcomeIn(message);
      if (isOrder) {
        // Any script on the page can post, and an order has no record that would tell the truth afterwards.
        if (outcome !== undefined) showOrder(outcome);
        return;
      }
      if (isRefusalIn(outcome)) {
        isRefused = true;
        reason = outcome;
      }
      if (outcome !== undefined) {
        show({ showLoaderWhileThePageStillRedirecting: true });
      }
      checkStatus();
    },

    stop: () => clearTimeout(errorTimer),
  };
}
