import { getlatestQuestions, similarQuestions } from '#/core/endpoints/questions';
import type { FreeQuestion } from '#/core/records/questions';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { localName } from '#/core/text/localName';
import { pageAt } from '#/ui/lists/pageAt';

const PAGE_SIZE = 20;

export type TabId = 'all' | 'classification' | 'interests';

/** Everything that decides which questions the tab lists. */
export type QuestionFilter = {
  tab: TabId;
  keyword: string;
  /** The one topic that a notification or a consultation has led to. */
  redirectId?: number | string;
  /** The topics of the selected tab. */
  topicIds: number[];
  /** The interests that are chosen among the chips. */
  chipIds: number[];
};

export function fetchQuestions(filter: QuestionFilter, offset: number) {
  const request = filter.tab === 'all' ? similarQuestions : getlatestQuestions;
  return request({
    page: pageAt(offset, PAGE_SIZE),
    'per-page': PAGE_SIZE,
    sort: '-id',
    keyword: filter.keyword,
    // A search looks through all topics.
    ...(filter.keyword === '' && { sub_category_id: topicsOf(filter) }),
  });
}

function topicsOf({ tab, redirectId, topicIds, chipIds }: QuestionFilter): (number | string)[] {
  if (redirectId) return [redirectId];
  if (!isPregnancyApp()) return chipIds.length > 0 ? chipIds : topicIds;
  if (tab === 'classification') return topicIds;
  return tab === 'interests' && chipIds.length > 0 ? chipIds : Constants.pregnancySubCategory;
}

/** The tab's rows come with all their answers, and a card shows the first. */
export function withFirstAnswer(question: FreeQuestion): FreeQuestion {
  const [first] = question.answers ?? [];
  if (!first) return question;
  const { location: doctor } = first;
  const location = doctor && {
    ...doctor,
    name: localName(doctor),
    avatar: doctor.image?.url,
  };
  return { ...question, answer: { ...first, location } };
}
