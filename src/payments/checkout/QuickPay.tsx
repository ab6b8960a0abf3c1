import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { walletPrice } from '#/payments/dispatch/subscribeViaCheckoutInAppPayment';
import { Divider } from '#/payments/shared/MethodRow';
import { device } from '#/platform/device';
import { canMakeApplePayments } from '#/platform/vendors/wallets';
import { moneyText } from '#/subscriptions/shared/prices';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const BUSY_FOR = 3000;

const wallets = {
  ios: { name: 'Apple Pay', mark: 'ic_pay_with_apple_logo', isUsable: () => canMakeApplePayments() },
  android: {
    name: 'Google Pay',
    mark: 'ic_google_pay_new',
    isUsable: async () => (await QVBridge.getIsGooglePlayServiceEnabled())?.enabled === '1',
  },
} as const;

type Props = { plan: PlanPaymentOption; below?: string; onPress: () => void };

/** The button of the phone's wallet between its two dividers; nothing on a phone that can't pay with one. */
export function QuickPay({ plan, below, onPress }: Props) {
  const wallet = wallets[device.os];
  const [isOff, setIsOff] = useState(false);
  const [pay, isBusy] = useAction(() => {
    onPress();
    return new Promise((resolve) => setTimeout(resolve, BUSY_FOR));
  });

  useEffect(() => {
    wallet.isUsable().then((isUsable) => setIsOff(!isUsable));
  }, [wallet]);

  if (isOff) return null;
  const taken = walletPrice(plan);
  // Its text names the currency.
  const dollars = taken.currency !== plan.currency && moneyText({ ...taken, currency: '' });
  return (
    <>
      <Divider text={t('QuickPayment')} />
      <Pressable
        testID="quick_pay"
        accessibilityLabel={wallet.name}
        aria-busy={isBusy}
        onPress={() => pay()}
        style={({ pressed }) => [
          styles.button,
          device.os === 'android' && styles.round,
          pressed && styles.pressed,
        ]}
      >
        {isBusy ? (
          <ActivityIndicator size="large" color="white" accessibilityLabel={t('pleaseWait')} />
        ) : (
          <QVImage source={wallet.mark} tintColor="white" style={styles.mark} />
        )}
      </Pressable>
      {dollars ? <Text style={styles.price}>{t('walletTakesDollars', dollars)}</Text> : null}
      {below ? <Divider text={below} /> : null}
    </>
  );
}

const styles = createStyles({
  button: {
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'black',
  },
  round: { borderRadius: 26 },
  pressed: { opacity: 0.8 },
  price: { color: '$gray2', fontSize: '$12n', textAlign: 'center' },
  mark: { width: 52, height: 52 },
});
