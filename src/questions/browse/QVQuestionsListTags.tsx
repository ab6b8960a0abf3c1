/*
 * Shows a single page of questions for one tag. The tag appears in the screen's title as it was
 * given, while the request gets it without quote marks.
 */
import { useLayoutEffect } from 'react';

import { getlatestQuestions } from '#/core/endpoints/questions';
import type { FreeQuestion } from '#/core/records/questions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { QVNewDashboardQuestionCell } from '../shared/QVNewDashboardQuestionCell';
import { listStyles } from './listStyles';

type Params = { tagName: string; questionId?: number | string };

/** Up to ten other questions that carry a tag. */
export function QVQuestionsListTags({ navigation, route }: ScreenProps<Params>) {
  // There is no fallback for the parameters, so whoever opens this screen must pass a `tagName`.
  const { tagName, questionId = '' } = route.params;
  // A layout effect, so that the title is set before the screen is painted.
  useLayoutEffect(
    () => navigation.setOptions({ title: `${t('question')} - ${tagName}` }),
    [navigation, tagName],
  );

  const tag = tagName.replace(/['"‘’]/g, '');
  // `fetchData` ignores the offset and asks for page 1 each time; with loading more enabled, the
  // same ten would be fetched again.
  return (
    <QVPaginatedList<FreeQuestion>
      idField="question_id"
      fetchData={() => getlatestQuestions({ tag, skip_id: questionId, page: 1, 'per-page': 10 })}
      disableLoadMore
      renderItem={({ item }) => <QVNewDashboardQuestionCell item={item} showTags />}
      emptyView={<QVNoResult title={t('emptyQuestionsTag')} />}
      style={listStyles.page}
      contentContainerStyle={listStyles.rows}
    />
  );
}
