/*
 * Shows the newest reading of a tracker as a large card, or a card that says there is none yet.
 * The two reading cards take the same props and share Title and Value, but each asks a different
 * function for the status, whose text and colour Value then shows. The cards hold no state: adding
 * and deleting go back to the caller. NoReadingCard knows nothing of what comes next and leaves
 * that to its children.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { latestReadingTitle } from '#/programmes/shared/trackers';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { NewReadingButton } from './controls';
import { latestStatus, pressureStatus, type Status } from './latestStatus';
import { look } from './look';
import { DeleteReading, LabPicture, Moment, valueText } from './ReadingRow';

type Props = {
  lab: TrackerLab;
  reading: TrackerReading;
  onAdd: () => void;
  onDelete: (reading: TrackerReading) => void;
};

/**
 * The value has its own column beside the title and the date, between 96 points and 45% of the row
 * wide, so a long status wraps there and cannot squeeze out the title.
 */
export function LatestReadingCard({ lab, reading, onAdd, onDelete }: Props) {
  return (
    <View style={look.card}>
      <View style={look.row}>
        <View style={look.grow}>
          <Title lab={lab} />
          <Moment reading={reading} dateFirst />
        </View>
        <View style={styles.beside}>
          <Value reading={reading} status={latestStatus(reading)} />
        </View>
        <DeleteReading reading={reading} onDelete={onDelete} />
      </View>
      <NewReadingButton onPress={onAdd} />
    </View>
  );
}

/**
 * The value of a pressure comes below the button, where it has the card's whole width: "120 / 80"
 * in this large type is much longer than a single number. The disclaimer is always shown, whatever
 * the status says.
 */
export function BloodPressureCard({ lab, reading, onAdd, onDelete }: Props) {
  return (
    <View style={look.card}>
      <View style={look.row}>
        <View style={look.grow}>
          <Title lab={lab} />
          <View style={look.row}>
            <Moment reading={reading} />
          </View>
        </View>
        <DeleteReading reading={reading} onDelete={onDelete} />
      </View>
      <NewReadingButton onPress={onAdd} />
      <Value reading={reading} status={pressureStatus(reading)} />
      <View style={styles.notice}>
        <QVImage source="ic_disclaimer" tintColor={themeValue('$blue6')} style={styles.noticeIcon} />
        <Text style={[look.note, look.grow]}>{t('hypertensionDisclaimer')}</Text>
      </View>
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
  // Arabic puts the word for readings before the name, English after it. A lab without a name
  // would give "undefined" here, which is why the header below is drawn only when there is a name.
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

function Title({ lab }: { lab: TrackerLab }) {
  return (
    <Text accessibilityRole="header" style={[look.title, styles.title]}>
      {latestReadingTitle(lab)}
    </Text>
  );
}

type ValueProps = { reading: TrackerReading; status: Status };

function Value({ reading, status: { text, color } }: ValueProps) {
  // A status without a colour leaves the value and the status text in their usual one. Without a
  // text the third line is dropped altogether.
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
  beside: { minWidth: 96, maxWidth: '45%' },
  value: { fontFamily: '$fontBoldNew', fontSize: 40, lineHeight: 48, textAlign: 'center' },
  status: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
  notice: { flexDirection: 'row', gap: 8, padding: 12, borderRadius: 12, backgroundColor: '$blue5' },
  noticeIcon: { width: 20, height: 20, marginTop: 2 },
  middle: { justifyContent: 'center', padding: 16 },
  empty: { alignItems: 'center', gap: 12, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  emptyText: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
