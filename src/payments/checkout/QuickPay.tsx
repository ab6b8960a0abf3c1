import { useEffect, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { canMakeApplePayments } from '#/platform/vendors/wallets';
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

/** The button of the phone's wallet between its two dividers; nothing on a phone that can't pay with one. */
export function QuickPay({ below, onPress }: { below?: string; onPress: () => void }) {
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
  return (
    <>
      <Divider text={t('QuickPayment')} />
      <Pressable
        testID="quick_pay"
        accessibilityRole="button"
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

function Divider({ text }: { text: string }) {
  return (
    <View style={styles.divider}>
      <View style={styles.line} />
      <Text style={styles.word}>{text}</Text>
      <View style={styles.line} />
    </View>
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
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 4 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
  word: { color: '$gray3', fontSize: '$12n' },
});
