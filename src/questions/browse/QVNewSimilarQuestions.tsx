/*
 * Lists questions for a topic and keyword, but draws just those that have an answer. The
 * unanswered ones are kept as rows that render nothing, so the list can be full and still look
 * empty. The data handler watches for that case and has the footer show the "no result" view.
 */
import { useState } from 'react';

import { getlatestQuestions } from '#/core/endpoints/questions';
import type { FreeQuestion } from '#/core/records/questions';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { QVSimilarQuestionCell } from '../shared/QVSimilarQuestionCell';
import { listStyles } from './listStyles';

const PAGE_SIZE = 100;

type Params = { subCategoryId?: number | string; keyword?: string; category?: string };

/**
 * Both conditions must hold. A missing count becomes NaN, which is not above zero, so such a
 * question is hidden.
 */
const isShown = (question: FreeQuestion) => Number(question.answers_count) > 0 && Boolean(question.answer);

/** All answered questions that are like one. */
export function QVNewSimilarQuestions({ route }: ScreenProps<Params>) {
  // The screen also opens without any parameters; topic and keyword are then sent as empty
  // strings.
  const { subCategoryId = '', keyword = '', category } = route.params ?? {};
  // Skipped rows stay in the list, since the next page is told by their number.
  const [areAllSkipped, setAreAllSkipped] = useState(false);
  // Used in two places: as the empty view when there are no rows, and as the footer when all rows
  // are hidden.
  const nothing = <QVNoResult title={t('noResultTitle')} />;

  return (
    <QVPaginatedList<FreeQuestion, ApiResponse<FreeQuestion[]>>
      idField="question_id"
      requestCapacity={PAGE_SIZE}
      fetchData={(offset) =>
        getlatestQuestions({
          page: pageAt(offset, PAGE_SIZE),
          'per-page': PAGE_SIZE,
          q: keyword,
          sub_category_id: subCategoryId,
        })
      }
      fetchDataHandler={({ data = [] }, held) => {
        const rows = [...held, ...data];
        // Judged over held and new rows together, so one answered question on a later page clears
        // the message. An empty list is excluded because `emptyView` covers it.
        setAreAllSkipped(rows.length > 0 && !rows.some(isShown));
        return data;
      }}
      renderItem={({ item }) =>
        isShown(item) && <QVSimilarQuestionCell item={item} showMemberInfo style={listStyles.row} />
      }
      ListHeaderComponent={category ? <Text style={listStyles.title}>{category}</Text> : null}
      ListFooterComponent={areAllSkipped ? nothing : null}
      emptyView={nothing}
      style={listStyles.page}
      contentContainerStyle={listStyles.rows}
    />
  );
}
