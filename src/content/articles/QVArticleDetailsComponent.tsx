import { startTransition, useDeferredValue, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { QVMentalHealthBanner } from '#/community/shared/QVMentalHealthBanner';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { QVPemolandAppBanner } from '#/home/shared/QVPemolandAppBanner';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { QVSimilarQuestionsComponent } from '#/home/shared/QVSimilarQuestionsComponent';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { useReply } from '#/ui/hooks/useReply';
import { useSteps } from '#/ui/hooks/useSteps';
import { type HtmlRenderer, QVHtmlView } from '#/ui/html/QVHtmlView';
import { ReplyView } from '#/ui/status/ReplyView';
import { openContentLink } from '../shared/openContentLink';
import { QVCalculatorBanner } from '../shared/QVCalculatorBanner';
import { QVCallDoctorCTA } from '../shared/QVCallDoctorCTA';
import { QVIsUsefulContentCTA } from '../shared/QVIsUsefulContentCTA';
import { AuthorCard, ShareRow, TermTags } from './ArticleEnd';
import { ArticleHeading, ArticlePicture, FontSizes } from './ArticleStart';
import { type ArticlePage, fetchData, getShareLink, type OpenedItem, trackViewed } from './articlePage';

const MARGIN = 16;
const MENTAL_HEALTH_TOPICS = [58, 30, 14];

/** The blocks, counted from 0, that a banner follows. A shorter body has the last two below its share row. */
const BLOCK_BEFORE = { callDoctor: 1, ad: 3, mentalHealth: 4 };

/** An article, a news item or a video with all that stands around it. */
export function QVArticleDetailsComponent({ opened }: { opened: OpenedItem }) {
  const reply = useReply(() => fetchData(opened), '', { onData: (page) => trackViewed(page, opened) });
  // The page is drawn in slices, apart from the reading of the reply.
  const shown = useDeferredValue(reply);
  return <ReplyView reply={shown}>{(page) => <Page page={page} opened={opened} />}</ReplyView>;
}

function Page({ page, opened }: { page: ArticlePage; opened: OpenedItem }) {
  const { title, categoryId, paragraphsCount } = page;
  const [activeFontSize, setActiveFontSize] = useState(16);
  const [showMPU] = useState(Constants.showMPU);
  const { bottom } = useSafeAreaInsets();
  // The top shows first. The text is drawn in slices, between which a finger is heard.
  const hasText = useSteps(1, 0) > 0;
  // What follows it waits for its last line, or it would be painted and pushed down at every slice.
  const [hasEnd, setHasEnd] = useState(false);

  const isAbout = (topics: number[]) => topics.some((id) => id === categoryId);
  const ad = showMPU && (
    <QVQelvoraMPU
      zone_name="article_details_banner"
      params={{ sub_category_id: opened.categoryId, contentMappingUrl: getShareLink(page, opened) }}
    />
  );
  const calculator = isAbout(Constants.calculatorCategory) && (
    <QVCalculatorBanner source={opened.type} category={categoryId} />
  );
  const mentalHealth = isAbout(MENTAL_HEALTH_TOPICS) && <QVMentalHealthBanner source="article" />;

  const block: HtmlRenderer = ({ content, place }) => (
    <>
      {content}
      {place === BLOCK_BEFORE.callDoctor && <QVCallDoctorCTA style={styles.edgeToEdge} />}
      {place === BLOCK_BEFORE.ad && (calculator || ad)}
      {place === BLOCK_BEFORE.mentalHealth && mentalHealth}
    </>
  );

  return (
    <ScrollView
      testID="article_page"
      showsVerticalScrollIndicator={false}
      style={styles.page}
      contentContainerStyle={{ paddingBottom: bottom + 24 }}
    >
      <ArticlePicture page={page} opened={opened} />
      <View style={styles.paper}>
        <ArticleHeading page={page} opened={opened} />
        <FontSizes active={activeFontSize} onChange={setActiveFontSize} />
        {hasText && (
          <QVHtmlView
            html={page.body}
            widths="100%"
            fontStyle={{ fontSize: activeFontSize, lineHeight: activeFontSize + 6 }}
            onLinkPress={openContentLink}
            renderers={{ p: block, ul: block }}
            onWhole={() => startTransition(() => setHasEnd(true))}
          />
        )}
        {hasEnd && (
          <>
            <ShareRow page={page} opened={opened} />
            {paragraphsCount <= BLOCK_BEFORE.mentalHealth && mentalHealth}
            {paragraphsCount <= BLOCK_BEFORE.ad && ad}
            <TermTags tags={page.tags} />
            {page.author && <AuthorCard author={page.author} />}
          </>
        )}
      </View>
      {hasEnd && (
        <>
          <QVIsUsefulContentCTA contentID={opened.id} contentType={opened.type} />
          <View style={styles.related}>
            <QVSimilarArticlesComponent
              skip_id={opened.id}
              params={{ 'per-page': 6, keyword: title, sub_category_id: categoryId, skip_id: opened.id }}
            />
            {!isPregnancyApp() && isAbout(Constants.pregnancySubCategory) && (
              <QVPemolandAppBanner source="Content" />
            )}
            <QVSimilarQuestionsComponent
              params={{ keywords: title, 'per-page': isPregnancyApp() ? 5 : 10, sub_category_id: categoryId }}
            />
          </View>
        </>
      )}
    </ScrollView>
  );
}

const styles = createStyles({
  page: { backgroundColor: '$backGroundColor' },
  paper: { paddingHorizontal: MARGIN, paddingBottom: 12, backgroundColor: 'white' },
  edgeToEdge: { marginHorizontal: -MARGIN, marginTop: 6, marginBottom: 16 },
  related: { gap: 24, paddingHorizontal: MARGIN },
});
