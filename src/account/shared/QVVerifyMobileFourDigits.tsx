import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { hasChoice, sentLines, useOfferedWays } from '#/account/codes/deliveryWays';
import { QVConfirmationCode, type QVConfirmationCodeHandle } from '#/account/codes/QVConfirmationCode';
import { showHelp } from '#/account/codes/QVHelp';
import { QVResendCodePopup, type ResendOption } from '#/account/codes/QVResendCodePopup';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import { trackEvent } from '#/core/analytics';
import type { DeliveryWay } from '#/core/records/signIn';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { device } from '#/platform/device';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { useAction } from '#/ui/hooks/useAction';
import { useCountdown } from '#/ui/hooks/useCountdown';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The number that the code went to, without "+". */
  mobile: string;
  /** Seconds until another code can be asked for. */
  resendTime: number;
  onChangeNumber: () => void;
  /** Sends another code, under a cover until it has settled. `initResendTime` gets the new waiting time once it is on its way. */
  onRequestPinCode: (method: DeliveryWay, initResendTime: (seconds: number) => void) => Promise<void>;
  /** Checks a code; `onError` gets what is wrong with it. Until it has settled, the button spins and no other code is checked. */
  onVerifyPinCode: (code: string, onError: (text: string) => void) => Promise<void>;
  /** For a screen that has no header. */
  consFlow?: boolean;
};

/** Takes a code back. The screen around it sends and checks the codes. */
export function QVVerifyMobileFourDigits(props: Props) {
  const { mobile, resendTime, consFlow = false } = props;
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  const ways = useOfferedWays();
  const [digits, setDigits] = useState(Constants.VERIFICATION_DIGITS_COUNT);
  const [way, setWay] = useState<DeliveryWay>('sms');
  const [timeDown, initResendTime] = useCountdown();

  const input = useRef<QVConfirmationCodeHandle>(null);
  const error = useRef<QVInlineErrorHandle>(null);
  const code = useRef('');
  const selectedResendOpt = useRef<ResendOption>(undefined);

  const start = useEffectEvent(() => initResendTime(resendTime));
  useEffect(() => start(), []);

  const [resend, isAsking] = useAction(async (method: DeliveryWay) => {
    error.current?.clear();
    trackEvent('Resend PIN Verification Requested', { Platform: device.os, method });
    setDigits(Constants.VERIFICATION_DIGITS_COUNT);
    await props.onRequestPinCode(method, (seconds) => {
      setWay(method);
      initResendTime(seconds);
    });
  });
  const confirm = (option: ResendOption | '') => {
    QVActionSheet.hide();
    if (option) {
      resend(option.id);
    } else {
      QVAlert.show({ title: t('resendPopupTitle') });
      chooseWay();
    }
  };
  const chooseWay = () => {
    QVActionSheet.show({
      customView: (
        <QVResendCodePopup
          whatsappEnabled={Boolean(ways?.whatsapp)}
          callOptionEnabled={Boolean(ways?.call)}
          selected={selectedResendOpt.current}
          onSelect={(option) => {
            selectedResendOpt.current = option;
          }}
          onConfirm={confirm}
          onCancel={() => {
            selectedResendOpt.current = undefined;
            QVActionSheet.hide();
          }}
        />
      ),
    });
  };
  const resendPinCode = () => (hasChoice(ways) ? chooseWay() : resend('sms'));

  const [verifyPinCode, isChecking] = useAction(async (typed: string) => {
    if (!typed) {
      error.current?.set(t('requiredField'));
      return;
    }
    await props.onVerifyPinCode(arabicNum(typed), (text) => {
      error.current?.set(text);
      input.current?.clear();
    });
  });

  const fields = [
    <View key="code">
      <Text accessible={false} style={styles.label}>
        {t('pinCodePlacehoder')}
      </Text>
      <QVConfirmationCode
        key={digits}
        ref={input}
        codeLength={digits}
        onCodeChange={(typed) => {
          code.current = typed;
          if (typed) error.current?.clear();
        }}
        onFulfill={verifyPinCode}
      />
      <QVInlineError ref={error} height={34} />
      {timeDown > 0 ? (
        <Text style={styles.countdown}>{t('resendIn', timeDown)}</Text>
      ) : (
        <QVPlainButton label={t('resendPinCode')} onPress={resendPinCode} containerStyle={styles.resend} />
      )}
    </View>,
    // Not among the actions: those float above the keyboard, where they would lie on the line before.
    <View key="links" style={styles.links}>
      <QVPlainButton
        label={t('do_you_need_help')}
        onPress={() => {
          trackEvent('otp_help_btn_clicked');
          showHelp(support);
        }}
      />
      <QVPlainButton
        label={t('changePhoneNumber')}
        onPress={() => {
          Keyboard.dismiss();
          props.onChangeNumber();
        }}
      />
    </View>,
  ];
  const submit = (
    <QVButton
      loading={isChecking}
      label={t('freeQuestionDoneBtn')}
      onPress={() => verifyPinCode(code.current)}
    />
  );

  return (
    <QVFormContainer
      loading={isAsking}
      permenantKeyboard
      title={t('mobileLoginVerifyNaviTitle')}
      subTitle={`${t(sentLines[way])} \n${leftToRight(`+${mobile}`)}`}
      fields={fields}
      actions={submit}
      containerStyle={consFlow && styles.ofConsultation}
    />
  );
}

const styles = createStyles({
  label: { marginBottom: 8, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  countdown: { minHeight: 44, paddingTop: 10, color: '$gray2', fontSize: '$12n' },
  // A link begins with a blank.
  resend: { marginStart: -4 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, marginStart: -4, marginBottom: 16 },
  ofConsultation: { marginTop: 50, marginHorizontal: -20, backgroundColor: 'white' },
});
