import { type ComponentProps, type ReactNode, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { fullImageLink } from '#/core/links/addresses';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { QVSimilarQuestionsComponent } from '#/home/shared/QVSimilarQuestionsComponent';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Text } from '#/ui/text/Text';
import { openContentLink } from '../shared/openContentLink';
import { QVIsUsefulContentCTA } from '../shared/QVIsUsefulContentCTA';
import { QVTermExpandableRow } from '../shared/QVTermExpandableRow';
import type { Section } from './sections';

type HeadProps = { picture: ReactNode; chip?: string; name: string; englishName?: string; note?: string };

export function PageHead({ picture, chip, name, englishName, note }: HeadProps) {
  return (
    <View style={styles.head}>
      {picture}
      {chip ? (
        <View style={styles.chip}>
          <Text style={styles.chipText}>{chip}</Text>
        </View>
      ) : null}
      <Text testID="page_name" accessibilityRole="header" style={styles.name}>
        {name}
      </Text>
      {englishName ? <Text style={styles.englishName}>{englishName}</Text> : null}
      {note ? <Text style={styles.note}>{note}</Text> : null}
    </View>
  );
}

/** The sections in their order. A banner stands behind a place, whether a section fills that or not. */
export function Sections(props: { sections: Section[]; banner?: ReactNode; bannerAfter?: number }) {
  const { sections, banner, bannerAfter = 0 } = props;
  const rowOf = ({ index, title, body }: Section) => (
    // A row keeps its first text, so another text needs another row.
    <QVTermExpandableRow
      key={`${index} ${body}`}
      title={title}
      value={body}
      index={index}
      onLinkPress={openContentLink}
    />
  );
  return (
    <>
      {sections.filter(({ index }) => index <= bannerAfter).map(rowOf)}
      {banner}
      {sections.filter(({ index }) => index > bannerAfter).map(rowOf)}
    </>
  );
}

export function PageAd({ zone, url, topic }: { zone: string; url?: string | null; topic?: number }) {
  const [showMPU] = useState(Constants.showMPU);
  if (!showMPU) return null;
  const params = { sub_category_id: topic, contentMappingUrl: url ? fullImageLink(url) : undefined };
  return <QVQelvoraMPU zone_name={zone} params={params} style={styles.ad} />;
}

export function UsefulQuestion(props: ComponentProps<typeof QVIsUsefulContentCTA>) {
  return (
    <View style={styles.withoutMargins}>
      <QVIsUsefulContentCTA {...props} />
    </View>
  );
}

type RelatedProps = { name?: string | null; topic?: number; questionCount?: number };

export function RelatedContent({ name, topic, questionCount = pregnancyValue(5, 10) }: RelatedProps) {
  const about = topic === undefined ? {} : { sub_category_id: topic };
  return (
    <>
      <QVSimilarArticlesComponent
        params={{ keyword: name ?? '', 'per-page': 6, ...about }}
        style={styles.related}
      />
      <QVSimilarQuestionsComponent
        params={{ keywords: name ?? '', 'per-page': questionCount, ...about }}
        style={styles.related}
      />
    </>
  );
}

export async function reportViewed(type: string, id: number | string, more: object = {}): Promise<void> {
  const isPregnantUser = Boolean(await keyValue.get('pregnancyInfo'));
  trackEvent('Content Type Viewed', {
    'Content Type': type,
    'Content Type ID': id,
    Platform: device.os,
    isPregnantUser,
    ...more,
  });
}

const styles = createStyles({
  head: { alignItems: 'center', marginBottom: 20 },
  chip: {
    marginBottom: 8,
    paddingHorizontal: 14,
    paddingVertical: 3,
    borderRadius: 14,
    backgroundColor: '$componentBackground',
  },
  chipText: {
    color: '$gray2',
    fontFamily: '$fontBoldNew',
    fontSize: '$11n',
    lineHeight: 22,
    textAlign: 'center',
  },
  name: { fontFamily: '$fontBoldNew', fontSize: '$22n', lineHeight: 38, textAlign: 'center' },
  englishName: {
    color: '$gray3',
    fontSize: '$14n',
    lineHeight: 24,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
  note: { marginTop: 6, color: '$gray2', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
  ad: { marginHorizontal: 0, marginTop: 0 },
  withoutMargins: { marginHorizontal: -16 },
  related: { marginTop: 20 },
});
