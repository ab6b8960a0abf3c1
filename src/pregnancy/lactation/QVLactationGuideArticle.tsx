/*
 * Shows the one handbook article that suits the age of the child given in the route, with a strip
 * of similar articles below it. The age picks an article id, the id drives the request, and the
 * reply is turned into HTML once it is there. The similar articles stand outside the reply's view,
 * so they don't wait for the article.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { articleHtml } from '#/content/shared/articleHtml';
import { openContentLink } from '#/content/shared/openContentLink';
import { getArticleInfo } from '#/core/endpoints';
import { goBack } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { useReply } from '#/ui/hooks/useReply';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { ChildPage } from '../child/ChildPage';
import { ageInDays } from '../child/childAge';
import { handbookArticleId } from './handbook';

/** The part of the feeding handbook that fits a child's age. */
export function QVLactationGuideArticle({ route }: ScreenProps<{ phr?: PhrPerson }>) {
  // The child comes from the route alone; the stored choice is not read again here, so the article
  // stays with the child for whom the tile was pressed.
  const phr = route.params?.phr;
  const { bottom } = useSafeAreaInsets();
  // The first entry whose last day is not before the age wins. A child of 45 days is past 30 but
  // within 90, which gives article 6847.
  const id = handbookArticleId(ageInDays(phr ?? {}));
  // The id goes into the request and also to the hook beside it, so both must come from the same
  // age. Failures are shown through the shared message handler.
  const reply = useReply(() => getArticleInfo({}, id), id, { onFailure: showAllResponseMessage });

  return (
    <ChildPage title={t('GeneralLactationHandbook')} child={phr} onBack={goBack}>
      <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + 16 }]}>
        <View>
          <ReplyView reply={reply}>
            {(article) => (
              <View style={styles.box}>
                <View style={styles.heading}>
                  <QVImage source="ic_mom_daleel" tintColor={themeValue('$primaryColor')} />
                  <SectionTitle>{t('GeneralLactationHandbook')}</SectionTitle>
                </View>
                <QVHtmlView html={articleHtml(article)} widths="100%" onLinkPress={openContentLink} />
              </View>
            )}
          </ReplyView>
        </View>
        <QVSimilarArticlesComponent
          title={t('ReadAlso')}
          params={{ 'per-page': 6, sub_category_id: Constants.pregnancySubCategory }}
        />
      </ScrollView>
    </ChildPage>
  );
}

/**
 * Colours and sizes starting with `$` are theme tokens, so these styles have to go through
 * `createStyles`.
 */
const styles = createStyles({
  column: { gap: 24, padding: 16 },
  box: { gap: 8, padding: 16, borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
