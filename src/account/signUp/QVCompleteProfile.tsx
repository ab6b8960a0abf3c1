/*
 * Asks a newly registered member for a birth date and a gender or, in the pregnancy edition,
 * whether she is pregnant and since when. The answers live in local state, and the button stays
 * disabled until those that this edition needs are there. Saving sends them with the account from
 * the route, and finishSignIn follows when nothing was refused and the screen is still open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { BottomButton } from '#/account/form/BottomButton';
import { isOldEnough } from '#/account/shared/leastAge';
import { finishSignIn } from '#/account/signIn/finishSignIn';
import { QVAuthHeaderContainer } from '#/account/signIn/QVAuthHeaderContainer';
import { useUnfinishedSignIn } from '#/account/signIn/useUnfinishedSignIn';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { canRunSince } from '#/pregnancy/shared/weeks';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ChoiceQuestion, DateQuestion } from './ProfileQuestion';
import { type NewAccount, saveNewProfile } from './saveNewProfile';

/**
 * These strings are also the text keys of the buttons, as ChoiceQuestion translates the choice
 * itself.
 */
type Gender = 'male' | 'female';
type Answer = 'yes' | 'no';

/** The last step of a registration: who the new member is. It signs them in. */
export function QVCompleteProfile({ navigation, route }: ScreenProps<NewAccount>) {
  const { userId, msisdn } = route.params;
  const isOpen = useUnfinishedSignIn();
  // The pregnancy edition never shows the gender question, so the answer has to be there from the
  // start or the form could not be completed.
  const [gender, setGender] = useState<Gender | ''>(pregnancyValue('female', ''));
  const [isPregnant, setIsPregnant] = useState<Answer | ''>('');
  // Each date has its own rule and its own error, so refusing one leaves the other alone.
  const birthDate = useCheckedDate(isOldEnough, 'min_allowed_16');
  const lastPeriod = useCheckedDate(canRunSince, 'pregnancyDateError');

  const asksPeriod = isPregnant === 'yes';
  // "No" is enough by itself. "Yes" with an empty date is still unanswered, and "yes" with a date
  // is complete.
  const isPregnancyAnswered = isPregnant === 'no' || (asksPeriod && lastPeriod.date !== '');
  // Outside the pregnancy edition the last part is true at once, and what remains is birth date
  // and gender.
  const isComplete = birthDate.date !== '' && gender !== '' && (!isPregnancyApp() || isPregnancyAnswered);

  const [save, isSaving] = useAction(async () => {
    // Sent before the answer is known, so refused attempts are counted as well.
    trackEvent('Complete Profile Submitted', {
      Platform: device.os,
      'Date of Birth': birthDate.date,
      Gender: gender,
    });
    // An unanswered question is an empty string in the state and is passed on as undefined. A
    // result means a refusal; none means that the profile was saved.
    const refusal = await saveNewProfile(route.params, {
      gender,
      birthDate: birthDate.date,
      isPregnant: isPregnant || undefined,
      lastPeriod: lastPeriod.date,
    });
    // Comes before both outcomes: after the screen was left, a late answer neither shows a message
    // nor signs anybody in.
    if (!isOpen()) return;
    if (refusal) showAllResponseMessage(refusal);
    else finishSignIn(navigation, { userId, msisdn });
  });

  return (
    <View style={styles.screen}>
      <QVAuthHeaderContainer
        titleText={t('completeProfile')}
        subTitleText={t('completeProfileSubTitle')}
        content={
          <>
            <DateQuestion
              {...birthDate}
              icon="ic_calendar_reskin"
              label={t('birthdayPlaceholder')}
              hint={t('click_to_edit_dob')}
            />
            {isPregnancyApp() ? (
              <ChoiceQuestion
                icon="ic_pregnant_question"
                label={t('preQsAreYouPregnant')}
                choices={['yes', 'no']}
                chosen={isPregnant}
                onChoose={setIsPregnant}
              />
            ) : (
              <ChoiceQuestion
                icon="ic_gender_picker"
                label={t('gender')}
                choices={['male', 'female']}
                chosen={gender}
                onChoose={setGender}
              />
            )}
            {asksPeriod && (
              <DateQuestion
                {...lastPeriod}
                icon="ic_pregnant_question_time"
                label={t('pre_question_last_period_date_question')}
                hint={t('click_to_edit_last_period')}
              />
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
  // The names match the props of DateQuestion, which is why the form can spread the whole object
  // into it.
  return {
    date,
    error,
    // With "2001-03-09" held, picking a date that the rule refuses shows the error and leaves
    // "2001-03-09" in the row. A date that passes replaces it and removes the error.
    onPick(picked: string) {
      const isTaken = isPossible(picked);
      setError(isTaken ? '' : t(errorKey));
      if (isTaken) setDate(picked);
    },
    onClear: () => setDate(''),
  };
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
