import { LayoutAnimation, View } from 'react-native';
import { PagePicture } from '#/content/shared/PagePicture';
import { getCalculatorsList, getTermInfo } from '#/core/endpoints/content';
import type { MedicalTerm } from '#/core/records/encyclopedia';
import type { MedicalCalculator } from '#/core/records/tools';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { createStyles } from '#/core/theme/styles';
import { useReply } from '#/ui/hooks/useReply';
import { Text } from '#/ui/text/Text';
import { QVCalculatorBanner } from '../shared/QVCalculatorBanner';
import { QVNewContentCard } from '../shared/QVNewContentCard';
import { ReferencePage } from '../shared/ReferencePage';
import { PageAd, PageHead, RelatedContent, reportViewed, Sections, UsefulQuestion } from './pageParts';
import { termSections } from './sections';

// The pages are Arabic in both languages, and so are their labels.
const TYPE_LABELS: Record<number, string> = {
  1: 'الأمراض',
  11: 'الأعراض',
  14: 'الحساسية',
  13: 'العمليات الجراحية',
};
const OTHER_TYPE = 'مصطلحات طبية';
const TOPIC_LABEL = 'الفئة: ';
const CALCULATORS_HEADING = 'حاسبات ذات صلة';

type Params = { termId: number | string; termTypeName?: string };

/** The encyclopedia's page of a disease, a symptom, a surgery or an allergy. */
export function QVTermDetailsVC({ navigation, route }: ScreenProps<Params>) {
  const { termId, termTypeName } = route.params;
  const { data: calculators = [] } = useReply(
    () => getCalculatorsList({ filter: { term_id: termId } }),
    termId,
  );
  const reply = useReply(() => getTermInfo({ id: termId, expand: 'subCategory,contentTexts,url' }), termId, {
    onData: ({ sub_category }) =>
      reportViewed('term', termId, {
        'Content SubCategory': sub_category?.name_english || 'term',
        ...(sub_category?.name_arabic && { 'Content Subcategory': sub_category.name_arabic }),
      }),
  });

  const title = reply.data ? (TYPE_LABELS[Number(reply.data.term_type_id)] ?? OTHER_TYPE) : '';

  const openCalculator = ({ frontend_link = '' }: MedicalCalculator) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    navigation.navigate('QVWebView', { url: frontend_link });
  };

  return (
    <ReferencePage reply={reply} title={title} source={termTypeName} banner={{}}>
      {(term) => (
        <>
          <PageHead
            picture={<PagePicture address={term.imageUrl} />}
            chip={title}
            name={term.name_ar ?? ''}
            englishName={term.name_en ?? ''}
            note={term.subCategory ? TOPIC_LABEL + (term.subCategory.name ?? '') : undefined}
          />
          <Sections sections={termSections(term)} banner={<InReadBanner term={term} />} />
          <UsefulQuestion contentID={termId} contentType="term" />
          {calculators.length > 0 && (
            <View style={styles.calculators}>
              <Text accessibilityRole="header" style={styles.heading}>
                {CALCULATORS_HEADING}
              </Text>
              {calculators.map((calculator) => (
                <QVNewContentCard
                  key={calculator.frontend_link}
                  title={calculator.title}
                  onPress={() => openCalculator(calculator)}
                />
              ))}
            </View>
          )}
          <RelatedContent name={term.name} topic={term.subCategory?.sub_category_id} />
        </>
      )}
    </ReferencePage>
  );
}

function InReadBanner({ term }: { term: MedicalTerm }) {
  const topic = term.subCategory?.sub_category_id;
  if (Constants.calculatorCategory.includes(Number(topic))) {
    return <QVCalculatorBanner source="term" category={topic} style={styles.banner} />;
  }
  return <PageAd zone="terms_details_banner" url={term.url} topic={topic} />;
}

const styles = createStyles({
  banner: { marginTop: 0, marginBottom: 16 },
  calculators: { gap: 10 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
