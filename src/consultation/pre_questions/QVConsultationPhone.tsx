import { type ReactNode, useEffect, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { changePhoneOfPerson } from '#/account/shared/changePhone';
import { isGivenUp, takeUpNumber } from '#/account/shared/formerNumber';
import { isSamePhone } from '#/account/shared/phones';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { QVVerifyMobileFourDigits } from '#/account/shared/QVVerifyMobileFourDigits';
import { requestCode } from '#/account/shared/requestCode';
import { calledNumber } from '#/consultation/shared/calledNumber';
import type { Member } from '#/core/records/member';
import type { DeliveryWay } from '#/core/records/signIn';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { withOwner } from '#/phr/shared/shortName';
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
  phrInfo: { name: string; phone?: string | null };
  /** Gets the patient's number once it is confirmed and saved, or nothing for the member's own. */
  setSelectedPhone: (phone?: string) => Promise<void> | void;
};

const FIELD_LOOK = { twoBoxes: true, showArrowDown: true, autoDetect: false };

/** Settles whom the doctor calls about somebody of the family. Their own number is confirmed by a code. */
export function QVConsultationPhone({ loggedUser, phrId, phrInfo, setSelectedPhone }: Props) {
  const memberPhone = loggedUser?.phone ?? '';
  const patient = { phr_id: phrId, phone: phrInfo.phone };
  const ownPhone = isSamePhone(phrInfo.phone, memberPhone) ? '' : (phrInfo.phone ?? '');
  // Whoever holds this phone may be the member, the patient or another one: the doctor would call somewhere else.
  const [callsPatient, setCallsPatient] = useState(ownPhone && !isGivenUp(patient) ? true : undefined);
  /** The patient's, as it was typed last. */
  const [phone, setPhone] = useState(ownPhone);
  /** Where the code went that is awaited. */
  const [sentTo, setSentTo] = useState<string>();
  const [resendTime, setResendTime] = useState(0);
  /** Of the chosen box. */
  const field = useRef<QVPhoneNumberFieldHandle>(null);
  const challenge = useRef<QVRecaptchaHandle>(null);

  useEffect(() => {
    if (callsPatient && !ownPhone) field.current?.focus();
  }, [callsPatient, ownPhone]);

  const onRequestPinCode = async (
    way: DeliveryWay,
    startCountdown: (seconds: number) => void,
    to: string,
  ) => {
    const asked = await requestCode(challenge.current, { phone: to, way });
    if (!asked.sent) return showAllResponseMessage(asked.reason);
    startCountdown(asked.answer.remainingTime ? asked.seconds : 0);
    setSentTo(to);
  };

  const [submit, isSending] = useAction(async () => {
    const chosen = field.current?.value() ?? '';
    if (isSamePhone(chosen, calledNumber({ phr_id: phrId, phr: phrInfo }, loggedUser).phone)) {
      takeUpNumber(patient);
      return setSelectedPhone();
    }
    if (field.current?.validate()) await onRequestPinCode('sms', setResendTime, chosen);
  });

  const onVerifyPinCode = async (code: string, onError: (text: string) => void) => {
    const refusal = await changePhoneOfPerson({ phr_id: phrId }, sentTo ?? '', code);
    if (refusal !== undefined) return onError(refusal);
    await setSelectedPhone(sentTo);
    setSentTo(undefined);
  };

  const onChangeNumber = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setSentTo(undefined);
  };

  return (
    <>
      {sentTo ? (
        <QVVerifyMobileFourDigits
          consFlow
          patient={callsPatient ? phrInfo.name : undefined}
          mobile={sentTo}
          resendTime={resendTime}
          onChangeNumber={onChangeNumber}
          onRequestPinCode={(way, startCountdown) => onRequestPinCode(way, startCountdown, sentTo)}
          onVerifyPinCode={onVerifyPinCode}
        />
      ) : (
        <StepFrame
          title={t('preQsSelectPhoneTitle')}
          actions={
            <QVButton
              label={t('continue')}
              disabled={callsPatient === undefined}
              loading={isSending}
              onPress={submit}
            />
          }
        >
          <Text style={styles.hint}>{t('doctorCallsAbout', phrInfo.name)}</Text>
          <NumberBox
            // On a shared phone "mine" would be whoever reads it.
            label={withOwner(t('myNumber'), loggedUser?.myPhr?.phr_id)}
            isChosen={callsPatient === false}
            onChoose={() => setCallsPatient(false)}
          >
            <QVPhoneNumberField
              {...FIELD_LOOK}
              ref={callsPatient ? undefined : field}
              disabled
              value={memberPhone}
              style={styles.untouchable}
            />
            {callsPatient === false && ownPhone ? (
              <Text style={styles.note}>{t('numberGoesToRecord', phrInfo.name)}</Text>
            ) : null}
          </NumberBox>
          <NumberBox
            label={t('XPhoneNumber', phrInfo.name)}
            isChosen={callsPatient === true}
            onChoose={() => setCallsPatient(true)}
          >
            <QVPhoneNumberField
              {...FIELD_LOOK}
              ref={callsPatient ? field : undefined}
              disabled={!callsPatient}
              value={phone}
              onChange={setPhone}
              placeholder={t('mobileNumber')}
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

const styles = createStyles({
  hint: { marginBottom: 16, color: '$gray2', fontSize: '$14n', lineHeight: 24, textAlign: 'center' },
  note: { marginTop: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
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
