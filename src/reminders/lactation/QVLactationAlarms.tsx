import type { Dayjs } from 'dayjs';
import { useEffect, useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { deleteLactationReminder, getLactationReminder } from '#/core/endpoints';
import { dosesOf } from '#/core/medicine/doses';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { LactationAlarm } from '#/core/records/reminders';
import type { Navigation, ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { youngestChild } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { AlarmList } from '../AlarmList';
import { confirmDelete } from '../confirmDelete';
import { DueCard } from '../DueCard';
import type { Alarm } from '../due';
import { kindText } from './kindText';
import { QVAlarmItem } from './QVAlarmItem';

/** Without a person: the youngest child, or else the member. */
type Params = { phr?: PhrPerson; phr_id?: PhrId };

/** The feeding alarms of one person, under the card of the next feeding. */
export function QVLactationAlarms({ navigation, route }: ScreenProps<Params | undefined>) {
  const baby = useAppSelector((state) => youngestChild(state.loggedUser?.phrs));
  const own = useOwnPerson();
  const phrId = route.params?.phr?.phr_id || route.params?.phr_id || (baby ?? own)?.phr_id;
  usePersonTitle(navigation, t('lactationAlarm'), phrId);
  useEffect(() => void trackEvent('Screen Presented', { page: 'Lactation Alarm' }), []);

  return phrId ? <Alarms key={phrId} phr_id={phrId} navigation={navigation} /> : <PersonsAwaited />;
}

function Alarms({ phr_id, navigation }: { phr_id: PhrId; navigation: Navigation }) {
  const [isEditing, setIsEditing] = useState(false);
  const reply = useReply(() => getLactationReminder({ phr_id, sort: 'time', 'per-page': 50 }), phr_id, {
    onFailure: showAllResponseMessage,
  });

  const add = () => {
    setIsEditing(false);
    navigation.navigate('QVAddLactationAlarm', { phr_id });
  };
  const remove = ({ id }: LactationAlarm) =>
    confirmDelete(
      () => deleteLactationReminder({ id }),
      () => reply.update((alarms) => alarms.filter((one) => one.id !== id)),
    );

  return (
    <ReplyView
      reply={reply}
      empty={
        <EmptySection
          icon="ic_alarm_clock"
          title={t('noLactationAlarms')}
          action={{ label: t('addNewReminderCTA'), onPress: add }}
        />
      }
    >
      {(alarms) => (
        <AlarmList
          title={t('LactationAlarmTitle')}
          isEditing={isEditing}
          onEditing={setIsEditing}
          addLabel={t('addNewReminderCTA')}
          onAdd={add}
        >
          {!isEditing && <DueCard kind="lactationReminder" alarmsAt={(now) => feedingsOf(alarms, now)} />}
          {alarms.map((alarm, place) => (
            <QVAlarmItem
              key={alarm.id}
              id={alarm.id}
              time={alarm.time}
              kindOfMilk={kindText(alarm.kind_of_milk)}
              status={alarm.status}
              isLatest={place === alarms.length - 1}
              editMode={isEditing}
              onDelete={() => remove(alarm)}
            />
          ))}
        </AlarmList>
      )}
    </ReplyView>
  );
}

function feedingsOf(alarms: LactationAlarm[], now: Dayjs): Alarm[] {
  const doses = alarms.filter(({ status }) => Number(status) === 1);
  return dosesOf({ doses }, now.subtract(1, 'day'), now.add(1, 'day')).map(
    ({ id, kind_of_milk, day, at }) => ({
      ...{ reminderId: id, day, at, name: kindText(kind_of_milk) },
      key: [id, day].join('/'),
    }),
  );
}
