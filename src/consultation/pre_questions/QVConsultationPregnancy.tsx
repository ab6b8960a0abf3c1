import { useState } from 'react';
import { TwoChoices } from '#/consultation/patient/TwoChoices';
import { setPregnancy } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { runningPregnancy } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { dayOf, today } from '#/core/utils/days';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import type { SubmitData } from './stepContract';

const LONGEST_PREGNANCY_DAYS = 329;

type Patient = Pick<PhrPerson, 'phr_id' | 'phrPregnancy'> & { having_pregnancy?: string | null };
type Props = { user: Patient } & (
  | { previewMode?: false; submitData: SubmitData<{ having_pregnancy: string }> }
  /** Asks for the date alone, and hands it over once it is recorded. */
  | { previewMode: true; submitData: SubmitData<string> }
);

function canRunSince(lastPeriod: string): boolean {
  const days = today().diff(dayOf(lastPeriod), 'day');
  return days >= 0 && days <= LONGEST_PREGNANCY_DAYS;
}

/** The last period before the pregnancy that the record knows of. A "no" by default would end it there. */
function runningSince(patient: Patient): string {
  const lastPeriod = runningPregnancy(patient)?.date_of_last_period_first_day ?? '';
  return patient.having_pregnancy === 'yes' && canRunSince(lastPeriod) ? lastPeriod : '';
}

/** Asks whether the patient is pregnant, and since when. The pregnancy itself is recorded here. */
export function QVConsultationPregnancy(props: Props) {
  const { user, previewMode } = props;
  const recorded = previewMode ? '' : runningSince(user);
  const [answer, setAnswer] = useState(previewMode || recorded ? 'yes' : 'no');
  const [date, setDate] = useState(recorded);
  const [isDateWrong, setIsDateWrong] = useState(false);
  const isPregnant = answer === 'yes';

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
    if (!props.previewMode)
      await props.submitData(
        { having_pregnancy: answer },
        isPregnant && date !== recorded ? record : undefined,
      );
    else if (await record()) await props.submitData(date);
  });

  return (
    <StepFrame
      title={!previewMode && t('preQsGenericTitle')}
      actions={
        <QVButton
          label={t(previewMode ? 'completeProfileBtn' : 'continue')}
          disabled={isPregnant && !date}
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
          chosen={answer}
          onChoose={setAnswer}
        />
      )}
      {isPregnant && (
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
      {isPregnant && isDateWrong && (
        <AnnouncedText accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('pregnancyDateError')}
        </AnnouncedText>
      )}
    </StepFrame>
  );
}
