import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { deleteDrugReminder, getDrugsReminder } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { Navigation } from '#/core/routes';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { convertTo12 } from '#/core/utils/dates';
import { PhrRecordEngines } from '#/phr/shared/PhrRecordEngines';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { AlarmList } from '../AlarmList';
import { confirmDelete } from '../confirmDelete';
import { DueCard } from '../DueCard';
import { useDue } from '../useDue';
import { dosesOf, findDueDose, quantityText, settleDose } from './doses';
import { QVDrugItem } from './QVDrugItem';

const ANSWER_DELAY = 3000;

const nameOf = (reminder: DrugReminder) => PhrRecordEngines.DrugsCommerical.getInfo(reminder).name;

/** The drug reminders of one person, under the card of the next dose. */
export function DrugReminders({ phrId, navigation }: { phrId: PhrId; navigation: Navigation }) {
  const [isEditing, setIsEditing] = useState(false);
  const reply = useReply(
    () => getDrugsReminder({ expand: 'drugCommercial,drugReminderTimes', 'per-page': 50 }),
    '',
    {
      onFailure: showAllResponseMessage,
    },
  );

  const ofPerson = (all: readonly DrugReminder[]) =>
    all.filter((one) => String(one.phr_id) === String(phrId));
  const reminders = reply.data && ofPerson(reply.data);
  const [due, answer] = useDue({
    rows: reply.data,
    isEditing,
    find: (all) => findDueDose(ofPerson(all)),
    settle: settleDose,
    delay: ANSWER_DELAY,
  });

  const changeMode = () => setIsEditing(false);
  const add = () => {
    changeMode();
    navigation.navigate('QVDrugsAddEdit', { mode: 'add', phr_id: phrId, changeMode });
  };
  // Until the list has been read again, a row may show doses that have just been changed.
  const edit = (item: DrugReminder) => {
    if (reply.failure) reply.reload();
    else if (!reply.isLoading && !reply.isOld)
      navigation.navigate('QVDrugsAddEdit', { mode: 'edit', item, changeMode });
  };
  const remove = (item: DrugReminder) => {
    const { qvo_drug_reminder_id: id } = item;
    confirmDelete(
      nameOf(item),
      () => deleteDrugReminder({ id }),
      () => {
        if (reminders?.length === 1) changeMode();
        reply.update((all) => all.filter((one) => one.qvo_drug_reminder_id !== id));
      },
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
              heading={t('phrDrugs_drugs_reminder_title_drug_name')}
              name={nameOf(due.reminder)}
              when={doseText(convertTo12(due.dose.time, true, true), quantityText(due.dose.quantity))}
              doneLabel={t('phrDrugs_drugs_reminder_took_drug')}
              onAnswer={(Token) => {
                trackEvent('Drug Reminder Action', { Token });
                answer();
              }}
            />
          )}
          {rows.map((item) => (
            <QVDrugItem
              key={item.qvo_drug_reminder_id}
              name={nameOf(item)}
              subTitle={dosesOf(item)}
              editMode={isEditing}
              isLatest={item === rows.at(-1)}
              onPress={() => edit(item)}
              onDelete={() => remove(item)}
            />
          ))}
        </AlarmList>
      )}
    </ReplyView>
  );
}
