import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { forgetCode, noteCode } from '#/account/shared/awaitedCode';
import { changePhoneOfMember, changePhoneOfPerson } from '#/account/shared/changePhone';
import { calledOn, renewNumberOf } from '#/account/shared/formerNumber';
import { isSamePhone } from '#/account/shared/phones';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { QVStepper } from '#/account/shared/QVStepper';
import { QVVerifyMobileFourDigits } from '#/account/shared/QVVerifyMobileFourDigits';
import { requestCode } from '#/account/shared/requestCode';
import { fromHere } from '#/consultation/shared/whenFree';
import type { PhrPerson } from '#/core/records/health';
import type { DeliveryWay } from '#/core/records/signIn';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { personName, withOwner } from '#/phr/shared/shortName';
import { Whose } from '#/phr/shared/Whose';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Params =
  | {
      /** Whose number it is, when it is not the member's own. */
      phrInfo?: PhrPerson;
      /** Gets the new number, without a blank, once it is saved. */
      onComplete?: (phone: string) => void;
      /** Where a code has gone already, and the seconds until another can be asked for. */
      phone?: string;
      wait?: number;
    }
  | undefined;

/** Changes a phone number: first the number, then the code that was sent to it. */
export function QVChangeMobile({ navigation, route }: ScreenProps<Params>) {
  const { phrInfo, onComplete, phone: sentTo, wait = 0 } = route.params ?? {};
  const member = useAppSelector((state) => state.loggedUser);
  const [verifyMode, setVerifyMode] = useState(wait > 0);
  const [msisdn, setMsisdn] = useState(sentTo || (phrInfo ?? member)?.phone || '');
  const [resendTime, setResendTime] = useState(wait);

  const field = useRef<QVPhoneNumberFieldHandle>(null);
  const challenge = useRef<QVRecaptchaHandle>(null);

  useEffect(() => forgetCode, []);
  useLayoutEffect(() => {
    const index = verifyMode ? 1 : 0;
    navigation.setOptions({
      headerRight: () => <QVStepper count={2} index={index} style={styles.stepper} />,
    });
  }, [navigation, verifyMode]);

  const sendCode = async (phone: string, way: DeliveryWay, initResendTime: (seconds: number) => void) => {
    const asked = await requestCode(challenge.current, { phone, way });
    if (!asked.sent) return showAllResponseMessage(asked.reason);
    // What else is known of them lies nowhere on the phone unsealed.
    const whose = phrInfo && { phr_id: phrInfo.phr_id, name: phrInfo.name };
    noteCode({ screen: 'QVChangeMobile', params: { phone, phrInfo: whose }, life: asked.seconds });
    initResendTime(asked.seconds);
    setVerifyMode(true);
  };

  const [checkMobileRegistered, isSending] = useAction(async () => {
    if (!field.current?.validate()) return;
    const phone = field.current.value();
    setMsisdn(phone);
    await sendCode(phone, 'sms', setResendTime);
  });

  const checkCode = async (code: string, onError: (text: string) => void) => {
    const showFromHere = fromHere();
    const relatives = phrInfo ? [] : calledOn(member?.phone);
    const refusal = phrInfo
      ? await changePhoneOfPerson(phrInfo, msisdn, code)
      : await changePhoneOfMember(member ?? {}, msisdn, code);
    if (refusal !== undefined) return onError(refusal);
    onComplete?.(msisdn.replace(' ', ''));
    showFromHere(() => renewNumberOf(relatives, msisdn));
    closeScreen({ navigation, route });
  };

  const onChangeNumber = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setVerifyMode(false);
  };

  return (
    <View style={styles.screen}>
      {phrInfo && <Whose patient={phrInfo} style={styles.whose} />}
      {verifyMode ? (
        <QVVerifyMobileFourDigits
          mobile={msisdn}
          resendTime={resendTime}
          onChangeNumber={onChangeNumber}
          onRequestPinCode={(way, initResendTime) => sendCode(msisdn, way, initResendTime)}
          onVerifyPinCode={checkCode}
        />
      ) : (
        <QVFormContainer
          loading={isSending}
          title={t('mobileFillTitle')}
          subTitle={phrInfo ? t('numberFromNowOn', personName(phrInfo)) : t('ownNumberNote')}
          fields={[
            <QVPhoneNumberField
              key="phone"
              ref={field}
              autoFocus
              autoDetect={false}
              twoBoxes
              value={msisdn}
              placeholder={phrInfo && t('mobileNumber')}
              // A relative without a number is likely to live in the same country.
              forceCountryCode={msisdn ? undefined : member?.phone}
            />,
            phrInfo && member?.phone && !isSamePhone(phrInfo.phone, member.phone) && (
              <TextButton
                key="account"
                label={withOwner(t('myNumber'), member.myPhr?.phr_id)}
                onPress={() => field.current?.set(member.phone ?? '')}
              />
            ),
          ]}
          actions={[
            <QVButton
              key="next"
              label={t('next')}
              onPress={checkMobileRegistered}
              containerStyle={styles.next}
            />,
          ]}
        />
      )}
      <QVRecaptcha ref={challenge} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  whose: { paddingTop: 16 },
  next: { marginTop: 24 },
  // The colours of the steps are made for a white ground, which the header is not.
  stepper: {
    marginEnd: 16,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: 'white',
  },
});
