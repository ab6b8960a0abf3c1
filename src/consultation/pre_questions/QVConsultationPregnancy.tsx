import { useState } from 'react';
import { TwoChoices } from '#/consultation/patient/TwoChoices';
import { setPregnancy } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayOf } from '#/core/utils/days';
import { askHowItEnded, denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';
import { canRunSince, FULL_TERM_DAYS } from '#/pregnancy/shared/weeks';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import type { SubmitData } from './stepContract';

type Props = { user: PhrPerson } & (
  | { previewMode?: false; submitData: SubmitData<{ having_pregnancy: string }> }
  /** Asks for the date alone, and hands it over once it is recorded. */
  | { previewMode: true; submitData: SubmitData<string> }
);

/**
 * Asks whether the patient is pregnant, and since when. The pregnancy itself is recorded here. Of what the record says,
 * only a pregnancy that runs today is still an answer: a "no" was said of another month.
 */
export function QVConsultationPregnancy(props: Props) {
  const { user, previewMode } = props;
  const pregnancy = !previewMode && isPregnant(user) ? pregnancyOf(user) : undefined;
  const [isYes, setIsYes] = useState(previewMode || pregnancy ? true : undefined);
  const [date, setDate] = useState(pregnancy?.date_of_last_period_first_day ?? '');
  const [isDateWrong, setIsDateWrong] = useState(false);

  const chooseDate = (chosen: string, field: QVTextFieldHandle) => {
    const isPossible = canRunSince(chosen);
    setIsDateWrong(!isPossible);
    setDate(isPossible ? chosen : '');
    if (!isPossible) field.clear();
  };

  const record = async (): Promise<boolean> => {
    const response = await setPregnancy({ date_of_last_period_first_day: date, phr_id: user.phr_id });
    if (response.code !== 200) showAllResponseMessage(response);
    return response.code === 200;
  };

  const [submit, isSaving] = useAction(async () => {
    if (props.previewMode) {
      if (await record()) await props.submitData(date);
    } else if (isYes) {
      // The "yes" would be taken for that of an older one, which must be over.
      if (!date && !pregnancy) await denyPregnancy(user);
      const isRecorded = !pregnancy?.pregnancyType && date === pregnancy?.date_of_last_period_first_day;
      await props.submitData({ having_pregnancy: 'yes' }, date && !isRecorded ? record : undefined);
    } else {
      const ending = await askHowItEnded(user);
      if (ending === undefined) return setIsYes(true);
      await props.submitData({ having_pregnancy: 'no' }, () => denyPregnancy(user, ending));
    }
  });

  return (
    <StepFrame
      title={!previewMode && t('preQsGenericTitle')}
      actions={
        <QVButton
          label={t(previewMode ? 'completeProfileBtn' : 'continue')}
          disabled={isYes === undefined || (previewMode && !date)}
          loading={isSaving}
          onPress={submit}
        />
      }
    >
      {!previewMode && (
        <TwoChoices
          question={t('preQsAreYouPregnant')}
          options={[
            { value: 'yes', label: t('yesOrMaybe') },
            { value: 'no', label: t('no') },
          ]}
          chosen={isYes === undefined ? undefined : isYes ? 'yes' : 'no'}
          onChoose={(answer) => setIsYes(answer === 'yes')}
        />
      )}
      {isYes && (
        <QVTextField
          type="date"
          testID="preQsLastPeriodDate"
          mandatory={previewMode}
          placeholder={
            previewMode ? t('preQsLastPeriodDate') : `${t('preQsLastPeriodDate')} ${t('optional')}`
          }
          defaultValue={date}
          maxDate={new Date()}
          onChangeText={chooseDate}
        />
      )}
      {isYes && date !== '' && (
        <Text style={styles.due}>
          {t('dueByThisDay', dayText(dayOf(date).add(FULL_TERM_DAYS, 'day').format('YYYY-MM-DD')))}
        </Text>
      )}
      {isYes && isDateWrong && (
        <AnnouncedText accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('pregnancyDateError')}
        </AnnouncedText>
      )}
    </StepFrame>
  );
}

const styles = createStyles({ due: { color: '$gray2', fontSize: '$12n', lineHeight: 24 } });
