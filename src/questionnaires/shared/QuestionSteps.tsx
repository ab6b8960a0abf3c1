import type { ComponentType } from 'react';
import { Keyboard, View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { useChangeUnderFinger } from '#/ui/buttons/underFinger';
import { IsShownStep } from '#/ui/frame/StepFrame';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVLoader } from '#/ui/status/QVLoader';
import { componentsMap, isStepType, loadingDisplays } from './componentsMap';
import type { PreQuestion } from './preQuestions';
import type { Answered, StepProps, StepSetting, StepType } from './stepContract';

type Props = StepSetting & {
  questions: readonly PreQuestion[];
  index: number;
  /** The field of a question that names its step. */
  typeField?: 'type' | 'predefined_question_type';
  /** The host is at work on the current question's answer. */
  loading: boolean;
  onAnswer: (answered: Answered, question: PreQuestion) => void;
};

/** Shows the current question. The steps of the others stay, unseen, so that going back finds what was entered. */
export function QuestionSteps({
  questions,
  index,
  typeField = 'type',
  loading,
  onAnswer,
  ...setting
}: Props) {
  useChangeUnderFinger(index);
  const currentType = questions[index]?.[typeField];
  const display = isStepType(currentType) ? loadingDisplays[currentType] : undefined;

  // A step that saves by itself answers late, when the user may have gone back.
  const host = useLatest({ index, loading, onAnswer });
  const take = (answered: Answered, question: PreQuestion, place: number) => {
    if (place !== host.current.index || host.current.loading) return;
    Keyboard.dismiss();
    host.current.onAnswer(answered, question);
  };

  return (
    <View style={styles.area}>
      {questions.map((item, place) => {
        const type = item[typeField];
        if (!isStepType(type)) return null;
        const Step = componentsMap[type] as ComponentType<StepProps<StepType>>;
        const isCurrent = place === index;
        return (
          <View key={item.question_id ?? `place ${place}`} style={[styles.page, !isCurrent && styles.hidden]}>
            <IsShownStep value={isCurrent}>
              <Step
                {...setting}
                item={item}
                loading={isCurrent && loading && display === 'step'}
                onAddAnswer={(answer) => take({ type, answer } as Answered, item, place)}
              />
            </IsShownStep>
          </View>
        );
      })}
      <QVLoader visible={loading && !display} />
    </View>
  );
}

const styles = createStyles({
  area: { flex: 1 },
  page: { flex: 1, paddingHorizontal: 20 },
  hidden: { display: 'none' },
});
