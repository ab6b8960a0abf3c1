/*
 * Draws the reading part of a child's page for one age tag: a tip, an article with similar ones
 * below it, and a few questions. Each section makes its own request through useReply and hands the
 * reply to ReplyView with its own words for an empty list, so one section can fail and be tried
 * again without the others. The article and the questions pass through `drawn`, which picks at
 * random from up to 20 rows before the reply reaches the section. The tip is simply the first row.
 */
import { View } from 'react-native';
import { ContentPicture } from '#/content/shared/ContentPicture';
import { getArticles, getlatestQuestions, getTips } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { ContentItem } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { shuffleArray } from '#/core/utils/lists';
import { QVQuestionCard } from '#/home/shared/QVQuestionCard';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';

/**
 * Limits the featured article to one sub category; the similar ones below it go by the article's
 * own.
 */
const BABY_CARE = 13;

/** The age tag of the child. */
type Props = { tag: string };

/**
 * The request sorts by falling id and the section draws the first row, so the tip with the highest
 * id is shown and the rest are ignored.
 */
export function Tip({ tag }: Props) {
  const reply = useReply(() => getTips({ sort: '-advice_id', 'filter[tag_name]': tag }), tag);
  return (
    <ReplyView reply={reply} empty={<QVNoResult smallStyle title={t('noAdviceFound')} />}>
      {([tip]) => (
        <View style={styles.tip}>
          {tip?.imageUrl ? <ContentPicture url={tip.imageUrl} style={styles.tipPicture} /> : null}
          <View style={styles.tipWords}>
            <Text style={styles.tipTitle}>{tip?.title}</Text>
            <Text style={styles.text}>{tip?.description}</Text>
          </View>
        </View>
      )}
    </ReplyView>
  );
}

export function FeaturedArticle({ tag }: Props) {
  const query = { 'filter[tag_name]': tag, 'per-page': 20, expand: 'articleTags,subCategory' };
  // The lot is drawn inside the request, not while rendering: otherwise each new render could put
  // another article on the page.
  const reply = useReply(() => drawn(1, getArticles({ ...query, sub_category_id: BABY_CARE })), tag);
  return (
    <ReplyView reply={reply} empty={<QVNoResult smallStyle title={t('noArticleFound')} />}>
      {([article]) => article && <Article article={article} />}
    </ReplyView>
  );
}

function Article({ article }: { article: ContentItem }) {
  const { article_id, title, subCategory, date_added } = article;
  // Takes the first ".webp" out of the link, so "a.jpg.webp" becomes "a.jpg"; without a link it
  // stays undefined. The details screen is given the same link as the card.
  const image = article.imageUrl?.replace('.webp', '');
  const open = () =>
    navigate('QVArticleDetailsVC', {
      contentId: article_id,
      contentType: 'article',
      dateAdded: date_added,
      image,
    });

  // The similar articles are looked up by this one's title, and its id goes along as `skip_id`.
  // The sub category falls back to the article's own field when the expanded record is absent.
  return (
    <View style={styles.section}>
      <SectionTitle>{t('LatestArticles')}</SectionTitle>
      <Pressable
        testID="featured_article"
        onPress={open}
        style={({ pressed }) => [styles.article, pressed && styles.pressed]}
      >
        <ContentPicture url={image} style={styles.articlePicture} />
        <View style={styles.articleWords}>
          {subCategory?.name ? (
            <Text numberOfLines={1} style={styles.topic}>{`${t('in')} ${subCategory.name}`}</Text>
          ) : null}
          <Text numberOfLines={2} style={styles.text}>
            {article.body_clean}
          </Text>
        </View>
      </Pressable>
      <QVSimilarArticlesComponent
        showTitle={false}
        skip_id={article_id}
        params={{
          keyword: title,
          'per-page': 3,
          sub_category_id: subCategory?.sub_category_id ?? article.subCategoryId,
        }}
      />
    </View>
  );
}

/**
 * The tag travels as plain `tag` here, unlike the `filter[tag_name]` of tips and articles.
 */
export function RelatedQuestions({ tag }: Props) {
  const expand = 'subCategory,answer,answer.location,answer.location.avatar,tags,member,phr';
  // Read again, they would be others than the one that she is reading.
  const reply = useReply(() => drawn(3, getlatestQuestions({ tag, 'per-page': 20, expand })), tag, {
    fillsForm: true,
  });
  // `author` comes from the answer's location, which is requested in `expand`; a question without
  // an answer gets no author.
  return (
    <ReplyView reply={reply} empty={<QVNoResult smallStyle title={t('noQuestionFound')} />}>
      {(questions) => (
        <View style={styles.section}>
          <SectionTitle>{t('relatedQuestions')}</SectionTitle>
          {questions.map((question, index) => (
            <QVQuestionCard
              key={question.question_id}
              question={question}
              author={question.answer?.location}
              index={index}
            />
          ))}
        </View>
      )}
    </ReplyView>
  );
}

/** The reply with so many of its rows, drawn by lot: the page is another one each day. */
async function drawn<Row>(count: number, request: Promise<ApiResponse<Row[]>>): Promise<ApiResponse<Row[]>> {
  const response = await request;
  // A failure is passed on untouched; turned into an empty list, it would read as "nothing found"
  // and offer no retry.
  if (response.code !== 200) return response;
  // Shuffling has to come before the cut, or the same first rows would be picked each time.
  // Missing data counts as an empty list, and a list shorter than `count` is returned whole.
  return { ...response, data: shuffleArray(response.data ?? []).slice(0, count) };
}

/**
 * `overflow: 'hidden'` on `article` clips the picture, which has no radius of its own, to the
 * rounded corners of the card.
 */
const styles = createStyles({
  section: { gap: 12 },
  tip: {
    flexDirection: 'row',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: '$componentBackground',
  },
  tipPicture: { width: 72, height: 72, borderRadius: 12 },
  tipWords: { flex: 1 },
  tipTitle: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 25 },
  article: { overflow: 'hidden', borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  pressed: { opacity: 0.8 },
  articlePicture: { height: 160 },
  articleWords: { padding: 12 },
  topic: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 22 },
});
