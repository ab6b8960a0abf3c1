/*
 * Shows the question it was opened with and, after each answer, the next unanswered question which
 * that answer brings, until none is left and the screen closes. Answers go as edits into the
 * programmeAnswers draft of the person, the same draft that the form's screen reads. The list in
 * asked grows by one with each step, and its last question is the one on show.
 */
import { useState } from 'react';
import { View } from 'react-native';

import type { PhrId } from '#/core/records/health';
import type { EntryAnswer } from '#/core/records/programmes';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import type { PreQuestion } from '#/questionnaires/shared/preQuestions';
import { QuestionSteps } from '#/questionnaires/shared/QuestionSteps';
import type { Answered } from '#/questionnaires/shared/stepContract';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useDraft } from '#/ui/hooks/useDraft';
import { createQuestion, recordedValue, withEntry } from '../enrolment/programmeQuestions';
import { useBlueBar } from '../parts/useBlueBar';
import { answerIn, nextBrought } from './answers';
import type { GroupedAnswer } from './groupAnswers';

type Params = {
  question: GroupedAnswer;
  /** All of the form's questions, for what an answer brings. */
  form?: GroupedAnswer[];
  phr_id?: PhrId;
};

/**
 * Asks one question of a filled form again, and then what the new answer brings. The form sends the answers, with all
 * the others, when it is saved.
 */
export function QVAnsweredUpdate({ navigation, route }: ScreenProps<Params>) {
  const { question, form = [question], phr_id } = route.params;
  const { draft, change } = useDraft('programmeAnswers', phr_id, { edits: [] as EntryAnswer[] });
  const [asked, setAsked] = useState([question]);
  useBlueBar(navigation);
  usePersonTitle(navigation, t('Follow_up_on_healthcare_programs'), phr_id);

  const answer = (answered: Answered) => {
    const current = asked.at(-1) ?? question;
    const answers = recordedValue(answered);
    // Compared as text, so that ['a'] equals 'a'. Confirming the old answer then adds no edit, and
    // the question is not marked as updated when the form is saved.
    const isSame = String(answers) === String(answerIn(draft.edits, current));
    const edit = { question_id: current.tw_patient_category_question_id, answers };
    const edits = isSame ? draft.edits : withEntry(draft.edits, edit);
    change({ edits });
    // Takes the new edits and not draft.edits, which in this render still holds the answers from
    // before the change.
    const next = nextBrought(form, edits, asked);
    if (next) setAsked([...asked, next]);
    else closeScreen({ navigation, route });
  };

  // Questions answered on the way stay as earlier steps, and the index below points at the last
  // one.
  const steps = asked.flatMap((one) => stepOf(one, answerIn(draft.edits, one)) ?? []);
  return (
    <View style={styles.screen}>
      <QuestionSteps
        isCdm
        questions={steps}
        index={steps.length - 1}
        phrId={phr_id}
        loading={false}
        onAnswer={answer}
      />
    </View>
  );
}

/** The question with its answer as it stands. A choice that is no longer offered can still be kept. */
function stepOf(
  { twPatientCategoryQuestion }: GroupedAnswer,
  answer: GroupedAnswer['answer'],
): PreQuestion | undefined {
  const step = twPatientCategoryQuestion && createQuestion(twPatientCategoryQuestion);
  if (!step) return undefined;
  // A single value and a list are treated alike, and the empty string of an unanswered question
  // drops out.
  const answered = [answer].flat().filter(Boolean);
  const { predefinedAnswers: choices = [] } = step;
  // With the choices a and b and the answer ['a', 'c'], old is ['c']. A checkbox question then
  // gets c as a further choice, labelled with its bare value; other types get no extra choice.
  const old = answered.filter((value) => !choices.some((choice) => choice.value === value));
  const isChosen = step.type === 'checkbox';
  const kept = isChosen ? old.map((value) => ({ answer: value, answer_en: value, value })) : [];
  return { ...step, answered, predefinedAnswers: [...choices, ...kept] };
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: '$backgroundBlue' } });
