import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { PaymentMethod } from '#/core/settings/paymentMethods';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVHandleSTCSubscription } from '../carrier/QVHandleSTCSubscription';
import type { PaymentContext } from './paymentContext';
import {
  subscribeViaFortumo,
  subscribeViaMobile,
  subscribeViaPartner,
  subscribeViaWebPortal,
} from './procedures';
import { subscribeViaCheckoutInAppPayment } from './subscribeViaCheckoutInAppPayment';

type Road = (context: PaymentContext) => unknown;

type PlanScreen =
  'QVCreditCardPayment' | 'QVWeAcceptPayment' | 'QVCashOnDelivery' | 'QVeFawateercomPayment' | 'QVCliq';

const screen =
  (name: PlanScreen): Road =>
  ({ plan, navigation }) =>
    navigation.navigate(name, { plan });

const carrier: Road = (context) => {
  const { plan, navigation } = context;
  if (!plan.sms) return subscribeViaMobile(context);
  return QVActionSheet.show({ customView: <QVHandleSTCSubscription plan={plan} navigation={navigation} /> });
};

/** The card processor has three methods of its own: cards and the phones' wallets. */
type PaymentKey = PaymentMethod | `credit_card_checkout_${1 | 2 | 3}`;

const roads: [keys: PaymentKey[], road: Road][] = [
  [['credit_card', 'credit_card_checkout', 'credit_card_checkout_1'], screen('QVCreditCardPayment')],
  [['mobile_number', 'media_world', 'Idex', 'STCPay', 'threeANet'], carrier],
  [['paypal', 'MondiaPay', 'MyFatoora'], subscribeViaWebPortal],
  [['we_accept', 'fawry'], screen('QVWeAcceptPayment')],
  [['AyMakan'], screen('QVCashOnDelivery')],
  [['fortumo', 'FortumoNew'], subscribeViaFortumo],
  [['efawateercom'], screen('QVeFawateercomPayment')],
  [['cliq'], screen('QVCliq')],
  [['credit_card_checkout_2', 'credit_card_checkout_3'], subscribeViaCheckoutInAppPayment],
];

/** How an option is paid. Partners' plans, free ones and all others are simply asked for. */
export const roadOf = ({ key }: PlanPaymentOption): Road =>
  roads.find(([keys]) => keys.some((one) => one === key))?.[1] ?? subscribeViaPartner;
