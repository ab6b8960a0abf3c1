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
type Bill = 'QVWeAcceptPayment' | 'QVeFawateercomPayment' | 'QVCliq';

const screen =
  (name: 'QVCreditCardPayment' | 'QVCashOnDelivery' | Bill): Road =>
  ({ plan, navigation }) =>
    navigation.navigate(name, { plan });

/** For what is prepared at once: a bill, an operator's PIN, or a gateway's page. Its price is the one that is paid. */
const priced =
  (road: Road): Road =>
  async (context) => {
    const isInFront = rememberScreen();
    const agreed = await agreesToPrice(context);
    if (agreed && isInFront()) await road({ ...context, plan: { ...context.plan, ...agreed } });
  };

const carrier: Road = (context) => {
  const { plan, navigation } = context;
  if (!plan.sms) return priced(subscribeViaMobile)(context);
  return QVActionSheet.show({ customView: <QVHandleSTCSubscription plan={plan} navigation={navigation} /> });
};

const roads: [keys: string[], road: Road][] = [
  [['credit_card', 'credit_card_checkout', 'credit_card_checkout_1'], screen('QVCreditCardPayment')],
  [['mobile_number', 'media_world', 'Idex', 'STCPay', 'threeANet'], carrier],
  [['paypal', 'MondiaPay', 'MyFatoora'], priced(subscribeViaWebPortal)],
  [['we_accept', 'fawry'], priced(screen('QVWeAcceptPayment'))],
  [['AyMakan'], screen('QVCashOnDelivery')],
  [['fortumo', 'FortumoNew'], priced(subscribeViaFortumo)],
  [['efawateercom'], priced(screen('QVeFawateercomPayment'))],
  [['cliq'], priced(screen('QVCliq'))],
  [['credit_card_checkout_2', 'credit_card_checkout_3'], subscribeViaCheckoutInAppPayment],
  [GIFTS, subscribeViaPartner],
];

/** How an option is paid. The server may offer a method that came after this version of the app. */
export const roadOf = ({ key, id }: PlanPaymentOption): Road =>
  roads.find(([keys]) => keys.includes(key ?? id))?.[1] ??
  (() => QVAlert.show({ title: t('methodWithoutRoad') }));
