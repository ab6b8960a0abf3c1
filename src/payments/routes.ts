/*
 * Ties the payment route names to their screens. Each entry is a function that returns the
 * component, so the component is read only when the function is called, not while this table is
 * being built. That matters if a screen's own imports lead back here: the table still fills,
 * because no component is touched yet.
 */
import type { RouteScreens } from '#/core/routes';
import { QVCliq } from './bills/QVCliq';
import { QVeFawateercomPayment } from './bills/QVeFawateercomPayment';
import { QVWeAcceptPayment } from './bills/QVWeAcceptPayment';
import { QVCreditCardPayment } from './card/QVCreditCardPayment';
import { QVCreditCardVariantB } from './card/QVCreditCardVariantB';
import { SmsSubscriptionScreen } from './carrier/QVHandleSTCSubscription';
import { QVVerifyTPayPinCodeVC } from './carrier/QVVerifyTPayPinCodeVC';
import { QVCashOnDelivery } from './cash/QVCashOnDelivery';
import { QVNewCreditCard } from './checkout/QVNewCreditCard';
import { QVSubscribeThroughInsurance } from './insurance/QVSubscribeThroughInsurance';
import { QVPaymentMethods } from './methods/QVPaymentMethods';
import { QVPlansDurations } from './methods/QVPlansDurations';
import { QV3DSecurePaymentVC } from './pages/QV3DSecurePaymentVC';
import { QVSTCPayPortalVC } from './pages/QVSTCPayPortalVC';

/**
 * `satisfies` checks the entries against RouteScreens but keeps the exact keys in the type, which
 * a plain annotation would widen.
 */
export const paymentRoutes = {
  QVNewCreditCard: () => QVNewCreditCard,
  QVCreditCardVariantB: () => QVCreditCardVariantB,
  QVCreditCardPayment: () => QVCreditCardPayment,
  QV3DSecurePaymentVC: () => QV3DSecurePaymentVC,
  QVSTCPayPortalVC: () => QVSTCPayPortalVC,
  QVPaymentMethods: () => QVPaymentMethods,
  QVPlansDurations: () => QVPlansDurations,
  QVVerifyTPayPinCodeVC: () => QVVerifyTPayPinCodeVC,
  QVWeAcceptPayment: () => QVWeAcceptPayment,
  QVeFawateercomPayment: () => QVeFawateercomPayment,
  QVCliq: () => QVCliq,
  QVCashOnDelivery: () => QVCashOnDelivery,
  QVSubscribeThroughInsurance: () => QVSubscribeThroughInsurance,
  // The key and the component differ here: navigation has to use the key, not the component's
  // name.
  QVHandleSTCSubscription: () => SmsSubscriptionScreen,
} satisfies RouteScreens;
