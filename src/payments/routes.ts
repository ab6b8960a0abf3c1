import type { RouteScreens } from '#/core/routes';
import { QVCreditCardPayment } from './card/QVCreditCardPayment';
import { QVNewCreditCard } from './checkout/QVNewCreditCard';
import { QV3DSecurePaymentVC } from './pages/QV3DSecurePaymentVC';

export const paymentRoutes = {
  QVNewCreditCard: () => QVNewCreditCard,
  QVCreditCardPayment: () => QVCreditCardPayment,
  QV3DSecurePaymentVC: () => QV3DSecurePaymentVC,
} satisfies RouteScreens;
