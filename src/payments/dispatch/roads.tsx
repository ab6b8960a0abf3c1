import { rememberScreen } from '#/core/navigation';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { GIFTS } from '#/subscriptions/shared/planRules';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVHandleSTCSubscription } from '../carrier/QVHandleSTCSubscription';
import { agreesToPrice } from './agreesToPrice';
import type { PaymentContext } from './paymentContext';
import {
  subscribeViaFortumo,
  subscribeViaMobile,
  subscribeViaPartner,
  subscribeViaWebPortal,
} from './procedures';
import { subscribeViaCheckoutInAppPayment } from './subscribeViaCheckoutInAppPayment';

type Road = (context: PaymentContext) => unknown;

const screen =
  (name: 'QVCreditCardPayment' | 'QVCashOnDelivery'): Road =>
  ({ plan, navigation }) =>
    navigation.navigate(name, { plan });

/** What the bill says is what its payer brings. */
const bill =
  (name: 'QVWeAcceptPayment' | 'QVeFawateercomPayment' | 'QVCliq'): Road =>
  async (context) => {
    const isInFront = rememberScreen();
    const agreed = await agreesToPrice(context);
    if (agreed && isInFront()) context.navigation.navigate(name, { plan: { ...context.plan, ...agreed } });
  };

const carrier: Road = (context) => {
  const { plan, navigation } = context;
  if (!plan.sms) return subscribeViaMobile(context);
  return QVActionSheet.show({ customView: <QVHandleSTCSubscription plan={plan} navigation={navigation} /> });
};

const roads: [keys: string[], road: Road][] = [
  [['credit_card', 'credit_card_checkout', 'credit_card_checkout_1'], screen('QVCreditCardPayment')],
  [['mobile_number', 'media_world', 'Idex', 'STCPay', 'threeANet'], carrier],
  [['paypal', 'MondiaPay', 'MyFatoora'], subscribeViaWebPortal],
  [['we_accept', 'fawry'], bill('QVWeAcceptPayment')],
  [['AyMakan'], screen('QVCashOnDelivery')],
  [['fortumo', 'FortumoNew'], subscribeViaFortumo],
  [['efawateercom'], bill('QVeFawateercomPayment')],
  [['cliq'], bill('QVCliq')],
  [['credit_card_checkout_2', 'credit_card_checkout_3'], subscribeViaCheckoutInAppPayment],
  [GIFTS, subscribeViaPartner],
];

/** How an option is paid. The server may offer a method that came after this version of the app. */
export const roadOf = ({ key, id }: PlanPaymentOption): Road =>
  roads.find(([keys]) => keys.includes(key ?? id))?.[1] ??
  (() => QVAlert.show({ title: t('methodWithoutRoad') }));
