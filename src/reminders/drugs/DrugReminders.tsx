import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { deleteDrugReminder, getAllDrugReminders } from '#/core/endpoints';
import { courseOfReminder, hasEnded, sayCourse } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { Navigation } from '#/core/routes';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { AlarmList } from '../AlarmList';
import { confirmDelete } from '../confirmDelete';
import { DueCard } from '../DueCard';
import { useDue } from '../useDue';
import { type DueDose, findDueDose, settleDose } from './dueDose';
import { QVDrugItem } from './QVDrugItem';

const ANSWER_DELAY = 3000;

type Props = {
  phrId: PhrId;
  /** The reminder whose notice was pressed. */
  noticedId?: number | string;
  navigation: Navigation;
};

/** The drug reminders of one person, under the card of the next dose. */
export function DrugReminders({ phrId, noticedId, navigation }: Props) {
  const [isEditing, setIsEditing] = useState(false);
  const reply = useReply(getAllDrugReminders, '', { onFailure: showAllResponseMessage });

  const ofPerson = (all: readonly DrugReminder[]) => all.filter((one) => isSameId(one.phr_id, phrId));
  const reminders = reply.data && ofPerson(reply.data);
  const [due, answer] = useDue({
    rows: reply.data,
    isEditing,
    find: (all) => findDueDose(ofPerson(all), noticedId),
    settle: settleDose,
    delay: ANSWER_DELAY,
  });

  const add = () => {
    setIsEditing(false);
    navigation.navigate('QVDrugsAddEdit', { mode: 'add', phr_id: phrId });
  };
  const edit = (item: DrugReminder) =>
    navigation.navigate('QVDrugsAddEdit', { mode: 'edit', item, changeMode: () => setIsEditing(false) });
  const remove = (item: DrugReminder) => {
    const { qvo_drug_reminder_id: id } = item;
    confirmDelete(
      medicineName(item),
      () => deleteDrugReminder({ id }),
      () => reply.update((all) => all.filter((one) => one.qvo_drug_reminder_id !== id)),
    );
  };

  return (
    <ReplyView
      reply={{ ...reply, data: reminders }}
      empty={
        <EmptySection
          icon="ic_drugs_section"
          title={t('drugReminderAddHint')}
          text={t('drugReminderAddDesc')}
          action={{ label: t('drugReminderAddReminderCTA'), onPress: add }}
        />
      }
    >
      {(rows) => (
        <AlarmList
          title={t('drugReminderScreenSubTitle')}
          isEditing={isEditing}
          onEditing={setIsEditing}
          addLabel={t('drugReminderAddNewReminderCTA')}
          onAdd={add}
        >
          {due && (
            <DueCard
              key={`${due.reminder.qvo_drug_reminder_id} ${due.at}`}
              heading={t('phrDrugs_drugs_reminder_title_drug_name')}
              name={medicineName(due.reminder)}
              when={sayDose(due)}
              doneLabel={t('phrDrugs_drugs_reminder_took_drug')}
              onAnswer={(Token) => {
                trackEvent('Drug Reminder Action', { Token });
                answer();
              }}
            />
          )}
          {endedLast(rows).map((item, place) => (
            <QVDrugItem
              key={item.qvo_drug_reminder_id}
              name={medicineName(item)}
              course={courseOfReminder(item)}
              editMode={isEditing}
              isLatest={place === rows.length - 1}
              onPress={() => edit(item)}
              onDelete={() => remove(item)}
            />
          ))}
        </AlarmList>
      )}
    </ReplyView>
  );
}

const endedLast = (reminders: DrugReminder[]): DrugReminder[] =>
  [...reminders].sort((one, other) => Number(hasEnded(one.end_date)) - Number(hasEnded(other.end_date)));

function sayDose({ reminder, dose, day }: DueDose): string {
  const course = courseOfReminder({ ...reminder, next_reminder: day, drugReminderTimes: [dose] });
  return sayCourse(course)
    .doses.map(({ time, text }) => doseText(time, text))
    .join();
}
