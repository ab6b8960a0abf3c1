import { View } from 'react-native';
import { PagePicture } from '#/content/shared/PagePicture';
import { getLabInfo } from '#/core/endpoints/content';
import type { LabTest } from '#/core/records/encyclopedia';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { useReply } from '#/ui/hooks/useReply';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { RelatedContent, Sections } from '../encyclopedia/pageParts';
import { labSections } from '../encyclopedia/sections';
import { openContentLink } from '../shared/openContentLink';
import { ReferencePage } from '../shared/ReferencePage';

const EXPAND = 'panels,labSpecimen,labUnit,man_normal_range,woman_normal_range';

/** From this many letters on, the English name stands below the Arabic one. */
const LONG_NAME = 10;

const isArabic = (text: string) => /[\u0621-\u064A]/.test(text);

/** The page of a lab test, with its normal ranges. */
export function QVLabDetailsVC({ route }: ScreenProps<{ labId: number | string; title?: string }>) {
  const { labId } = route.params;
  const reply = useReply(() => getLabInfo({ expand: EXPAND }, labId), labId, {
    onFailure: (response) => showAllResponseMessage(response),
  });

  return (
    <ReferencePage reply={reply} title={t('testDetails')}>
      {(lab) => (
        <>
          <Names lab={lab} />
          <Facts lab={lab} />
          {lab.definition ? (
            <View style={styles.definition}>
              <Text accessibilityRole="header" style={styles.heading}>
                {`${t('definition_term')} ${lab.name ?? ''}`}
              </Text>
              <QVHtmlView
                html={lab.definition}
                // Laid out from the left, an Arabic sentence would have its numbers in the wrong places.
                disableForceRTL={!isArabic(lab.definition)}
                widths="100%"
                fontStyle={styles.text}
                onLinkPress={openContentLink}
              />
            </View>
          ) : null}
          <Sections sections={labSections(lab)} />
          <RelatedContent name={lab.name} questionCount={5} />
        </>
      )}
    </ReferencePage>
  );
}

function Names({ lab }: { lab: LabTest }) {
  const isShort = (lab.name ?? '').length < LONG_NAME;
  return (
    <View style={styles.head}>
      <PagePicture address={lab.imageUrl} generalMark="lab" />
      <View style={isShort && [styles.inLine, !isRTL() && styles.fromRight]}>
        <Text testID="page_name" accessibilityRole="header" style={styles.name}>
          {lab.name}
        </Text>
        {lab.name_en ? <Text style={styles.englishName}>{`(${lab.name_en})`}</Text> : null}
      </View>
    </View>
  );
}

function Facts({ lab }: { lab: LabTest }) {
  const { labSpecimen, labUnit } = lab;
  // A range means nothing without its unit.
  const facts =
    labSpecimen && labUnit
      ? ([
          ['man_normal_range', lab.man_normal_range],
          ['woman_normal_range', lab.woman_normal_range],
          ['specimenType', labSpecimen.specimen],
          ['measruingUnit', labUnit.unit],
        ] as const)
      : [];
  return (
    <View style={styles.table}>
      <View accessible style={[styles.row, styles.firstRow]}>
        <Text style={[styles.label, styles.bold]}>{t('testType')}</Text>
        <Text numberOfLines={1} style={styles.value}>
          {lab.name}
        </Text>
      </View>
      {facts.map(([label, value]) => (
        <View key={label} accessible style={styles.row}>
          <Text style={styles.label}>{t(label)}</Text>
          <Text testID={`${label}_value`} style={styles.value}>
            {inOwnDirection(String(value ?? ''))}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** In an Arabic line "4 - 5.6" would show as "5.6 - 4", and "< 200" as "200 >". */
function inOwnDirection(value: string): string {
  return isArabic(value) ? value : leftToRight(value);
}

const styles = createStyles({
  head: { alignItems: 'center', marginBottom: 16 },
  inLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
  },
  fromRight: { flexDirection: 'row-reverse' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$22n', lineHeight: 38, textAlign: 'center' },
  englishName: {
    color: '$gray3',
    fontSize: '$14n',
    lineHeight: 24,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
  table: { marginBottom: 20, overflow: 'hidden', borderWidth: 1, borderColor: '$gray6', borderRadius: 14 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
  firstRow: { borderTopWidth: 0, backgroundColor: '$componentBackground' },
  label: { flex: 6, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  bold: { color: '$gray1', fontFamily: '$fontBoldNew' },
  value: { flex: 5, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  definition: { gap: 8, marginBottom: 12 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  text: { fontSize: '$14n', lineHeight: 28 },
});
