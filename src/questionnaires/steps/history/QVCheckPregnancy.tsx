/*
 * Asks about a pregnancy, and for a date once the answer is yes. The chosen option steers the
 * whole step: whether the date field shows, when the button works, and which of two requests saves
 * the answer. The questionnaire goes on only after that request has succeeded.
 */
import { useState } from 'react';

import { answerPreQuestions } from '#/core/endpoints';
import { t } from '#/core/text/translate';
import { changePerson } from '#/phr/shared/changePerson';
import type { PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Options } from '../Options';
import { StepButton } from '../StepButton';

/** Saves before it answers: a no in the patient's record, a yes with its date in the consultation. */
export function QVCheckPregnancy(props: StepProps<'pregnancy'>) {
  const { item, phrId, consultationId, isCdm, loading, onAddAnswer } = props;
  const [choice, setChoice] = useState<PredefinedAnswer>();
  const [date, setDate] = useState('');
  // Compared by the English text, because the label on the screen may be in another language.
  const isYes = choice?.answer_en === 'Yes';
  // Without a choice neither side holds, and the button stays disabled. A date entered before a
  // change to no is kept in the state, but neither asked for nor sent.
  const isComplete = isYes ? date !== '' : choice?.answer_en === 'No';

  const [save, isSaving] = useAction(async () => {
    const { predefined_question_id } = item;
    const response = isYes
      ? await answerPreQuestions({ answer: date, consultation_id: consultationId, predefined_question_id })
      : await changePerson(phrId, { pregnant: 0 });
    // What was entered is already saved, so the step hands on no value. With any other code the
    // message appears and the step stays, with its choice and date, for another try.
    if (response.code === 200) onAddAnswer(undefined);
    else showAllResponseMessage(response);
  });

  return (
    <StepFrame
      title={t(item.question ?? 'pre_question_check_pregnancy_question')}
      actions={
        <StepButton isCdm={isCdm} loading={loading || isSaving} disabled={!isComplete} onPress={save} />
      }
    >
      <Options item={item} isCdm={isCdm} chosen={choice ? [choice] : []} onPress={setChoice} />
      {isYes && (
        <QVTextField
          type="date"
          mandatory
          isCdm={isCdm}
          upperPlaceHolder={t('pre_question_last_period_date_question')}
          placeholder={t('pre_question_place_holder_period_date_question')}
          defaultValue={date}
          maxDate={new Date()}
          onChangeText={setDate}
          style={{ marginTop: 12 }}
        />
      )}
    </StepFrame>
  );
}
