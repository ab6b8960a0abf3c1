import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { type PhrId, type PhrPerson, WIFE } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { PersonCarousel } from '#/phr/shared/PersonCarousel';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { isOwnPerson, lacksWife } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { takerOf } from '../answers';
import { readOrKnown } from '../readReminders';
import { DrugReminders } from './DrugReminders';
import { DueOfOthers } from './DueOfOthers';

type Params = {
  /** Whose reminders show first. The member's own without one. */
  phr?: PhrPerson;
  phrId?: PhrId;
  /** Of the notice that was pressed: when it was sent, and which of its buttons. */
  reminderId?: number | string;
  sentAt?: number;
  notificationAction?: string | null;
};

const noticeEvents = new Map([
  ['MedicineTaken', 'Drug Taken'],
  ['dismissAlarm', 'Drug Canceled'],
  ['MedicineSnoozed', 'Drug Snoozed'],
]);

type Props = ScreenProps<Params | undefined>;

/** The drug reminders of one person at a time, and the way to those of the others. */
export function QVPhrDrugs(props: Props) {
  const { reminderId, sentAt } = props.route.params ?? {};
  return <Reminders key={`${reminderId} ${sentAt}`} {...props} />;
}

function Reminders({ navigation, route }: Props) {
  const { phr, phrId, reminderId, sentAt, notificationAction } = route.params ?? {};
  const [pressedAt] = useState(Date.now);
  const reply = useReply(readOrKnown, '', { onFailure: showAllResponseMessage });
  const own = useOwnPerson();
  const member = useAppSelector((state) => state.loggedUser) ?? {};
  const { phrs = [], unlisted = [] } = member;
  // A notice names its reminder, and not whose it is. That may be deleted by now.
  const [chosenId, setChosenId] = useState(() => takerOf(reminderId));
  const [wasFound, setWasFound] = useState(false);
  const noticed = reply.data?.find((one) => isSameId(one.qvo_drug_reminder_id, reminderId));
  if (noticed && !wasFound) {
    setWasFound(true);
    setChosenId(noticed.phr_id);
  }
  const shownId = chosenId || phrId || phr?.phr_id || own?.phr_id;
  usePersonTitle(navigation, t('drugReminderScreenTitle'), shownId);

  // The pregnancy edition lists no grown relatives, and rings for a father too.
  const rings = ({ phr_id }: PhrPerson) => reply.data?.some((one) => isSameId(one.phr_id, phr_id));
  const persons = [...phrs, ...unlisted.filter(rings)];
  // Also who has none yet: a medicine that is added under another's name is told to the wrong person's doctor.
  const family = [own ?? [], persons.filter((one) => !isOwnPerson(one))].flat();

  useEffect(() => {
    const name = noticeEvents.get(notificationAction ?? '');
    if (name) trackEvent(name);
  }, [notificationAction]);

  const add = (person?: PhrPerson) =>
    navigation.navigate('QVAddEditPHRPerson', {
      phr: person,
      source: 'drug reminders',
      refreshData: (added?: PhrPerson) => setChosenId(added?.phr_id),
    });

  if (!shownId) return <PersonsAwaited />;
  return (
    <>
      {reply.data && family.length > 1 && (
        <ScrollView style={styles.band} contentContainerStyle={styles.persons}>
          <PersonCarousel
            persons={family}
            shownId={shownId}
            onChoose={(person) => setChosenId(person.phr_id)}
          />
        </ScrollView>
      )}
      {/* Else a child's syrup would be set as its mother's own medicine, and doctors would read it so. */}
      {reply.data && lacksWife(member) && (
        <TextButton
          label={t('medicineOfWife')}
          onPress={() => add({ phr_relation_type_id: WIFE })}
          style={styles.another}
        />
      )}
      {reply.data && family.length === 1 && (
        <TextButton
          label={t(pregnancyValue('medicineOfChild', 'medicineOfAnother'))}
          onPress={() => add()}
          style={styles.another}
        />
      )}
      <DrugReminders
        key={shownId}
        phrId={shownId}
        reply={reply}
        notice={reminderId === undefined ? undefined : { reminderId, sentAt, pressedAt }}
        isNoticeGone={reminderId !== undefined && !wasFound}
        navigation={navigation}
      >
        <DueOfOthers
          persons={family.filter((one) => !isSameId(one.phr_id, shownId))}
          reminders={reply.data}
          namesAll={!reply.data?.some((one) => isSameId(one.phr_id, shownId))}
          onOpen={setChosenId}
        />
      </DrugReminders>
    </>
  );
}

const styles = createStyles({
  // For a screen reader all persons stand there, and in the largest letters they would leave the medicines no room.
  band: { flexGrow: 0, maxHeight: '40%', backgroundColor: '$componentBackground' },
  persons: { paddingVertical: 8 },
  another: { alignSelf: 'flex-start', marginHorizontal: 8 },
});
