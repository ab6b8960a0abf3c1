import { View } from 'react-native';

import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import type { PreQuestion } from '#/questionnaires/shared/preQuestions';
import { QuestionSteps } from '#/questionnaires/shared/QuestionSteps';
import type { Answered } from '#/questionnaires/shared/stepContract';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { createQuestion, recordedValue, withEntry } from '../enrolment/programmeQuestions';
import { useBlueBar } from '../parts/useBlueBar';
import { stored } from '../shared/storedAnswers';
import type { GroupedAnswer } from './groupAnswers';

type Params = {
  question: GroupedAnswer;
  phr_id?: PhrId;
  /** Tells the form that the stored list of its answers has changed. */
  dataUpdated?: () => void;
};

/** Asks one question of a filled form again. The form sends the answer, with all the others, when it is saved. */
export function QVAnsweredUpdate({ navigation, route }: ScreenProps<Params>) {
  const { question, phr_id, dataUpdated } = route.params;
  const step = stepOf(question);
  useBlueBar(navigation);

  const [answer] = useAction(async (answered: Answered) => {
    const answers = recordedValue(answered);
    if (String(answers) !== String(question.answer)) {
      const edits = (await stored.get('answerPreDefinedQuestionAnswersUpdate')) ?? [];
      const edit = { question_id: question.tw_patient_category_question_id, answers, updated: true };
      stored.set('answerPreDefinedQuestionAnswersUpdate', withEntry(edits, edit));
    }
    dataUpdated?.();
    closeScreen({ navigation, route });
  });

  return (
    <View style={styles.screen}>
      {step && (
        <QuestionSteps isCdm questions={[step]} index={0} phrId={phr_id} loading={false} onAnswer={answer} />
      )}
    </View>
  );
}

/** The question with its answer as it stands. A choice that is no longer offered can still be kept. */
function stepOf({ answer, twPatientCategoryQuestion }: GroupedAnswer): PreQuestion | undefined {
  const step = twPatientCategoryQuestion && createQuestion(twPatientCategoryQuestion);
  if (!step) return undefined;
  const answered = [answer].flat().filter(Boolean);
  const { predefinedAnswers: choices = [] } = step;
  const old = answered.filter((value) => !choices.some((choice) => choice.value === value));
  const isChosen = step.type === 'checkbox';
  const kept = isChosen ? old.map((value) => ({ answer: value, answer_en: value, value })) : [];
  return { ...step, answered, predefinedAnswers: [...choices, ...kept] };
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: '$backgroundBlue' } });
