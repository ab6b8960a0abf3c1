/*
 * Draws at random one suggestion that suits the member and shows the matching card. It first asks
 * the server for recommended topics, and the draw happens when the answer or the failure arrives.
 * The choice is kept in state, so later renders do not change it.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { getSuggestionSubCategory } from '#/core/endpoints';
import { navigate, selectTab } from '#/core/navigation';
import type { RecommendedTopics } from '#/core/records/content';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { look } from '#/home/look';
import { QVPemolandAppBanner } from '#/home/shared/QVPemolandAppBanner';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { QVSimilarQuestionsComponent } from '#/home/shared/QVSimilarQuestionsComponent';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { BMI } from './BMI';
import { type Suggestion, suggestionsFor } from './suggestions';

/**
 * `Math.random()` stays below 1, so the index never passes the end: with three entries, 0.7 gives
 * 2, the last one. An empty list gives `undefined`, and then no card shows.
 */
const pickOne = (all: Suggestion[]) => all[Math.floor(Math.random() * all.length)];

/** One of the suggestions that fit the member, drawn once. */
export function QVHomeWeChoseForYou() {
  const member = useAppSelector((state) => state.loggedUser);
  // For `bmi` only the kind is kept and the value is looked up again from the current member. If
  // it no longer fits, nothing is found and the card goes.
  const [chosen, setDrawn] = useState<Suggestion>();
  // What was weighed since counts.
  const drawn = chosen?.kind === 'bmi' ? suggestionsFor(member).find(({ kind }) => kind === 'bmi') : chosen;
  // After a failure this runs without topics, so the draw is made from what the member's own data
  // allows.
  const getComponent = (topics?: RecommendedTopics | null) =>
    setDrawn(pickOne(suggestionsFor(member, topics)));
  useReply(() => getSuggestionSubCategory({}), '', { onData: getComponent, onFailure: () => getComponent() });

  // Nothing is drawn until the request has ended, so the suggestion does not change before the
  // member's eyes.
  if (!drawn) return null;
  return (
    <View testID={`suggested_${drawn.kind}`} style={look.inset}>
      {drawn.kind === 'pregnancyApp' && <QVPemolandAppBanner source="Homepage" showTitle />}
      {drawn.kind === 'bmi' && <BMI result={drawn.bmi} />}
      {'subCategory' in drawn && (
        <ArticleQA subCategory={drawn.subCategory} QA={drawn.kind === 'questions'} />
      )}
    </View>
  );
}

/**
 * `QA` decides both the list and where `readMore` leads, so the two stay on the same kind of
 * content.
 */
function ArticleQA({ subCategory, QA }: { subCategory: number; QA: boolean }) {
  const params = { 'per-page': 3, sub_category_id: subCategory };
  // The tab takes the category as a single id, the article screen as a list.
  const readMore = () =>
    QA
      ? selectTab('QVQuestionsTab', { redirectId: subCategory })
      : navigate('QVContentArticleVideo', { tabIndex: 0, subCategoryId: [subCategory] });
  return (
    <>
      {QA ? (
        <QVSimilarQuestionsComponent title={t('QARelatedToConsultation')} params={params} />
      ) : (
        <QVSimilarArticlesComponent title={t('articlesMayInterestYou')} params={params} hideArrow />
      )}
      <TextButton label={t('readMore')} onPress={readMore} />
    </>
  );
}
