/*
 * Asks the server for two questions like the current one and lists those that have answers, with a
 * link to a longer list. On certain topics a mental health banner follows the first of them.
 */
import { Fragment } from 'react';

import { QVMentalHealthBanner } from '#/community/shared/QVMentalHealthBanner';
import { getlatestQuestions } from '#/core/endpoints/questions';
import { pushScreen } from '#/core/navigation';
import type { FreeQuestion } from '#/core/records/questions';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { Text } from '#/ui/text/Text';
import { QVSimilarQuestionCell } from '../shared/QVSimilarQuestionCell';
import { pageStyles } from './pageStyles';

/**
 * Topic ids that bring in the banner. Their order has no meaning.
 */
const MENTAL_HEALTH_TOPICS = [58, 30, 14];

/** Two questions like the one on the page, and the way to all of them. */
export function SimilarSection({ question }: { question: FreeQuestion }) {
  const { question_id, title = '', questionSubCategoryId, subCategory } = question;
  // The question's title is the search text, and `skip_id` keeps the question from being listed as
  // similar to itself.
  const { data: similar } = useReply(
    () =>
      getlatestQuestions({
        'per-page': 2,
        skip_id: question_id,
        q: title ?? '',
        sub_category_id: questionSubCategoryId ?? '',
      }),
    question_id,
  );
  // Covers the time before the reply as well as an empty one, so no heading stands over nothing.
  if (!similar?.length) return null;

  // The count may be text: '3' stays and '0' goes. A missing count becomes NaN, which is not above
  // 0, and goes too.
  const answered = similar.filter((row) => Number(row.answers_count) > 0);
  const subCategoryId = subCategory?.sub_category_id;
  // `Number` lets an id given as text match; a missing one becomes NaN and matches none.
  const isMentalHealth = MENTAL_HEALTH_TOPICS.includes(Number(subCategoryId));
  return (
    <>
      <Text accessibilityRole="header" style={pageStyles.title}>
        {t('similarQuestionTitle')}
      </Text>
      {answered.map((row, index) => (
        <Fragment key={row.question_id}>
          <QVSimilarQuestionCell item={row} />
          {index === 0 && isMentalHealth && <QVMentalHealthBanner source="free q&a" />}
        </Fragment>
      ))}
      {answered.length > 0 && (
        <TextButton
          testID="moreSimilarQuestions"
          label={t('readMore')}
          color={themeValue('$pressedButton')}
          onPress={() =>
            pushScreen('QVNewSimilarQuestions', {
              subCategoryId,
              category: subCategory?.name,
              keyword: title,
            })
          }
        />
      )}
    </>
  );
}
