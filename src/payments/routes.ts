import type { RouteScreens } from '#/core/routes';
import { QVCreditCardPayment } from './card/QVCreditCardPayment';
import { QVCreditCardVariantB } from './card/QVCreditCardVariantB';
import { QVNewCreditCard } from './checkout/QVNewCreditCard';
import { QV3DSecurePaymentVC } from './pages/QV3DSecurePaymentVC';
import { QVSTCPayPortalVC } from './pages/QVSTCPayPortalVC';

export const paymentRoutes = {
  QVNewCreditCard: () => QVNewCreditCard,
  QVCreditCardVariantB: () => QVCreditCardVariantB,
  QVCreditCardPayment: () => QVCreditCardPayment,
  QV3DSecurePaymentVC: () => QV3DSecurePaymentVC,
  QVSTCPayPortalVC: () => QVSTCPayPortalVC,
} satisfies RouteScreens;
