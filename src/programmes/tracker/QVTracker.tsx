import { useState } from 'react';
import { Pressable, ScrollView, View } from 'react-native';

import { labs } from '#/core/endpoints/content';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab } from '#/core/records/trackers';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { enterReading, TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/Text';
import { useReply } from '#/ui/useReply';
import { LabReadings } from './LabReadings';
import { look } from './look';

/** One person's readings, a tab for each tracker. */
export function QVTracker({ navigation, route }: ScreenProps<{ phrId: PhrId }>) {
  const { phrId } = route.params;
  const [chosenId, setChosenId] = useState<number>();
  const trackers = useReply(() => labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS }), '', {
    onFailure: showAllResponseMessage,
  });
  useBlueBar(navigation, t('trackers'));

  return (
    <View style={look.page}>
      <ReplyView reply={trackers}>
        {(list) => {
          const selected = list.find((lab) => lab.qvo_lab_id === chosenId) ?? list[1] ?? list[0];
          return (
            <>
              <Tabs labs={list} selected={selected} onSelect={setChosenId} />
              {list.map((lab) => (
                <LabReadings
                  key={lab.qvo_lab_id}
                  lab={lab}
                  phrId={phrId}
                  isShown={lab === selected}
                  onAdd={() => enterReading(lab, phrId, trackers.reload)}
                />
              ))}
            </>
          );
        }}
      </ReplyView>
    </View>
  );
}

type TabsProps = { labs: TrackerLab[]; selected?: TrackerLab; onSelect: (labId: number) => void };

function Tabs({ labs, selected, onSelect }: TabsProps) {
  return (
    <View style={styles.bar}>
      <ScrollView
        horizontal
        accessibilityRole="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.tabs}
      >
        {labs.map((lab) => (
          <Pressable
            key={lab.qvo_lab_id}
            accessibilityRole="tab"
            accessibilityLabel={lab.name}
            aria-selected={lab === selected}
            onPress={() => onSelect(lab.qvo_lab_id)}
            style={[styles.tab, lab === selected && styles.selectedTab]}
          >
            <Text accessible={false} style={[styles.name, lab === selected && styles.selectedName]}>
              {lab.name}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  bar: { borderBottomWidth: 1, borderColor: '$gray6', backgroundColor: 'white' },
  tabs: { flexGrow: 1 },
  tab: {
    flexGrow: 1,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderBottomWidth: 3,
    borderColor: 'transparent',
  },
  selectedTab: { borderColor: '$blue6' },
  name: { color: '$gray3', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  selectedName: { color: '$gray1' },
});
