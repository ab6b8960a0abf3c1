/*
 * Shows the boxes for a code sent to the phone, hands a filled code to the parent and shows its
 * refusal. Below the boxes stands a spinner while a request runs, a countdown while seconds
 * remain, or the button that asks for another code. The parent makes the requests through onResend
 * and onCode, and this step keeps the countdown and the error display. Boxes and error line are
 * driven through refs, so both have to be reset together.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import { trackEvent } from '#/core/analytics';
import type { DeliveryWay } from '#/core/records/signIn';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { useAction } from '#/ui/hooks/useAction';
import { useCountdown } from '#/ui/hooks/useCountdown';
import { Text } from '#/ui/text/Text';
import { hasChoice, useOfferedWays } from '../codes/deliveryWays';
import { QVPinCodeBoxes, type QVPinCodeBoxesHandle } from '../codes/QVPinCodeBoxes';
import { showResendWays } from '../codes/QVVerifyPhoneMethod';
import { useWhatsAppCode } from '../codes/whatsAppCode';
import { source } from './checkProof';

type Props = {
  phone: string;
  /** Seconds until another code can be asked for. */
  wait: number;
  /** Sends another code. The answer is the new waiting time, 0 when none was sent. */
  onResend: (way: DeliveryWay) => Promise<number>;
  /** Checks a code. The answer is why it was refused. */
  onCode: (code: string) => Promise<string | undefined>;
};

const DIGITS = 6;

/** Takes back the code that went to the phone of the account. */
export function CodeStep({ phone, wait, onResend, onCode }: Props) {
  const ways = useOfferedWays();
  const [seconds, startCountdown] = useCountdown();
  const boxes = useRef<QVPinCodeBoxesHandle>(null);
  const error = useRef<QVInlineErrorHandle>(null);

  // An effect event, so that the effect can run once on mount and still read wait. Later waiting
  // times come from the answer of onResend, not from the prop.
  const start = useEffectEvent(() => {
    startCountdown(wait);
    boxes.current?.focus();
  });
  useEffect(() => start(), []);

  // A refusal shows in two places, the text line and the marked boxes, and both go before each new
  // check or resend.
  const clearError = () => {
    error.current?.clear();
    boxes.current?.removeError();
  };

  const [resend, isAsking] = useAction(async (method: DeliveryWay) => {
    clearError();
    trackEvent('Resend PIN Verification Requested', { Platform: device.os, method, source });
    // When nothing was sent the answer is 0, so no countdown appears and the user can try again at
    // once.
    startCountdown(await onResend(method));
  });
  // With several ways on offer a sheet asks first and passes the chosen one to resend. Otherwise
  // the code goes by SMS without a question.
  const resendPinCode = () => (hasChoice(ways) ? showResendWays(phone, resend) : resend('sms'));

  const [check, isChecking] = useAction(async (digits: string[]) => {
    clearError();
    const refusal = await onCode(digits.join(''));
    // No refusal means that the parent has dealt with the outcome, so the boxes stay as they are.
    if (refusal === undefined) return;
    boxes.current?.clear();
    boxes.current?.showError();
    error.current?.set(refusal);
  });
  useWhatsAppCode((code) => {
    // A code that arrives while another is being checked is dropped, so the digits under check are
    // not replaced. Otherwise it fills the boxes from the first one.
    if (!isChecking) boxes.current?.fillBoxes(code, 0);
  });

  return (
    <>
      <QVPinCodeBoxes ref={boxes} digits={DIGITS} editable={!isChecking} onFilled={check} />
      {/* Whoever has a wrong code may want a new one at once. */}
      <QVInlineError
        ref={error}
        height={34}
        onError={(text) => text && startCountdown(0)}
        style={styles.error}
      />
      <View style={styles.resend}>
        {isAsking || isChecking ? (
          <ActivityIndicator aria-label={t('pleaseWait')} color={themeValue('$primaryColor')} />
        ) : seconds > 0 ? (
          <Text
            style={styles.countdown}
          >{`${t('resendIn2')} ${counted('secondsCounted', seconds, true)}`}</Text>
        ) : (
          <QVPlainButton preLabel={t('forgotPasswordText_5')} label={t('send')} onPress={resendPinCode} />
        )}
      </View>
    </>
  );
}

const styles = createStyles({
  error: { flexGrow: 1, textAlign: 'center' },
  resend: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  countdown: { color: '$gray2', fontSize: '$12n', textAlign: 'center' },
});
