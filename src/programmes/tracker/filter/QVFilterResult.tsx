import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { labs } from '#/core/endpoints/content';
import { navigate } from '#/core/navigation';
import type { TrackerReading } from '#/core/records/trackers';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { useReply } from '#/ui/hooks/useReply';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { NoReadingCard } from '../cards';
import { look } from '../look';
import { ReadingCard } from '../ReadingRow';
import { getReadings, READINGS_A_PAGE, type ReadingQuery } from '../readings';
import { useReadingRemoval } from '../useReadingRemoval';

/** The readings that the filter has asked for, the newest first. */
export function QVFilterResult({ navigation, route }: ScreenProps<ReadingQuery>) {
  const query = route.params;
  const { phrId, qvo_lab_id } = query;
  const paddingBottom = useSafeAreaInsets().bottom + 16;
  const found = useReply(() => labs({ filter: { qvo_lab_id }, expand: TRACKER_EXPANSIONS }), qvo_lab_id, {
    onFailure: showAllResponseMessage,
  });
  const { isLeft, onDelete } = useReadingRemoval(phrId);
  useBlueBar(navigation, t('cdmFilterResult'));
  usePersonTitle(navigation, t('cdmFilterResult'), phrId);

  const readPage = async (offset: number) => {
    const response = await getReadings(
      { ...query, unit: found.data?.[0]?.labUnit?.unit },
      Math.ceil(offset / READINGS_A_PAGE) + 1,
    );
    if (response.code !== 200) showAllResponseMessage(response);
    return response;
  };

  return (
    <View style={look.page}>
      <ReplyView reply={found}>
        {([lab]) =>
          lab && (
            <QVPaginatedList<TrackerReading>
              requestCapacity={READINGS_A_PAGE}
              idField="qvo_phr_lab_result_id"
              tabIndex={0}
              fetchData={readPage}
              renderItem={({ item }) =>
                isLeft(item) && <ReadingCard lab={lab} reading={item} onDelete={onDelete} />
              }
              emptyView={
                <NoReadingCard lab={lab} text={t('labResultNoData')}>
                  <ProgrammeButton
                    oldStyle
                    label={t('back')}
                    onPress={() => navigate('QVTracker', { phrId })}
                  />
                </NoReadingCard>
              }
              contentContainerStyle={[styles.list, { paddingBottom }]}
            />
          )
        }
      </ReplyView>
    </View>
  );
}

const styles = createStyles({
  list: { paddingHorizontal: 12, paddingTop: 4 },
});
