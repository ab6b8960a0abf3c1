import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import {
  resend3ANetPinCode,
  resendIdexPinCode,
  resendMediaWorldPinCode,
  resendMobilePaymentContract,
  subscribeUser,
} from '#/core/endpoints';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { chargeOnce } from '#/subscriptions/shared/paying/chargeOnce';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { agreesToPrice } from '../dispatch/agreesToPrice';
import { PriceBand } from '../shared/PriceBand';
import { operatorRefusal } from './operatorRefusal';
import { QVVerifyMobile } from './QVVerifyMobile';

const RESEND_SECONDS = 120;

/** The operators' gateways that have a resend of their own, by the option's key. */
const resendOf: Record<string, typeof resendMobilePaymentContract> = {
  media_world: resendMediaWorldPinCode,
  Idex: resendIdexPinCode,
  threeANet: resend3ANetPinCode,
};

/** The analytics know success by this spelling. */
const outcome = ({ code }: ApiResponse) => ({
  Platform: device.os,
  Status: code === 200 ? 'Suceessed' : 'Failed',
});

type Params = { plan: PlanPaymentOption; operator?: PlanPaymentOption['operator'] };

/** Confirms a purchase from the phone's credit by the operator's PIN. */
export function QVVerifyTPayPinCodeVC({ navigation, route }: ScreenProps<Params>) {
  const { plan, operator } = route.params;
  useShownPrices(navigation);
  const phone = useAppSelector((state) => state.loggedUser?.phone);

  const verify = async (pin_code: string, onError: (message: string) => void) => {
    if (!(await agreesToPrice({ plan, navigation })) || !navigation.isFocused()) return;
    const response = await chargeOnce(plan.qvo_subscription_plan_id, () =>
      subscribeUser({
        payment_type_id: Number(plan.id),
        plan_id: plan.qvo_subscription_plan_id,
        qvo_coupon_code: Constants.couponCode,
        pin_code,
      }),
    );
    trackEvent('Payment PIN Submitted', outcome(response));
    if (response.code !== 200) return onError(operatorRefusal(response) ?? getErrorMsg(response));
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: 'mobile_number', isSuccess: true });
  };

  const [resend] = useAction(async () => {
    const response = await (resendOf[plan.key ?? ''] ?? resendMobilePaymentContract)({});
    trackEvent('Payment PIN Requested', { ...outcome(response), 'Selected Operator': operator?.name });
    if (response.code !== 200) showAllResponseMessage(response);
  });

  return (
    <PaymentFrame title={t('pinCodePlacehoder')}>
      <KeyboardScrollView roomBelowField={130} contentContainerStyle={styles.page}>
        <PriceBand plan={plan} />
        {Constants.NEW_SUBSCRIPTION_FLOW && (
          <View style={styles.method}>
            <Text accessibilityRole="header" style={styles.heading}>
              {t('PaymentConfirmation')}
            </Text>
            <MethodIcon option={plan} width={140} height={64} />
          </View>
        )}
        <QVVerifyMobile
          mobile={phone}
          resendTime={RESEND_SECONDS}
          newSubscriptionFlow={Constants.NEW_SUBSCRIPTION_FLOW}
          onVerifyPinCode={verify}
          onRequestPinCode={resend}
        />
      </KeyboardScrollView>
    </PaymentFrame>
  );
}

const styles = createStyles({
  page: { paddingVertical: 24, paddingHorizontal: 20 },
  method: { alignItems: 'center', gap: 12, marginVertical: 16 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$18n' },
});
