import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { useLatestMeaning } from '#/programmes/shared/readingMeaning';
import { isBloodPressure, latestReadingTitle } from '#/programmes/shared/trackers';
import { QVImage } from '#/ui/icons/QVImage';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { Text } from '#/ui/text/Text';
import { NewReadingButton } from './controls';
import { look } from './look';
import { DeleteReading, LabPicture, Moment, valueText } from './ReadingRow';

type Props = {
  lab: TrackerLab;
  reading: TrackerReading;
  /** How many readings the member has deleted here. */
  removals: number;
  onAdd: () => void;
  onDelete: (reading: TrackerReading) => void;
};

/** What it means can be a whole advice, which needs the card's width. */
export function LatestReadingCard({ lab, reading, removals, onAdd, onDelete }: Props) {
  // Else a screen reader stays where the next reading is deleted.
  const asTitle = useChangeInPlace(removals);
  return (
    <View style={look.card}>
      <View>
        <Text ref={asTitle} accessibilityRole="header" style={[look.title, styles.title]}>
          {latestReadingTitle(lab)}
        </Text>
        <View style={look.row}>
          <Moment reading={reading} />
          <DeleteReading key={reading.qvo_phr_lab_result_id} reading={reading} onDelete={onDelete} />
        </View>
      </View>
      <Value reading={reading} />
      <NewReadingButton onPress={onAdd} />
      {isBloodPressure(lab.qvo_lab_id) && (
        <View style={styles.notice}>
          <QVImage source="ic_disclaimer" tintColor={themeValue('$blue6')} style={styles.noticeIcon} />
          <Text style={[look.note, look.fill]}>{t('hypertensionDisclaimer')}</Text>
        </View>
      )}
    </View>
  );
}

/** In the middle of the page. Its children are the way on. */
export function NoReadingCard({
  lab,
  text,
  children,
}: {
  lab: TrackerLab;
  text: string;
  children: ReactNode;
}) {
  const title = isRTL() ? `${t('readings')} ${lab.name}` : `${lab.name} ${t('readings')}`;
  return (
    <View style={[look.page, styles.middle]}>
      <View style={styles.empty}>
        <LabPicture lab={lab} icon="ic_diabetes_big_icon" size={88} />
        {lab.name ? (
          <Text accessibilityRole="header" style={[look.title, look.centred]}>
            {title}
          </Text>
        ) : null}
        <Text style={styles.emptyText}>{text}</Text>
        {children}
      </View>
    </View>
  );
}

function Value({ reading }: { reading: TrackerReading }) {
  const { text, color } = useLatestMeaning(reading);
  const tint = color ? { color } : undefined;
  return (
    <View testID="latest_reading" accessible>
      <Text style={[styles.value, tint]}>{valueText(reading)}</Text>
      <Text style={[look.note, look.centred]}>{reading.unit}</Text>
      {text ? <Text style={[styles.status, tint]}>{text}</Text> : null}
    </View>
  );
}

const styles = createStyles({
  title: { marginBottom: 4 },
  value: { fontFamily: '$fontBoldNew', fontSize: 40, lineHeight: 48, textAlign: 'center' },
  status: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  notice: { flexDirection: 'row', gap: 8, padding: 12, borderRadius: 12, backgroundColor: '$blue5' },
  noticeIcon: { width: 20, height: 20, marginTop: 2 },
  middle: { justifyContent: 'center', padding: 16 },
  empty: { alignItems: 'center', gap: 12, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  emptyText: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
