/*
 * Shows all milestones grouped by phase, for a child who can be changed in the carousel, and
 * scrolls to the phase that matters. The child and the age are worked out on each render from the
 * route, the family list and the last choice. The age then decides which group is current and
 * which is the scroll target, while `useMilestones` supplies the list, the ticks and the toggle.
 * The outer component just keys the inner one by the notice's child, so a notice about another
 * child starts with fresh state.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { switchToPhr } from '#/phr/shared/switchToPhr';
import { usePerson } from '#/phr/shared/usePerson';
import { PersonCarousel } from '#/phr/shared/views/PersonCarousel';
import { useToday } from '#/ui/hooks/useToday';
import { ReplyView } from '#/ui/status/ReplyView';
import { ChildPage } from '../child/ChildPage';
import { ageInDays, isUnderSeven } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { useLateScroll } from '../child/useLateScroll';
import { PhaseGroup } from './PhaseGroup';
import { checkAgeDays, groupsOf } from './phases';
import { useMilestones } from './useMilestones';

/** Of the phase before the current one, so much stays in sight. */
const SCROLL_MARGIN = 100;

type Params = {
  phr?: PhrPerson;
  /** The child that a notice is about, and the phase that it announces. */
  notificationPhrID?: PhrId;
  /**
   * May arrive as text, so it is converted with `Number` before use.
   */
  no_of_days?: number | string;
};

/** What a young child can do at each age. The mother ticks off those of the current phase. */
export function QVDevelopmentalMilestones(props: ScreenProps<Params>) {
  // Another notice can lead to the open screen.
  return <Milestones key={props.route.params?.notificationPhrID} {...props} />;
}

function Milestones({ navigation, route }: ScreenProps<Params>) {
  const { phr, notificationPhrID, no_of_days } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const young = useChildren().filter(isUnderSeven);
  // `times` grows with each choice, so choosing the child already shown still counts as a new
  // occasion to scroll.
  const [chosen, setChosen] = useState<{ id?: PhrId; times: number }>({ times: 0 });
  // A birth date may have been corrected since the page was opened.
  const listed = usePerson(chosen.id ?? (notificationPhrID || (phr ?? young[0])?.phr_id));
  // The id is taken from the carousel's choice first, then the notice, then the route's child,
  // then the first young child. If the family list has nobody with that id, the route's own copy
  // serves.
  const child = listed ?? phr;

  const day = useToday();
  const ownAge = child ? ageInDays(child, day) : 0;
  // The announced phase applies to the child of the notice, or where no child is known. After a
  // switch to another child, that child's own age counts.
  const isNoticed = !child || isSameId(child.phr_id, notificationPhrID);
  // A missing or unreadable number becomes NaN and, like 0, gives way to the child's age. With
  // '60' in a notice about a child of 106 days the age used is 60.
  const age = (isNoticed && Number(no_of_days)) || ownAge;

  const { reply, isReached, toggle } = useMilestones(child?.phr_id);
  // False until the list is there, since there is nothing to scroll to before that. Later it reads
  // like "2 0", then "3 1" after a choice, so it changes with the child and with each choice.
  const occasion = reply.data !== undefined && `${child?.phr_id} ${chosen.times}`;
  const { scrollView, content, target } = useLateScroll(occasion, SCROLL_MARGIN);

  // After a notice, going back leads to the pages of the child now shown, who need not be the one
  // the notice named. Otherwise it is a plain step back.
  const back = () => (notificationPhrID && child ? switchToPhr(child, dispatch) : navigation.goBack());

  // `collapsable={false}` keeps Android from flattening these views away, which would leave the
  // refs without a native view to measure. If no group has the sought phase, none becomes the
  // target. Without a child `onToggle` is undefined, and the groups show plain marks.
  return (
    <ChildPage title={t('childPhases')} child={child} onBack={back}>
      <ReplyView reply={reply}>
        {(stages) => (
          <ScrollView ref={scrollView}>
            <View ref={content} collapsable={false} style={[styles.column, { paddingBottom: bottom + 16 }]}>
              <PersonCarousel
                persons={young}
                shownId={child?.phr_id}
                onChoose={(one) => setChosen(({ times }) => ({ id: one.phr_id, times: times + 1 }))}
              />
              {groupsOf(stages).map((group) => (
                <View
                  key={group.phase}
                  ref={group.phase === checkAgeDays(age) ? target : null}
                  collapsable={false}
                >
                  <PhaseGroup {...group} age={age} isReached={isReached} onToggle={child && toggle} />
                </View>
              ))}
            </View>
          </ScrollView>
        )}
      </ReplyView>
    </ChildPage>
  );
}

const styles = createStyles({ column: { gap: 12, paddingTop: 16 } });
