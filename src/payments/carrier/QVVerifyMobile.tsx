import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { PhoneButton } from '#/account/shared/PhoneButton';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { digitsOf } from '#/core/utils/numbers';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useCountdown } from '#/ui/hooks/useCountdown';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showToast } from '#/ui/overlays/toast';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = {
  mobile?: string;
  /** What the PIN does. */
  label: string;
  /** Seconds until another PIN can be asked for. */
  resendTime: number;
  newSubscriptionFlow?: boolean;
  onChangeNumber: () => void;
  /** Starts the wait for the next one again, once a PIN is on its way. */
  onRequestPinCode: (startWait: (seconds: number) => void) => void;
  /** The button spins until this has settled. */
  onVerifyPinCode: (code: string, onError: (message: string) => void) => Promise<void>;
};

/** Takes the PIN that an operator has sent to the member's phone. */
export function QVVerifyMobile(props: Props) {
  const {
    mobile = '',
    label,
    resendTime,
    newSubscriptionFlow,
    onChangeNumber,
    onRequestPinCode,
    onVerifyPinCode,
  } = props;
  const field = useRef<QVTextFieldHandle>(null);
  const [timeDown, initResendTime] = useCountdown();

  const number = leftToRight(`+${mobile}`);
  const begin = useEffectEvent(() => initResendTime(resendTime));
  useEffect(() => begin(), []);

  const [confirm, isConfirming] = useAction(async () => {
    if (!field.current?.validate()) return;
    await onVerifyPinCode(digitsOf(field.current.value()), (message) => {
      field.current?.showErrorMsg(message);
      field.current?.focus();
    });
  });

  const offerResend = () => {
    const action = (close: () => void) => {
      close();
      onRequestPinCode((seconds) => {
        // An older PIN no longer counts.
        field.current?.clear();
        initResendTime(seconds);
        showToast(t('verifyMobileSubTitleCodeSent'), { body: number });
      });
    };
    QVActionSheet.show({ buttons: [{ label: t('ResendPinCodeNew'), icon: 'ic_mail_new', action }] });
  };

  const aligned = newSubscriptionFlow && styles.centred;
  return (
    <View style={styles.form}>
      {!newSubscriptionFlow && <Text style={styles.heading}>{t('ensureMobileNumber')}</Text>}
      <Text style={[styles.note, aligned]}>{t('verifyMobileSubTitle')}</Text>
      <PhoneButton phone={number} onPress={onChangeNumber} style={!newSubscriptionFlow && styles.atStart} />
      {newSubscriptionFlow && <Text style={[styles.heading, aligned]}>{t('enterCode')}</Text>}
      <QVTextField
        ref={field}
        testID="pinCode"
        placeholder={t('enterCode')}
        removePlaceHolder
        mandatory
        autoFocus
        onBlurValidate={false}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        textStyle={aligned}
        onSubmitEditing={confirm}
      />
      <View style={[styles.resend, newSubscriptionFlow && styles.resendCentred]}>
        {timeDown > 0 ? (
          <Text style={[styles.note, aligned]}>{t('resendIn', timeDown)}</Text>
        ) : (
          <QVPlainButton label={t('resendPinCode')} newDesign onPress={offerResend} />
        )}
      </View>
      <QVButton testID="ConfirmCode" label={label} loading={isConfirming} onPress={confirm} />
    </View>
  );
}

const styles = createStyles({
  form: { gap: 4 },
  centred: { textAlign: 'center' },
  heading: { marginVertical: 8, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  atStart: { justifyContent: 'flex-start' },
  resend: { minHeight: 48, justifyContent: 'center', marginBottom: 8 },
  resendCentred: { alignItems: 'center' },
});
