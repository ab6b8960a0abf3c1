/*
 * Shows the newest reading of each measurement, as one large card at the head of the page or as a
 * row. Both get it from the same hook, which asks for the readings of one person and one
 * measurement and takes the first. The card adds the day, the time and the class in words, while a
 * row has only the coloured value and a link for entering a new reading. After a failure the hook
 * also gives a `retry`, and its presence is what tells a failed request from an empty one.
 */
import { Image, View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { usePinned } from '#/ui/hooks/usePinned';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { DayAndTime } from '../parts/DayAndTime';
import { CardLines, IconSquare, LinkCard } from '../parts/LinkCard';
import { ProgrammeButton } from '../parts/ProgrammeButton';
import { classText, dashboardStatus } from '../shared/readingStatus';
import { enterReading, latestReadingTitle, takenAt } from '../shared/trackers';
import { getReadings } from '../tracker/readings';

type Props = { lab: TrackerLab; phrId: PhrId };

/** `retry` is there when the reading could not be read. */
function useLatestReading({ lab, phrId }: Props): { reading?: TrackerReading; retry?: () => void } {
  // The key holds both ids, as in `3 2` for person 3 and measurement 2, since a change of either
  // means other readings.
  const { data, failure, reload } = useReply(
    () => getReadings({ phrId, qvo_lab_id: lab.qvo_lab_id, unit: lab.labUnit?.unit }),
    `${phrId} ${lab.qvo_lab_id}`,
    { onFailure: showAllResponseMessage },
  );
  // Taking the first row relies on the readings coming newest first. An empty list gives
  // undefined, and without a failure there is no `retry`.
  return { reading: data?.[0], retry: failure && reload };
}

type MainProps = { lab?: TrackerLab; phrId: PhrId; retry?: () => void };

/**
 * The card of the measurement that the programme is about. Until that is known, its button opens all of them. `retry` is
 * there when it could not be read.
 */
export function MainMeasurement({ lab, phrId, retry }: MainProps) {
  // Two requests can fail here. The `retry` passed in reads the list of measurements again and
  // matters only while `lab` is missing; once it is known, `LatestReading` uses the one for its
  // own readings.
  return (
    <View testID="main_measurement" style={styles.card}>
      {lab ? <LatestReading lab={lab} phrId={phrId} /> : <NoReading retry={retry} />}
      <ProgrammeButton
        icon="ic_add_new"
        label={t('newTracker')}
        onPress={() => (lab ? enterReading(lab, phrId) : navigate('QVTracker', { phrId }))}
      />
    </View>
  );
}

function LatestReading({ lab, phrId }: Props) {
  const { reading, retry } = useLatestReading({ lab, phrId });
  // A `retry` does not hide a reading that is there: below it stands beside the value. Only
  // without a reading does the card change its form.
  if (!reading) return <NoReading retry={retry} />;

  const { date, time } = takenAt(reading);
  return (
    <View>
      <DayAndTime day={date} time={time} />
      <View style={styles.row}>
        <CardLines title={latestReadingTitle(lab)}>
          <Status reading={reading} />
        </CardLines>
        <Value reading={reading} isLarge />
        {retry && <Retry onPress={retry} />}
      </View>
    </View>
  );
}

function NoReading({ retry }: { retry?: () => void }) {
  // Text and button both follow `retry`. Without that a failed request would tell people that they
  // have no readings.
  return (
    <View style={[styles.row, styles.noReading]}>
      <CardLines title={t('diabetesTrackers')} text={t(retry ? 'connectionFailedError' : 'NoReading')} />
      {retry ? <Retry onPress={retry} /> : <IconSquare icon="ic_diabetes_icon" />}
    </View>
  );
}

export function MeasurementRow({ lab, phrId }: Props) {
  // Each row asks for itself, so a measurement that fails gets its own button and leaves the other
  // rows as they are.
  const { reading, retry } = useLatestReading({ lab, phrId });
  const picture = lab.iconMedia?.url;
  // True where the texts are not large. Only then does the link below get its negative margins.
  const hasRoom = usePinned();
  return (
    <LinkCard testID={`measurement_${lab.qvo_lab_id}`} style={styles.measurement}>
      {picture ? (
        <Image aria-hidden source={{ uri: serviceUrl(picture) }} style={styles.picture} />
      ) : (
        <IconSquare icon="ic_diabetes_icon" />
      )}
      <CardLines title={lab.name}>
        <Pressable
          accessibilityLabel={`${t('newTracker')}: ${lab.name}`}
          onPress={() => enterReading(lab, phrId)}
          style={({ pressed }) => [
            styles.line,
            styles.link,
            hasRoom && styles.low,
            pressed && styles.pressed,
          ]}
        >
          <QVImage source="ic_add_new" tintColor={themeValue('$blue6')} style={{ size: 18 }} />
          <Text style={styles.linkText}>{t('newTracker')}</Text>
        </Pressable>
      </CardLines>
      {reading && <Value reading={reading} />}
      {retry && <Retry onPress={retry} />}
    </LinkCard>
  );
}

function Status({ reading }: { reading: TrackerReading }) {
  // A reading whose status has no icon shows nothing here, neither icon nor words. The colour
  // comes from the same status as that of the number, so the two agree.
  const { color, icon } = dashboardStatus(reading);
  const hasRoom = usePinned();
  return (
    icon && (
      <View style={[styles.line, !hasRoom && styles.wrapped]}>
        <QVImage source={icon} tintColor={color} style={{ size: 18 }} />
        <Text style={styles.status}>{classText(reading)}</Text>
      </View>
    )
  );
}

function Value({ reading, isLarge }: { reading: TrackerReading; isLarge?: boolean }) {
  // The colour stands last in the list of styles, so neither the normal nor the large style can
  // override it.
  const { color } = dashboardStatus(reading);
  return (
    <View style={styles.value}>
      <Text style={[styles.result, isLarge && styles.largeResult, { color }]}>{reading.result}</Text>
      <Text style={styles.unit}>{reading.unit}</Text>
    </View>
  );
}

function Retry({ onPress }: { onPress: () => void }) {
  // Serves both kinds of failure, the list of measurements and the readings of one of them; the
  // caller decides which is read again.
  const label = t('connectionFailedRetry');
  return <IconButton icon="ic_reload" label={label} tintColor={themeValue('$blue6')} onPress={onPress} />;
}

/**
 * `link` and `low` belong together: the link is 44 high for the finger, and -9 above and below
 * lets it count as 44 - 18 = 26 in the row. A change to one needs a change to the other.
 */
const styles = createStyles({
  card: {
    gap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 2px 12px rgba(23, 23, 37, 0.12)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  noReading: { minHeight: 88 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // In large texts the word needs the whole width.
  wrapped: { flexWrap: 'wrap' },
  status: { flexShrink: 1, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  measurement: { paddingVertical: 12 },
  picture: { width: 48, height: 48, borderRadius: 12 },
  link: { alignSelf: 'flex-start', minHeight: 44 },
  // Room for a thumb, without taking it from the row. Large texts have it.
  low: { marginVertical: -9 },
  linkText: { color: '$blue6', fontSize: '$12n', lineHeight: 24 },
  pressed: { opacity: 0.6 },
  value: { alignItems: 'center' },
  result: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 30 },
  largeResult: { fontSize: 34, lineHeight: 44 },
  unit: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
});
