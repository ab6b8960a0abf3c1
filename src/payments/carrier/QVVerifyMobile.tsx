import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useCountdown } from '#/ui/hooks/useCountdown';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = {
  mobile?: string;
  /** Seconds until another PIN can be asked for. */
  resendTime: number;
  newSubscriptionFlow?: boolean;
  onRequestPinCode: () => void;
  /** The button spins until this has settled. */
  onVerifyPinCode: (code: string, onError: (message: string) => void) => Promise<void>;
};

/** Takes the PIN that an operator has sent to the member's phone. */
export function QVVerifyMobile(props: Props) {
  const { mobile = '', resendTime, newSubscriptionFlow, onRequestPinCode, onVerifyPinCode } = props;
  const field = useRef<QVTextFieldHandle>(null);
  const [timeDown, initResendTime] = useCountdown();

  const begin = useEffectEvent(() => initResendTime(resendTime));
  useEffect(() => begin(), []);

  const [confirm, isConfirming] = useAction(async () => {
    if (!field.current?.validate()) return;
    await onVerifyPinCode(arabicNum(field.current.value()).replace(/\D/g, ''), (message) => {
      field.current?.showErrorMsg(message);
      field.current?.focus();
    });
  });

  const offerResend = () => {
    const action = (close: () => void) => {
      close();
      onRequestPinCode();
    };
    QVActionSheet.show({ buttons: [{ label: t('resendPinCode'), icon: 'ic_mail_new', action }] });
  };

  const aligned = newSubscriptionFlow && styles.centred;
  return (
    <View style={styles.form}>
      {!newSubscriptionFlow && <Text style={styles.heading}>{t('ensureMobileNumber')}</Text>}
      <Text style={[styles.note, aligned]}>{t('verifyMobileSubTitle')}</Text>
      <Text style={[styles.mobile, aligned]}>{leftToRight(`+${mobile}`)}</Text>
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
      <QVButton label={t('ConfirmCode')} loading={isConfirming} onPress={confirm} />
    </View>
  );
}

const styles = createStyles({
  form: { gap: 4 },
  centred: { textAlign: 'center' },
  heading: { marginVertical: 8, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  mobile: { marginBottom: 12, fontFamily: '$fontBoldNew', fontSize: '$16n' },
  resend: { minHeight: 48, justifyContent: 'center', marginBottom: 8 },
  resendCentred: { alignItems: 'center' },
});
