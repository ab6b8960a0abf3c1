import type { CourierCity, PreparedPayment, ProcessedToken, SavedCard } from '#/core/records/payments';
import type { SubscriptionArchiveEntry, SubscriptionPlan } from '#/core/records/subscriptions';
import { about, api } from './endpoint';

const ofMember = about('member');

export const getPaymentMethodsDetails = api.list('subscriptions/plans')<SubscriptionPlan>;
export const checkCouponCode = api.get('subscriptions/validate-coupon')<{
  coupon_id?: number;
  code?: string;
}>;
export const subscribeUser = ofMember.post('subscriptions');
export const preparePayment = api.post('subscriptions/prepare-payment')<PreparedPayment>;
export const processCheckoutToken = api.post('subscriptions/process-card-token')<ProcessedToken>;
export const resendMobilePaymentContract = api.post('subscriptions/tpay-resend-verification-pin');
export const resend3ANetPinCode = api.post('subscriptions/three-anet-resend-verification-pin');
export const resendMediaWorldPinCode = api.post('subscriptions/media-world-resend-verification-pin');
export const resendIdexPinCode = api.post('subscriptions/idex-resend-verification-pin');
export const getAyMakanCities = api.list('subscriptions/aymakan-cities')<CourierCity>;
export const getPaymentCards = ofMember.list('subscriptions/cards-list')<SavedCard>;
export const updateCardInfo = ofMember.put('subscriptions/update-card');
export const renewSubscription = ofMember.put('subscriptions/renew');
export const getMemberSubscriptionHistory = ofMember.list('subscriptions/archive', {
  forceAuth: true,
})<SubscriptionArchiveEntry>;
export const subscriptionUnsubscribe = ofMember.put('subscriptions/unsubscribe', { forceAuth: true });
