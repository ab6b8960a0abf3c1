import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getDrugReminderData } from '#/core/endpoints';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { PersonCarousel } from '#/phr/shared/PersonCarousel';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { isChild } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { DrugReminders } from './DrugReminders';

type Params = {
  /** Whose reminders show first, named in any of three ways. The member's own without one. */
  phr?: PhrPerson;
  phrId?: PhrId;
  phr_id?: PhrId;
  /** The kind of record, as for the health record's lists. Reminders are always of brands. */
  api_key?: 'DrugsCommerical';
  api_key2?: string;
  /** Offers the member and their children. */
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
export function QVPhrDrugs(props: Props) {
  const { reminderId } = props.route.params ?? {};
  return reminderId ? (
    <RemindersOfNotice key={reminderId} {...props} reminderId={reminderId} />
  ) : (
    <Reminders {...props} />
  );
}

/** A notice names its reminder, and not whose it is. */
function RemindersOfNotice({ reminderId, ...props }: Props & { reminderId: number | string }) {
  const reminder = useReply(() => getDrugReminderData({ id: reminderId }), reminderId);
  // It may have been deleted since.
  if (isRefusal(reminder.failure?.code)) return <Reminders {...props} />;
  return <ReplyView reply={reminder}>{({ phr_id }) => <Reminders {...props} ownerId={phr_id} />}</ReplyView>;
}

function Reminders({ navigation, route, ownerId }: Props & { ownerId?: PhrId }) {
  const { phr, phrId, phr_id, showSwap, notificationAction } = route.params ?? {};
  const own = useOwnPerson();
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  const offered = showSwap ? [own ?? [], persons?.filter(isChild) ?? []].flat() : [];
  const [chosenId, setChosenId] = useState(ownerId);
  const shownId = chosenId || phrId || phr_id || phr?.phr_id || own?.phr_id;
  usePersonTitle(navigation, t('drugReminderScreenTitle'), shownId);

  const choose = (person: PhrPerson) => {
    if (isSameId(person.phr_id, shownId)) return;
    setChosenId(person.phr_id);
  };

  useEffect(() => {
    const name = noticeEvents.get(notificationAction ?? '');
    if (name) trackEvent(name);
  }, [notificationAction]);

  if (!shownId) return <PersonsAwaited />;
  return (
    <>
      {offered.length > 1 && (
        <View style={styles.band}>
          <PersonCarousel persons={offered} shownId={shownId} onChoose={choose} />
        </View>
      )}
      <DrugReminders
        key={shownId}
        phrId={shownId}
        noticedId={route.params?.reminderId}
        navigation={navigation}
      />
    </>
  );
}

const styles = createStyles({ band: { paddingVertical: 8, backgroundColor: '$componentBackground' } });
