import { useState } from 'react';
import { Keyboard } from 'react-native';

import { addHealthPlanAnswer } from '#/core/endpoints';
import type { FreeRecord } from '#/core/records/values';
import type { ScreenProps } from '#/core/routes';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { PreQuestion } from '../shared/preQuestions';
import { QuestionSteps } from '../shared/QuestionSteps';
import type { Answered } from '../shared/stepContract';
import { useStepHeader } from './useStepHeader';

type Params = {
  questions: PreQuestion[];
  plan: FreeRecord;
  /** After the last answer. The screen stays, and shows itself busy until this has settled. */
  callback: (plan: FreeRecord) => Promise<void> | void;
};

/** Walks through the questions of a health plan, and posts each answer as it is given. */
export function QVHealthPlanQuestions({ navigation, route }: ScreenProps<Params>) {
  const { questions, plan, callback } = route.params;
  const [index, setIndex] = useState(0);

  const [answer, isSaving] = useAction(async (answered: Answered, question: PreQuestion) => {
    const response = await addHealthPlanAnswer({
      qvo_health_plan_question_id: question.predefined_question_id,
      qvo_health_plan_question_answer_ids: choicesOf(answered).map((choice) => choice.predefined_answer_id),
    });
    if (response.code !== 200) showAllResponseMessage(response);
    else if (index + 1 < questions.length) setIndex(index + 1);
    else if (navigation.isFocused()) return callback(plan);
  });

  const onBack = () => {
    Keyboard.dismiss();
    if (index === 0) navigation.goBack();
    else if (!isSaving) setIndex(index - 1);
  };
  useStepHeader(navigation, { count: questions.length, index, background: 'white', onBack });

  return (
    <>
      <DarkStatusBar />
      <QuestionSteps
        questions={questions}
        index={index}
        typeField="predefined_question_type"
        loading={isSaving}
        onAnswer={answer}
      />
    </>
  );
}

function choicesOf({ type, answer }: Answered) {
  if (type === 'radio') return answer ? [answer] : [];
  return type === 'checkbox' ? answer : [];
}
