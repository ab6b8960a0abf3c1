/*
 * Loads one tracker's readings for a period and a condition, and charts them by day. The filter
 * state drives everything: from it come the dates and the tag, these make the query, and the
 * query's text is the key of the request. A new filter arrives through the onPeriodChange event,
 * since the filter is a screen of its own. A press on a day opens a sheet with all its readings,
 * including those that the line leaves out.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';

import type { AppEvents } from '#/core/appEvents';
import { useEvent } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { FilterButton } from '../controls';
import type { FilterSubject } from '../filter/QVFilter';
import { look } from '../look';
import { ReadingRow } from '../ReadingRow';
import { dayAfter, getAllReadings } from '../readings';
import { type ChartPoint, chartPoints } from './chartPoints';
import { LineChart } from './LineChart';

const SHEET_HEIGHT = 600;

/** A week of one tracker's readings, or the period that the filter has chosen. */
export function QVChart({ unit, ...subject }: FilterSubject & { unit: string }) {
  const { phrId, qvo_lab_id, tags } = subject;
  // Undefined means the default week and the first tag. Removing the filter sets it back to that.
  const [filter, setFilter] = useState<AppEvents['onPeriodChange'][0]>();

  // Without a filter on 5 March 2026 this is 27 February, six days back, and the end below is 6
  // March. When a filter has an end but no start, the six days are counted from that end.
  const from = filter?.from ?? dayAfter(-6, filter?.to);
  const to = filter?.to ?? dayAfter(1);
  // Values that were taken under different conditions don't belong on one line.
  const charted = tags.find((tag) => tag.tag_id === filter?.tag_id) ?? tags[0];
  // A tracker without tags has no tag_id here, and the row that names the condition is left out.
  const query = { phrId, qvo_lab_id, unit, from, to, tag_id: charted?.tag_id };

  // The query is a new object on every render, but its text changes only when one of its values
  // does, so the text can serve as the key.
  const readings = useReply(() => getAllReadings(query), JSON.stringify(query), {
    onFailure: showAllResponseMessage,
  });
  useEvent('onPeriodChange', setFilter);

  // These readings are the pressed day's own and hide the reply of the same name. The sheet's
  // scrolling is turned off because DaySheet scrolls by itself.
  const onDataPointClick = ({ readings }: ChartPoint) =>
    QVActionSheet.show({ disableScroll: true, customView: <DaySheet readings={readings} /> });

  // Used in two places: for a reply without rows, and for rows that yield no point.
  const empty = <Text style={styles.empty}>{t('labResultNoData')}</Text>;
  return (
    <View style={look.card}>
      <View style={[look.row, styles.head]}>
        <View style={look.grow}>
          <Text accessibilityRole="header" style={look.title}>
            {t('graph')}
          </Text>
          <Text style={look.note}>{inReadingOrder(`${dayAndMonth(from)} - ${dayAndMonth(to)}`)}</Text>
        </View>
        <FilterButton
          subject={t('graph')}
          onPress={() => navigate('QVFilter', { ...subject, callbackState: true })}
        />
      </View>
      {charted && (
        <View style={styles.tag}>
          <View style={styles.dot} />
          <Text style={[look.note, look.grow]}>{charted.tag_name}</Text>
          {filter && (
            <TextButton
              label={t('remove_filter')}
              color={themeValue('$blue6')}
              onPress={() => setFilter(undefined)}
            />
          )}
        </View>
      )}
      <View style={styles.body}>
        <ReplyView reply={readings} empty={empty}>
          {(rows) => {
            // Rows alone don't make a chart. Results in words, such as "high", and readings in the
            // other kind of unit give no number, and a period with nothing else must not reach
            // LineChart, which needs at least one point.
            const points = chartPoints(rows, unit);
            return points.length > 0 ? (
              <LineChart points={points} unit={unit} onPress={onDataPointClick} />
            ) : (
              empty
            );
          }}
        </ReplyView>
      </View>
    </View>
  );
}

const dayAndMonth = (date: string) => formatDate(date, 'D MMM');

function DaySheet({ readings }: { readings: TrackerReading[] }) {
  // At most 600 points or 80% of the window: a window of 700 allows 560, one of 900 the full 600.
  // A longer day scrolls within that.
  const maxHeight = Math.min(SHEET_HEIGHT, useWindowDimensions().height * 0.8);
  return (
    <ScrollView tabIndex={0} style={{ maxHeight }} contentContainerStyle={styles.sheet}>
      {readings.map((reading, place) => (
        <View key={reading.qvo_phr_lab_result_id} style={place > 0 && styles.divided}>
          <ReadingRow reading={reading} />
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The body's negative margin lets the chart reach further out than the heading and the tag.
 */
const styles = createStyles({
  head: { paddingBottom: 12, borderBottomWidth: 1, borderColor: '$gray6' },
  tag: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '$iconColor' },
  // As high as the chart, so that the rows below stay put when it comes, and wide enough for a week.
  body: { minHeight: 250, marginHorizontal: -16 },
  empty: { color: '$gray2', fontSize: '$14n', textAlign: 'center' },
  sheet: { paddingHorizontal: 20, paddingTop: 8, paddingBottom: 16 },
  divided: { borderTopWidth: 1, borderColor: '$gray6' },
});
