/*
 * Loads the labs that are marked as trackers and shows a LabReadings section for each under a row
 * of tabs. One reply feeds both the tabs and the sections, so their ids match. A press on a tab
 * stores just the lab's id; the selected lab is looked up from it on every render and decides
 * which section gets isShown. The other sections stay mounted.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { labs } from '#/core/endpoints/content';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { enterReading, TRACKER_EXPANSIONS } from '#/programmes/shared/trackers';
import { Tabs } from '#/ui/choices/Tabs';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { LabReadings } from './LabReadings';
import { look } from './look';

/** One person's readings, a tab for each tracker. */
export function QVTracker({ navigation, route }: ScreenProps<{ phrId: PhrId }>) {
  const { phrId } = route.params;
  // Undefined until a tab is pressed, which leaves the choice to the fallback below.
  const [chosenId, setChosenId] = useState<number>();
  const trackers = useReply(() => labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS }), '', {
    onFailure: showAllResponseMessage,
  });
  useBlueBar(navigation, t('trackers'));
  usePersonTitle(navigation, t('trackers'), phrId);

  return (
    <View style={look.page}>
      <ReplyView reply={trackers}>
        {(list) => {
          // Without a choice, or when the chosen id is not in the list, the second tracker opens:
          // of ids 301, 302 and 304 that is 302. A list of one falls back to its first, and an
          // empty list gives undefined.
          const selected = list.find((lab) => lab.qvo_lab_id === chosenId) ?? list[1] ?? list[0];
          return (
            <>
              <Tabs
                scrolls
                color={themeValue('$blue6')}
                tabs={list.map((lab) => ({ id: lab.qvo_lab_id, label: lab.name ?? '' }))}
                selected={selected?.qvo_lab_id}
                onSelect={setChosenId}
              />
              {list.map((lab) => (
                <LabReadings
                  key={lab.qvo_lab_id}
                  lab={lab}
                  phrId={phrId}
                  isShown={lab === selected}
                  onAdd={() => enterReading(lab, phrId)}
                />
              ))}
            </>
          );
        }}
      </ReplyView>
    </View>
  );
}
