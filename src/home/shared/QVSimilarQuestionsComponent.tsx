import { Fragment } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { getlatestQuestions } from '#/core/endpoints/questions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useReply } from '#/ui/hooks/useReply';
import { useSteps } from '#/ui/hooks/useSteps';
import { QVContentQuestion } from './QVContentQuestion';
import { QVQuestionCard } from './QVQuestionCard';
import { SectionTitle } from './SectionTitle';

const ROW_BEFORE_PROMPT = 4;
const ROWS_A_STEP = 2;

type Props = {
  /** The query. It is read once. */
  params?: { keywords?: string; 'per-page'?: number; sub_category_id?: number | string };
  title?: string;
  style?: StyleProp<ViewStyle>;
};

/** Answered questions on the subject of a page. It brings no margins, and takes no room while it has none. */
export function QVSimilarQuestionsComponent({
  params = {},
  title = t('related_questions_answers'),
  style,
}: Props) {
  const { keywords, ...others } = params;
  const { data = [] } = useReply(() => getlatestQuestions(keywords ? { ...others, q: keywords } : params));
  // All cards at once would hold up the page that the member is reading.
  const steps = useSteps(Math.ceil(data.length / ROWS_A_STEP), 0);
  const questions = data.slice(0, steps * ROWS_A_STEP);
  if (questions.length === 0) return null;

  return (
    <View style={[styles.list, style]}>
      <SectionTitle>{title}</SectionTitle>
      {questions.map(
        (question, index) =>
          question.answers_count !== 0 && (
            <Fragment key={question.question_id}>
              <QVQuestionCard
                question={question}
                author={question.active ? question.answer?.location : undefined}
                index={index}
              />
              {index === ROW_BEFORE_PROMPT && <QVContentQuestion />}
            </Fragment>
          ),
      )}
    </View>
  );
}

const styles = createStyles({ list: { gap: 12 } });
