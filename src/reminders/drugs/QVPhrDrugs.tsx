import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getAllDrugReminders } from '#/core/endpoints';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { isChild } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { PersonCarousel } from '#/phr/shared/views/PersonCarousel';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { DrugReminders } from './DrugReminders';

type Params = {
  /** Whose reminders show first, named in any of three ways. The member's own without one. */
  phr?: PhrPerson;
  phrId?: PhrId;
  phr_id?: PhrId;
  /** The kind of record, as for the health record's lists. Reminders are always of brands. */
  api_key?: 'DrugsCommerical';
  api_key2?: string;
  /** Offers the children, too. */
  showSwap?: boolean;
  /** Of the notice that was pressed, and which of its buttons. */
  reminderId?: number | string;
  notificationAction?: string | null;
};

const noticeEvents = new Map([
  ['MedicineTaken', 'Drug Taken'],
  ['dismissAlarm', 'Drug Canceled'],
  ['MedicineSnoozed', 'Drug Snoozed'],
]);

type Props = ScreenProps<Params | undefined>;

/** The drug reminders of one person at a time. */
export const QVPhrDrugs = (props: Props) => <Reminders key={props.route.params?.reminderId} {...props} />;

function Reminders({ navigation, route }: Props) {
  const { phr, phrId, phr_id, showSwap, reminderId, notificationAction } = route.params ?? {};
  const reply = useReply(getAllDrugReminders, '', { onFailure: showAllResponseMessage });
  const own = useOwnPerson();
  const persons = useAppSelector((state) => state.loggedUser?.phrs) ?? [];
  const [chosenId, setChosenId] = useState<PhrId>();
  // A notice names its reminder, and not whose it is.
  const noticed = reply.data?.find((one) => isSameId(one.qvo_drug_reminder_id, reminderId));
  // Its owner stays on show when it is deleted here.
  if (noticed?.phr_id && !chosenId) setChosenId(noticed.phr_id);
  const shownId = chosenId || phrId || phr_id || phr?.phr_id || own?.phr_id;
  usePersonTitle(navigation, t('drugReminderScreenTitle'), shownId);

  const offered = showSwap ? [own ?? [], persons.filter(isChild)].flat() : [];

  useEffect(() => {
    const name = noticeEvents.get(notificationAction ?? '');
    if (name) trackEvent(name);
  }, [notificationAction]);

  if (!shownId) return <PersonsAwaited />;
  return (
    <>
      {offered.length > 1 && (
        <View style={styles.band}>
          <PersonCarousel
            persons={offered}
            shownId={shownId}
            onChoose={(person) => setChosenId(person.phr_id)}
          />
        </View>
      )}
      <DrugReminders
        key={shownId}
        phrId={shownId}
        reply={reply}
        noticedId={reminderId}
        navigation={navigation}
      />
    </>
  );
}

const styles = createStyles({ band: { paddingVertical: 8, backgroundColor: '$componentBackground' } });
