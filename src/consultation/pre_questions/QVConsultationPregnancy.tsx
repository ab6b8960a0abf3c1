import { useState } from 'react';
import { TwoChoices } from '#/consultation/patient/TwoChoices';
import { setPregnancy } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';
import { canRunSince } from '#/pregnancy/shared/weeks';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import type { SubmitData } from './stepContract';

type Props = { user: PhrPerson } & (
  | { previewMode?: false; submitData: SubmitData<{ having_pregnancy: string }> }
  /** Asks for the date alone, and hands it over once it is recorded. */
  | { previewMode: true; submitData: SubmitData<string> }
);

/** Asks whether the patient is pregnant, and since when. The pregnancy itself is recorded here. */
export function QVConsultationPregnancy(props: Props) {
  const { user, previewMode } = props;
  const pregnancy = !previewMode && isPregnant(user) ? pregnancyOf(user) : undefined;
  // Nothing is chosen beforehand: a press that nobody had thought about would deny a pregnancy.
  const [isYes, setIsYes] = useState(previewMode);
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
      const isRecorded = !pregnancy?.pregnancyType && date === pregnancy?.date_of_last_period_first_day;
      await props.submitData({ having_pregnancy: 'yes' }, isRecorded ? undefined : record);
    } else {
      await props.submitData({ having_pregnancy: 'no' });
    }
  });

  return (
    <StepFrame
      title={!previewMode && t('preQsGenericTitle')}
      actions={
        <QVButton
          label={t(previewMode ? 'completeProfileBtn' : 'continue')}
          disabled={isYes === undefined || (isYes && !date)}
          loading={isSaving}
          onPress={submit}
        />
      }
    >
      {!previewMode && (
        <TwoChoices
          question={t('preQsAreYouPregnant')}
          options={[
            { value: 'yes', label: t('yes') },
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
          mandatory
          placeholder={t('preQsLastPeriodDate')}
          defaultValue={date}
          maxDate={new Date()}
          onChangeText={chooseDate}
        />
      )}
      {isYes && isDateWrong && (
        <AnnouncedText accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('pregnancyDateError')}
        </AnnouncedText>
      )}
    </StepFrame>
  );
}
