import { useEffect } from 'react';
import { trackEvent } from '#/core/analytics';
import { getQuizzesSearch } from '#/core/endpoints/content';
import { navigate } from '#/core/navigation';
import type { Quiz } from '#/core/records/tools';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { SearchedList } from './SearchedList';
import { ToolRow } from './ToolRow';

/** The health quizzes, each of which is a page of the web site. */
export function QVQuizzes() {
  useEffect(() => void trackEvent('Quizzes Viewed'), []);

  return (
    <SearchedList<Quiz>
      title={t('quizTitle')}
      placeholder={t('quizSearchPlaceholder')}
      idField="id"
      readPage={(page, q) => getQuizzesSearch({ page, q })}
      renderRow={(quiz, index) => (
        <ToolRow testID={`quiz_${index}`} icon="ic_quiz" name={localName(quiz)} onPress={() => open(quiz)} />
      )}
    />
  );
}

function open({ id, url }: Quiz): void {
  trackEvent('Quiz Pressed', { quiz_id: id });
  navigate('QVWebView', { url });
}
