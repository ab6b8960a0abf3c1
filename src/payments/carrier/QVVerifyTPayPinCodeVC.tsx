import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { forgetCode, noteCode } from '#/account/shared/awaitedCode';
import { changeOwnPhone } from '#/account/shared/changeOwnPhone';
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
import { payLabel } from '#/payments/shared/payLabel';
import { device } from '#/platform/device';
import { chargeOnce } from '#/subscriptions/shared/chargeOnce';
import { MethodIcon } from '#/subscriptions/shared/MethodIcon';
import { useShownPrices } from '#/subscriptions/shared/useShownPrices';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { closeScreen } from '#/ui/frame/closeScreen';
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

type Params = {
  plan: PlanPaymentOption;
  operator?: PlanPaymentOption['operator'];
  /** The app was closed over the message with the PIN: the seconds until another can be asked for. */
  wait?: number;
  /** It counts for the price, and is forgotten with the app. */
  coupon?: string | null;
};

/** Confirms a purchase from the phone's credit by the operator's PIN. */
export function QVVerifyTPayPinCodeVC({ navigation, route }: ScreenProps<Params>) {
  const { plan, operator, wait, coupon } = route.params;
  useShownPrices(navigation);
  const member = useAppSelector((state) => state.loggedUser);

  const expectPin = () => {
    const params = { plan, operator, coupon: Constants.couponCode };
    noteCode({ screen: 'QVVerifyTPayPinCodeVC', params, life: RESEND_SECONDS });
  };
  const begin = useEffectEvent(() => {
    if (coupon) Constants.couponCode = coupon;
    if (!wait) expectPin();
  });
  useEffect(() => {
    begin();
    return () => {
      forgetCode();
      if (coupon) Constants.couponCode = null;
    };
  }, [coupon]);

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
    forgetCode();
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: 'mobile_number', isSuccess: true });
  };

  const [resend] = useAction(async (startWait: (seconds: number) => void) => {
    const response = await (resendOf[plan.key ?? ''] ?? resendMobilePaymentContract)({});
    trackEvent('Payment PIN Requested', { ...outcome(response), 'Selected Operator': operator?.name });
    if (response.code !== 200) return showAllResponseMessage(response);
    expectPin();
    startWait(RESEND_SECONDS);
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
          mobile={member?.phone}
          label={payLabel(plan)}
          resendTime={wait ?? RESEND_SECONDS}
          newSubscriptionFlow={Constants.NEW_SUBSCRIPTION_FLOW}
          // The PIN went to the former one, whose operator may be another.
          onChangeNumber={() => member && changeOwnPhone(member, () => closeScreen({ navigation, route }))}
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
