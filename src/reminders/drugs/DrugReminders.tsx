/*
 * Lists the drug reminders of one person, picked out of a reply that holds those of all persons.
 * The filtered reply goes to ReplyView, and its reminders feed both the due card and the rows
 * below it. Edit mode takes the due card away and lets rows be opened or deleted. A deletion
 * changes the shared reply, from which the list is then drawn again.
 */
import type { Dayjs } from 'dayjs';
import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { deleteDrugReminder } from '#/core/endpoints';
import { courseOfReminder, sayCourse } from '#/core/medicine/course';
import { dosesOf } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import type { useReply } from '#/ui/hooks/useReply';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { AlarmList } from '../AlarmList';
import { confirmDelete } from '../confirmDelete';
import { DueCard } from '../DueCard';
import type { Alarm } from '../due';
import { QVDrugItem } from './QVDrugItem';

type Props = {
  phrId: PhrId;
  /** Those of all persons. */
  reply: ReturnType<typeof useReply<DrugReminder[]>>;
  /** The reminder whose notice was pressed. */
  noticedId?: number | string;
  navigation: Navigation;
};

/** The drug reminders of one person, under the card of the dose that is due. */
export function DrugReminders({ phrId, reply, noticedId, navigation }: Props) {
  const [isEditing, setIsEditing] = useState(false);
  // Stays undefined while there is no data, so a reply still to come is not taken for a person
  // without reminders.
  const ofPerson = reply.data?.filter((one) => isSameId(one.phr_id, phrId));

  const add = () => {
    // Left before the form opens, so that the list is out of edit mode on return.
    setIsEditing(false);
    navigation.navigate('QVDrugsAddEdit', { mode: 'add', phr_id: phrId });
  };
  // Here edit mode stays on until the opened screen calls changeMode.
  const edit = (item: DrugReminder) =>
    navigation.navigate('QVDrugsAddEdit', { mode: 'edit', item, changeMode: () => setIsEditing(false) });
  const remove = (item: DrugReminder) => {
    const { qvo_drug_reminder_id: id } = item;
    // The row goes only after the server has answered 204. The filter runs over the whole reply
    // and not over ofPerson, or the reminders of the other persons would be dropped with it.
    confirmDelete(
      () => deleteDrugReminder({ id }),
      () => reply.update((all) => all.filter((one) => one.qvo_drug_reminder_id !== id)),
    );
  };

  // Only the data is replaced. The rest of the reply is passed on as it came.
  return (
    <ReplyView
      reply={{ ...reply, data: ofPerson }}
      empty={
        <EmptySection
          icon="ic_drugs_section"
          title={t('drugReminderAddHint')}
          text={t('drugReminderAddDesc')}
          action={{ label: t('drugReminderAddReminderCTA'), onPress: add }}
        />
      }
    >
      {(reminders) => (
        <AlarmList
          title={t('drugReminderScreenSubTitle')}
          isEditing={isEditing}
          onEditing={setIsEditing}
          addLabel={t('drugReminderAddNewReminderCTA')}
          onAdd={add}
        >
          {!isEditing && (
            <DueCard
              kind="drugReminders"
              alarmsAt={(now) => reminders.flatMap((one) => alarmsOf(one, now))}
              noticedId={noticedId}
              onAnswer={(Token) => trackEvent('Drug Reminder Action', { Token })}
            />
          )}
          {reminders.map((item, place) => (
            <QVDrugItem
              key={item.qvo_drug_reminder_id}
              name={medicineName(item)}
              course={courseOfReminder(item)}
              editMode={isEditing}
              isLatest={place === reminders.length - 1}
              onPress={() => edit(item)}
              onDelete={() => remove(item)}
            />
          ))}
        </AlarmList>
      )}
    </ReplyView>
  );
}

/**
 * Turns one reminder into the alarms that DueCard works with. It is called again for each moment
 * the card asks about, so it must depend on nothing but its arguments.
 */
function alarmsOf(reminder: DrugReminder, now: Dayjs): Alarm[] {
  const { qvo_drug_reminder_id: reminderId } = reminder;
  // The moment handed to dosesOf lies a day back: at 08:00 on the 10th it is 08:00 on the 9th. The
  // key joins reminder, dose time and day, so for reminder 7 and time 3 it starts with 7/3/ and
  // the day tells the same dose of two days apart. For the amount, sayCourse gets a course of this
  // single dose, so its first text is the one wanted.
  return dosesOf(courseOfReminder(reminder), now.subtract(1, 'day')).map((dose) => ({
    ...{ reminderId, day: dose.day, at: dose.at, name: medicineName(reminder) },
    key: [reminderId, dose.qvo_drug_reminder_time_id, dose.day].join('/'),
    amount: sayCourse({ doses: [dose] }).doses[0]?.text,
  }));
}
