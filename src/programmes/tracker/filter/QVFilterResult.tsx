import { FlatList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { labs } from '#/core/endpoints/content';
import { navigate } from '#/core/navigation';
import type { TrackerLab } from '#/core/records/trackers';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { NoReadingCard } from '../cards';
import { look } from '../look';
import { ReadingCard } from '../ReadingRow';
import { getAllReadings, type ReadingQuery } from '../readings';
import { useReadingRemoval } from '../useReadingRemoval';

/** The readings that the filter has asked for, the newest first. */
export function QVFilterResult({ navigation, route }: ScreenProps<ReadingQuery>) {
  const { phrId, qvo_lab_id } = route.params;
  const found = useReply(() => labs({ filter: { qvo_lab_id }, expand: TRACKER_EXPANSIONS }), qvo_lab_id, {
    onFailure: showAllResponseMessage,
  });
  useBlueBar(navigation, t('cdmFilterResult'));
  usePersonTitle(navigation, t('cdmFilterResult'), phrId);

  return (
    <View style={look.page}>
      <ReplyView reply={found}>{([lab]) => lab && <Found lab={lab} query={route.params} />}</ReplyView>
    </View>
  );
}

function Found({ lab, query }: { lab: TrackerLab; query: ReadingQuery }) {
  const { phrId } = query;
  const paddingBottom = useSafeAreaInsets().bottom + 16;
  const { isLeft, onDelete } = useReadingRemoval(phrId);
  const readings = useReply(() => getAllReadings({ ...query, unit: lab.labUnit?.unit }), '', {
    onFailure: showAllResponseMessage,
  });
  const empty = (
    <NoReadingCard lab={lab} text={t('labResultNoData')}>
      <ProgrammeButton oldStyle label={t('back')} onPress={() => navigate('QVTracker', { phrId })} />
    </NoReadingCard>
  );
  return (
    <ReplyView reply={{ ...readings, data: readings.data?.filter(isLeft) }} empty={empty}>
      {(rows) => (
        <FlatList
          data={rows}
          keyExtractor={(reading) => String(reading.qvo_phr_lab_result_id)}
          renderItem={({ item }) => <ReadingCard lab={lab} reading={item} onDelete={onDelete} />}
          contentContainerStyle={[styles.list, { paddingBottom }]}
        />
      )}
    </ReplyView>
  );
}

const styles = createStyles({
  list: { paddingHorizontal: 12, paddingTop: 4 },
});
