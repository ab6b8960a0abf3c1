import { useRef } from 'react';
import { FlatList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isBloodPressure } from '#/programmes/shared/trackers';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { BloodPressureCard, LatestReadingCard, NoReadingCard } from './cards';
import { QVChart } from './chart/QVChart';
import { FilterButton, NewReadingButton } from './controls';
import { look } from './look';
import { ReadingCard } from './ReadingRow';
import { getPages } from './readings';
import { useReadingRemoval } from './useReadingRemoval';

type Props = { lab: TrackerLab; phrId: PhrId; onAdd: () => void };

/** What stands under a tracker's tab. It reads while hidden too, so that a change of tab waits for nothing. */
export function LabReadings({ isShown, ...props }: Props & { isShown: boolean }) {
  const { lab, phrId, onAdd } = props;
  const query = { phrId, qvo_lab_id: lab.qvo_lab_id, unit: lab.labUnit?.unit };
  // The list goes on for as many pages as have been scrolled to.
  const seen = useRef({ pages: 1, hasMore: false });
  const readPages = async () => {
    const { hasMore, ...response } = await getPages(query, seen.current.pages);
    seen.current.hasMore = hasMore;
    return response;
  };
  const readings = useReply(readPages, phrId, { onFailure: showAllResponseMessage });
  const { isLeft, onDelete } = useReadingRemoval(phrId);
  const shown = { ...readings, data: readings.data?.filter(isLeft) };
  const onEnd = () => {
    if (readings.isLoading || !seen.current.hasMore) return;
    seen.current.pages += 1;
    readings.reload();
  };

  if (!isShown) return null;
  const empty = (
    <NoReadingCard lab={lab} text={t('notEnteredAnyReadingYet')}>
      <NewReadingButton onPress={onAdd} />
    </NoReadingCard>
  );
  return (
    <ReplyView reply={shown} empty={empty}>
      {([latest, ...earlier]) =>
        latest && <ReadingList {...props} {...{ latest, earlier, onDelete, onEnd }} />
      }
    </ReplyView>
  );
}

type ListProps = Props & {
  latest: TrackerReading;
  earlier: TrackerReading[];
  onDelete: (reading: TrackerReading) => void;
  onEnd: () => void;
};

function ReadingList({ lab, phrId, onAdd, latest, earlier, onDelete, onEnd }: ListProps) {
  const paddingBottom = useSafeAreaInsets().bottom + 16;
  const isPressure = isBloodPressure(lab.qvo_lab_id);
  const Latest = isPressure ? BloodPressureCard : LatestReadingCard;
  const subject = { phrId, qvo_lab_id: lab.qvo_lab_id, tags: lab.conditionTags ?? [] };

  const header = (
    <View style={styles.header}>
      <Latest lab={lab} reading={latest} onAdd={onAdd} onDelete={onDelete} />
      {earlier.length > 0 && !isPressure && <QVChart {...subject} unit={lab.labUnit?.unit ?? ''} />}
      {earlier.length > 0 && (
        <View style={look.row}>
          <Text accessibilityRole="header" style={[look.title, look.grow]}>
            {t('prevTrackers')}
          </Text>
          <FilterButton subject={t('prevTrackers')} onPress={() => navigate('QVFilter', subject)} />
        </View>
      )}
    </View>
  );
  return (
    <FlatList
      data={earlier}
      keyExtractor={(reading) => String(reading.qvo_phr_lab_result_id)}
      renderItem={({ item }) => <ReadingCard lab={lab} reading={item} onDelete={onDelete} />}
      onEndReached={onEnd}
      ListHeaderComponent={header}
      contentContainerStyle={[styles.list, { paddingBottom }]}
    />
  );
}

const styles = createStyles({ list: { padding: 12 }, header: { gap: 12 } });
