import { useState } from 'react';
import { View } from 'react-native';
import { BottomButton } from '#/account/form/BottomButton';
import { isOldEnough, latestBirth } from '#/account/shared/leastAge';
import { PhoneButton } from '#/account/shared/PhoneButton';
import { finishSignIn } from '#/account/signIn/finishSignIn';
import { QVAuthHeaderContainer } from '#/account/signIn/QVAuthHeaderContainer';
import { useUnfinishedSignIn } from '#/account/signIn/useUnfinishedSignIn';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { removePregnancy } from '#/core/store/actions';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { countedSince, reckonedFrom } from '#/pregnancy/shared/pregnancyLines';
import { settleStart } from '#/pregnancy/shared/startDay';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { canRunSince } from '#/pregnancy/shared/weeks';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { ChoiceQuestion, DateQuestion } from './ProfileQuestion';
import { type NewAccount, type PregnancyAnswer, saveNewProfile } from './saveNewProfile';

type Gender = 'male' | 'female';

/** The last step of a registration: who the new member is. It signs them in. */
export function QVCompleteProfile({ navigation, route }: ScreenProps<NewAccount>) {
  const { userId, msisdn } = route.params;
  const isOpen = useUnfinishedSignIn();
  // No code has proven it: after a slip they would not get in again on another phone.
  const [isNumberNew] = useState(() => navigation.getState().routes.at(-2)?.name === 'QVMobilePassword');
  const [gender, setGender] = useState<Gender | ''>('');
  const counted = usePregnancy()?.date_of_last_period_first_day;
  const [isPregnant, setIsPregnant] = useState<PregnancyAnswer | ''>('');
  const birthDate = useCheckedDate(isOldEnough, 'min_allowed_16');
  const lastPeriod = useCheckedDate(canRunSince, 'pregnancyDateError');
  const answerPregnancy = async (answer: PregnancyAnswer) => {
    setIsPregnant(answer);
    let isHers: boolean | undefined;
    if (answer === 'no') {
      const isDenied = await denyPregnancy();
      isHers = isDenied === false;
      if (!isDenied) setIsPregnant(isHers ? 'yes' : '');
    }
    // What was counted before she signed up may be another woman's.
    if (answer === 'yes' && counted && !lastPeriod.date) {
      isHers = await askWhether({ title: t('isCountedHers'), body: countedSince(counted) });
      if (isHers === false) Constants.store?.dispatch(removePregnancy());
    }
    if (isHers && counted) lastPeriod.onPick(counted);
  };

  // Fathers follow their child here too.
  const asksPregnancy = isPregnancyApp() && gender === 'female';
  const asksPeriod = asksPregnancy && isPregnant === 'yes';
  // Not everybody knows the day. The calculator takes that of an ultrasound, too.
  const isComplete = birthDate.date !== '' && gender !== '' && (!asksPregnancy || isPregnant !== '');

  const [save, isSaving] = useAction(async () => {
    const start = asksPeriod && lastPeriod.date ? await settleStart(lastPeriod.date, counted) : '';
    if (start === undefined) return;
    trackEvent('Complete Profile Submitted', {
      Platform: device.os,
      'Date of Birth': birthDate.date,
      Gender: gender,
    });
    const refusal = await saveNewProfile(route.params, {
      gender,
      birthDate: birthDate.date,
      isPregnant: (asksPregnancy && isPregnant) || undefined,
      lastPeriod: start,
    });
    if (!isOpen()) return;
    if (refusal) showAllResponseMessage(refusal);
    else finishSignIn(navigation, { userId, msisdn });
  });

  return (
    <View style={styles.screen}>
      <QVAuthHeaderContainer
        titleText={t('completeProfile')}
        subTitleText={t('free_qa_complete_profile_description')}
        content={
          <>
            {isNumberNew && (
              <>
                <Text style={QVTextField.style.placeholder}>{t('signInNumber')}</Text>
                <PhoneButton phone={msisdn} onPress={navigation.goBack} style={styles.phone} />
              </>
            )}
            <DateQuestion
              {...birthDate}
              icon="ic_calendar_reskin"
              label={t('birthdayPlaceholder')}
              hint={t('click_to_edit_dob')}
              start={latestBirth()}
            />
            <ChoiceQuestion
              icon="ic_gender_picker"
              label={t('gender')}
              choices={['male', 'female']}
              chosen={gender}
              onChoose={setGender}
            />
            {asksPregnancy && (
              <ChoiceQuestion
                icon="ic_pregnant_question"
                label={t('areYouPregnant')}
                choices={['yes', 'maybe', 'no']}
                chosen={isPregnant}
                onChoose={answerPregnancy}
              />
            )}
            {asksPeriod && (
              <DateQuestion
                {...lastPeriod}
                icon="ic_pregnant_question_time"
                label={`${t('pre_question_last_period_date_question')} ${t('optional')}`}
                hint={t('click_to_edit_last_period')}
              />
            )}
            {asksPeriod && lastPeriod.date !== '' && (
              <Text style={styles.reckoned}>{reckonedFrom(lastPeriod.date)}</Text>
            )}
          </>
        }
      />
      <BottomButton
        loading={isSaving}
        testID="next"
        label={t('next')}
        disabled={!isComplete}
        onPress={save}
      />
    </View>
  );
}

/** A date that is only taken when it can be right; otherwise the one before it stays, with the reason. */
function useCheckedDate(isPossible: (date: string) => boolean, errorKey: TextKey) {
  const [date, setDate] = useState('');
  const [error, setError] = useState('');
  return {
    date,
    error,
    onPick(picked: string) {
      const isTaken = isPossible(picked);
      setError(isTaken ? '' : t(errorKey));
      if (isTaken) setDate(picked);
    },
    onClear: () => setDate(''),
  };
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  phone: { alignSelf: 'flex-start', marginBottom: 12 },
  // Below the field, which stands beside its icon.
  reckoned: { marginStart: 60, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
