/*
 * Draws the parts from which a reading is shown: its value, its moment, its tracker's picture and
 * the button that deletes it. ReadingCard puts them together for a list, while ReadingRow can
 * stand alone where neither picture nor deletion is wanted. valueText words the result both on
 * screen and in the button's spoken label. Nothing here keeps state: a deletion goes up to the
 * caller through onDelete, with the whole reading.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { QVNetworkImage } from '#/content/shared/QVNetworkImage';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isBloodPressure, takenAt } from '#/programmes/shared/trackers';
import { IconButton } from '#/ui/buttons/IconButton';
import { Detail } from '#/ui/frame/Detail';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { look } from './look';

/** In an Arabic line the two halves of "120 / 80" would change places. */
export const valueText = ({ result }: TrackerReading): string =>
  leftToRight(String(result ?? '').replace('/', ' / '));

type CardProps = { lab: TrackerLab; reading: TrackerReading; onDelete: (reading: TrackerReading) => void };

/** A mistyped reading would stand in the chart, and a doctor would read it. */
export function DeleteReading({ reading, onDelete }: Omit<CardProps, 'lab'>) {
  // The label carries the value, as in "Delete, 120 / 80", so that a screen reader can tell the
  // buttons of several readings apart.
  return (
    <IconButton
      icon="ic_delete_reskin"
      label={`${t('delete')}, ${valueText(reading)}`}
      onPress={() => onDelete(reading)}
    />
  );
}

/** A reading in a list, with its tracker's picture. */
export function ReadingCard({ lab, reading, onDelete }: CardProps) {
  const icon = isBloodPressure(lab.qvo_lab_id) ? 'ic_hypertension' : 'ic_diabetes_icon';
  // The button stays outside ReadingRow, because that row is a single accessible element and a
  // button inside it could not be reached on its own.
  return (
    <View style={styles.card}>
      <ReadingRow reading={reading}>
        <LabPicture lab={lab} icon={icon} size={40} />
      </ReadingRow>
      <DeleteReading reading={reading} onDelete={onDelete} />
    </View>
  );
}

type RowProps = { reading: TrackerReading; children?: ReactNode };

export function ReadingRow({ reading, children }: RowProps) {
  const tag = reading.conditionTag?.tag_name;
  return (
    <View testID="reading" accessible style={[look.row, styles.row]}>
      {children}
      <View style={look.grow}>
        <View style={styles.amount}>
          <Text style={look.title}>{valueText(reading)}</Text>
          <Text style={look.note}>{reading.unit}</Text>
        </View>
        {tag ? <Text style={look.note}>{tag}</Text> : null}
      </View>
      <View>
        <Moment reading={reading} />
      </View>
    </View>
  );
}

/** The time and the date of a reading, each with its icon. */
export function Moment({ reading, dateFirst }: { reading: TrackerReading; dateFirst?: boolean }) {
  const { date, time } = takenAt(reading);
  const clock = <Detail key="time" icon="ic_clock" text={time && leftToRight(time)} />;
  const calendar = <Detail key="date" icon="ic_calendar_reminder" text={date && leftToRight(date)} />;
  // An array without a wrapper, so the parent decides whether the two stand side by side or
  // stacked. This is also why each of them has a key.
  return dateFirst ? [calendar, clock] : [clock, calendar];
}

/** `icon` stands in for a tracker that has no picture. */
export function LabPicture({ lab, icon, size }: { lab: TrackerLab; icon: IconName; size: number }) {
  const uri = lab.iconMedia?.url;
  const square = { width: size, height: size };
  if (!uri) return <QVImage source={icon} tintColor={themeValue('$blue6')} style={square} />;
  // The corners grow with the picture: a size of 40 gets a radius of 10, and 88 gets 22.
  return <QVNetworkImage aria-hidden source={{ uri }} style={[square, { borderRadius: size / 4 }]} />;
}

/**
 * In a card, the row's flex of 1 gives it the width that the delete button leaves.
 */
const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 8,
    paddingStart: 16,
    borderRadius: 12,
    backgroundColor: 'white',
  },
  row: { flex: 1, paddingVertical: 10 },
  amount: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
});
