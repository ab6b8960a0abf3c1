/*
 * Lets the member choose between their own number and the patient's. The own number needs no code
 * and ends the step at once. The patient's number is validated, gets a code, and is saved to the
 * patient's record when that code is accepted; only then does `setSelectedPhone` receive it.
 * `isCodeSent` switches between the choice and the code view, while `phone` keeps the entered
 * number for resending, verifying and returning to the field.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { changePhoneOfPerson } from '#/account/shared/changePhone';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { QVVerifyMobileFourDigits } from '#/account/shared/QVVerifyMobileFourDigits';
import { requestCode } from '#/account/shared/requestCode';
import type { Member } from '#/core/records/member';
import type { DeliveryWay } from '#/core/records/signIn';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';

type Props = {
  loggedUser: Member | null;
  phrId: number | undefined;
  phrInfo: { name: string };
  /** Gets the patient's number once it is confirmed and saved, or nothing for the member's own. */
  setSelectedPhone: (phone?: string) => Promise<void> | void;
};

/**
 * Both number fields spread this, so the two boxes look alike.
 */
const FIELD_LOOK = { twoBoxes: true, showArrowDown: true, autoDetect: false };

/** Settles whom the doctor calls about somebody of the family. Their own number is confirmed by a code. */
export function QVConsultationPhone({ loggedUser, phrId, phrInfo, setSelectedPhone }: Props) {
  const memberPhone = loggedUser?.phone ?? '';
  const [callsPatient, setCallsPatient] = useState(false);
  const [isCodeSent, setIsCodeSent] = useState(false);
  const [phone, setPhone] = useState('');
  // Seconds handed to the code view for its countdown. The first request sets them here; a resend
  // from that view passes its own `startCountdown` instead.
  const [resendTime, setResendTime] = useState(0);
  const field = useRef<QVPhoneNumberFieldHandle>(null);
  // The challenge is rendered beside both views, not inside one of them, because the first request
  // and a resend both need its handle.
  const challenge = useRef<QVRecaptchaHandle>(null);

  useEffect(() => {
    // Focusing waits for an effect because the field is disabled until the choice has been
    // rendered; focusing straight from the tap would reach a disabled field.
    if (callsPatient) field.current?.focus();
  }, [callsPatient]);

  // Serves both the first request and a resend. `to` is a parameter because the first caller has
  // only just called `setPhone`, and `phone` in this closure still holds the older value.
  const onRequestPinCode = async (
    way: DeliveryWay,
    startCountdown: (seconds: number) => void,
    to: string,
  ) => {
    const asked = await requestCode(challenge.current, { phone: to, way });
    if (!asked.sent) return showAllResponseMessage(asked.reason);
    // Without a remaining time in the answer the countdown gets 0, whatever `seconds` says.
    startCountdown(asked.answer.remainingTime ? asked.seconds : 0);
    setIsCodeSent(true);
  };

  const [submit, isSending] = useAction(async () => {
    // The member's own number is passed on as nothing at all, with no validation and no code.
    if (!callsPatient) return setSelectedPhone();
    if (!field.current?.validate()) return;
    const entered = field.current.value();
    // Stored before the request, so the number is kept for the code view and for the field if the
    // member comes back to it.
    setPhone(entered);
    await onRequestPinCode('sms', setResendTime, entered);
  });

  const onVerifyPinCode = async (code: string, onError: (text: string) => void) => {
    // Here `undefined` means success and anything else is the text of the refusal, which the code
    // view shows. An empty text would still count as a refusal, hence the comparison.
    const refusal = await changePhoneOfPerson({ phr_id: phrId }, phone, code);
    if (refusal !== undefined) return onError(refusal);
    // Awaited before the code view is left, so the number choice does not flash up while the
    // caller is still working.
    await setSelectedPhone(phone);
    setIsCodeSent(false);
  };

  // `phone` and `callsPatient` are left alone, so the patient's box is still chosen and shows the
  // number entered before.
  const onChangeNumber = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsCodeSent(false);
  };

  return (
    <>
      {isCodeSent ? (
        <QVVerifyMobileFourDigits
          consFlow
          mobile={phone}
          resendTime={resendTime}
          onChangeNumber={onChangeNumber}
          onRequestPinCode={(way, startCountdown) => onRequestPinCode(way, startCountdown, phone)}
          onVerifyPinCode={onVerifyPinCode}
        />
      ) : (
        <StepFrame
          title={t('preQsSelectPhoneTitle')}
          actions={<QVButton label={t('continue')} loading={isSending} onPress={submit} />}
        >
          <NumberBox label={t('myNumber')} isChosen={!callsPatient} onChoose={() => setCallsPatient(false)}>
            <QVPhoneNumberField {...FIELD_LOOK} disabled value={memberPhone} style={styles.untouchable} />
          </NumberBox>
          <NumberBox
            label={t('XPhoneNumber', phrInfo.name)}
            isChosen={callsPatient}
            onChoose={() => setCallsPatient(true)}
          >
            <QVPhoneNumberField
              {...FIELD_LOOK}
              ref={field}
              disabled={!callsPatient}
              value={phone}
              // A number that was entered before keeps its own country.
              forceCountryCode={!phone && memberPhone.length > 1 ? memberPhone : undefined}
              style={!callsPatient && styles.untouchable}
            />
          </NumberBox>
        </StepFrame>
      )}
      <QVRecaptcha ref={challenge} />
    </>
  );
}

type BoxProps = { label: string; isChosen: boolean; onChoose: () => void; children: ReactNode };

/** A tap anywhere chooses it. A screen reader finds the choice and the field one after the other. */
function NumberBox({ label, isChosen, onChoose, children }: BoxProps) {
  // The outer Pressable only widens the touch area, so it is kept out of the accessibility tree
  // and the tab order; the inner one carries the radio role and its state.
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={onChoose}
      style={[styles.box, isChosen && styles.chosen]}
    >
      <Pressable
        accessibilityRole="radio"
        accessibilityLabel={label}
        aria-checked={isChosen}
        onPress={onChoose}
        style={styles.choice}
      >
        {isChosen ? (
          <QVImage
            source={pregnancyValue('ic_newCheckPreg', 'ic_radio_checked')}
            tintColor={themeValue('$primaryColor')}
            style={styles.mark}
          />
        ) : (
          <View style={styles.ring} />
        )}
        <Text style={styles.label}>{label}</Text>
      </Pressable>
      {children}
    </Pressable>
  );
}

/**
 * The empty ring measures 20 plus a margin of 2 on either side, which equals the 24 of the mark,
 * so the label does not move when the choice changes. `untouchable` lets a tap on a disabled field
 * fall through to the box around it, which then becomes chosen.
 */
const styles = createStyles({
  box: {
    marginBottom: 12,
    paddingHorizontal: 14,
    paddingBottom: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  chosen: { borderColor: '$primaryColor' },
  choice: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 10 },
  mark: { width: 24, height: 24 },
  ring: { width: 20, height: 20, margin: 2, borderWidth: 1.5, borderColor: '$gray5', borderRadius: 10 },
  label: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  untouchable: { pointerEvents: 'none' },
});
