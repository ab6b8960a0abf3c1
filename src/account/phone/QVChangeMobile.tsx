/*
 * Leads through two steps on one screen, switched by `verifyMode`. The first validates a number
 * and asks for a code; the second checks that code and saves the number, either for the person in
 * `phrInfo` or for the member. `msisdn` ties the steps together: it is the number the code was
 * requested for, and the one saved with it. Once the change is accepted, `onComplete` gets the
 * number and the screen closes.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { changePhoneOfMember, changePhoneOfPerson } from '#/account/shared/changePhone';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { QVStepper } from '#/account/shared/QVStepper';
import { QVVerifyMobileFourDigits } from '#/account/shared/QVVerifyMobileFourDigits';
import { requestCode } from '#/account/shared/requestCode';
import type { PhrPerson } from '#/core/records/health';
import type { DeliveryWay } from '#/core/records/signIn';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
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
    }
  | undefined;

/** Changes a phone number: first the number, then the code that was sent to it. */
export function QVChangeMobile({ navigation, route }: ScreenProps<Params>) {
  const { phrInfo, onComplete } = route.params ?? {};
  const member = useAppSelector((state) => state.loggedUser);
  const [verifyMode, setVerifyMode] = useState(false);
  // `||` also passes over an empty text: the person's number comes first, then the member's, then
  // an empty field.
  const [msisdn, setMsisdn] = useState(phrInfo?.phone || member?.phone || '');
  // Holds the waiting time of the first code only. A code requested again from the second step
  // reports its seconds to the setter which that step passes along.
  const [resendTime, setResendTime] = useState(0);

  const field = useRef<QVPhoneNumberFieldHandle>(null);
  const challenge = useRef<QVRecaptchaHandle>(null);

  // The header lies outside this component's own tree, so its step dots are set through the
  // navigation options, again on each change of step. A layout effect does this before the new
  // step is painted.
  useLayoutEffect(() => {
    const index = verifyMode ? 1 : 0;
    navigation.setOptions({
      headerRight: () => <QVStepper count={2} index={index} style={styles.stepper} />,
    });
  }, [navigation, verifyMode]);

  // Serves the first request as well as the repeated ones, which is why the setter for the waiting
  // time is a parameter. A refusal shows its reason and leaves the current step as it is; on a
  // repeat `setVerifyMode(true)` changes nothing.
  const sendCode = async (phone: string, way: DeliveryWay, initResendTime: (seconds: number) => void) => {
    const asked = await requestCode(challenge.current, { phone, way });
    if (!asked.sent) return showAllResponseMessage(asked.reason);
    initResendTime(asked.seconds);
    setVerifyMode(true);
  };

  // The number is kept before the request goes out, because `checkCode` and repeated requests read
  // `msisdn` and no longer the field, which is gone in the second step.
  const [checkMobileRegistered, isSending] = useAction(async () => {
    if (!field.current?.validate()) return;
    const phone = field.current.value();
    setMsisdn(phone);
    await sendCode(phone, 'sms', setResendTime);
  });

  // An `undefined` refusal means the number was saved. Any text, even an empty one, counts as a
  // refusal: it goes to the code form and the screen stays open.
  const checkCode = async (code: string, onError: (text: string) => void) => {
    const refusal = phrInfo
      ? await changePhoneOfPerson(phrInfo, msisdn, code)
      : await changePhoneOfMember(member ?? {}, msisdn, code);
    if (refusal !== undefined) return onError(refusal);
    // Only the first blank is removed, the one after the dialling code: "962 790000001" is handed
    // on as "962790000001".
    onComplete?.(msisdn.replace(' ', ''));
    closeScreen({ navigation, route });
  };

  // The animation applies to the next layout change, so it has to be set up before the state
  // changes. `msisdn` is kept, and the field comes back with the number in it.
  const onChangeNumber = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setVerifyMode(false);
  };

  // `QVRecaptcha` stands outside the two branches so that it stays mounted and its ref also works
  // when the second step asks for another code.
  return (
    <View style={styles.screen}>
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
          subTitle={t('mobileFillNote')}
          fields={[
            <QVPhoneNumberField
              key="phone"
              ref={field}
              autoFocus
              autoDetect={false}
              twoBoxes
              value={msisdn}
            />,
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
