import { useEffect, useEffectEvent, useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { getDrugReminderData } from '#/core/endpoints';
import { events } from '#/core/events';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { isChild } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { ChildrenBand } from './ChildrenBand';
import { DrugReminders } from './DrugReminders';

type Params = {
  /** Whose reminders show first, named in any of three ways. The member's own without one. */
  phr?: PhrPerson;
  phrId?: PhrId;
  phr_id?: PhrId;
  /** The kind of record, as for the health record's lists. Reminders are always of brands. */
  api_key?: 'DrugsCommerical';
  api_key2?: string;
  /** Offers the member's children. */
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

/** The drug reminders of one person at a time. */
export function QVPhrDrugs({ navigation, route }: ScreenProps<Params | undefined>) {
  const { phr, phrId, phr_id, showSwap, reminderId, notificationAction } = route.params ?? {};
  const own = useOwnPerson();
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  const children = (showSwap && persons?.filter(isChild)) || [];
  const [chosenId, setChosenId] = useState<PhrId>();
  const shownId = chosenId || phrId || phr_id || phr?.phr_id || own?.phr_id;
  usePersonTitle(navigation, t('drugReminderScreenTitle'), shownId);

  const choose = (person: PhrPerson) => {
    if (person.phr_id === shownId) return;
    setChosenId(person.phr_id);
    events.emit('reloadReminder');
  };

  useEffect(() => {
    const name = noticeEvents.get(notificationAction ?? '');
    if (name) trackEvent(name);
  }, [notificationAction]);

  const follow = useEffectEvent((ownerId?: PhrId) => {
    const child = children.find((one) => String(one.phr_id) === String(ownerId));
    if (child) choose(child);
  });
  const hasChildren = children.length > 0;
  useEffect(() => {
    if (!reminderId || !hasChildren) return;
    let isWanted = true;
    getDrugReminderData({ id: reminderId }).then(
      ({ code, data }) => isWanted && code === 200 && follow(data?.phr_id),
    );
    return () => {
      isWanted = false;
    };
  }, [reminderId, hasChildren]);

  if (!shownId) return <PersonsAwaited />;
  return (
    <>
      {hasChildren && <ChildrenBand persons={children} shownId={shownId} onChoose={choose} />}
      <DrugReminders key={shownId} phrId={shownId} navigation={navigation} />
    </>
  );
}
