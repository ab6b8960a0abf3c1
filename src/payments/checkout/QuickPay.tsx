/*
 * Shows the wallet button that fits the platform and hides it once the phone says it can't pay
 * that way. The press itself is the caller's; this code only keeps the button busy for a while
 * afterwards.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Divider } from '#/payments/shared/MethodRow';
import { device } from '#/platform/device';
import { canMakeApplePayments } from '#/platform/vendors/wallets';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';

/**
 * In milliseconds.
 */
const BUSY_FOR = 3000;

const wallets = {
  ios: { name: 'Apple Pay', mark: 'ic_pay_with_apple_logo', isUsable: () => canMakeApplePayments() },
  android: {
    name: 'Google Pay',
    mark: 'ic_google_pay_new',
    // The bridge reports the state as text, so only the string "1" counts; no answer object means
    // not usable.
    isUsable: async () => (await QVBridge.getIsGooglePlayServiceEnabled())?.enabled === '1',
  },
} as const;

/** The button of the phone's wallet between its two dividers; nothing on a phone that can't pay with one. */
export function QuickPay({ below, onPress }: { below?: string; onPress: () => void }) {
  // The table sits outside the component, so this is the same object at each render and the check
  // below isn't repeated.
  const wallet = wallets[device.os];
  // The button shows until the check says no, so it may be seen briefly on a phone without a
  // usable wallet.
  const [isOff, setIsOff] = useState(false);
  // `onPress` returns nothing to wait for, so a timer stands in for the end: the spinner stays for
  // three seconds, however long the payment takes.
  const [pay, isBusy] = useAction(() => {
    onPress();
    return new Promise((resolve) => setTimeout(resolve, BUSY_FOR));
  });

  useEffect(() => {
    wallet.isUsable().then((isUsable) => setIsOff(!isUsable));
  }, [wallet]);

  if (isOff) return null;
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
  mark: { width: 52, height: 52 },
});
