import { Fragment, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { fromHere } from '#/consultation/shared/whenFree';
import { trackEvent } from '#/core/analytics';
import { courseOfReminder, hasEnded } from '#/core/medicine/course';
import { daysBetween } from '#/core/medicine/frequency';
import { medicineName } from '#/core/medicine/medicineName';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { useEachMinute } from '#/ui/hooks/useToday';
import { EmptySection } from '#/ui/status/EmptySection';
import { NotHere } from '#/ui/status/NotHere';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { AlarmList } from '../AlarmList';
import { confirmDelete } from '../confirmDelete';
import { DueCard, useCard } from '../DueCard';
import type { Notice } from '../due';
import { adviceFor, notesOn, readRecommended } from '../prescribed/recommended';
import { deleteReminder } from '../readReminders';
import { AlarmsAsBefore } from '../shared/AlarmsAsBefore';
import { clockMoved } from '../shared/alarmsClock';
import { askAfterDose } from '../shared/askAboutEnded';
import { useBrands } from '../shared/findBrand';
import { followAlarms } from '../shared/followAlarms';
import { remindedMedicine } from '../shared/sameMedicine';
import { alarmsOf } from './alarmsOf';
import { LastDose } from './LastDose';
import { QVDrugItem } from './QVDrugItem';
import { sayAlarm } from './sayAlarm';

type Props = {
  phrId: PhrId;
  /** Those of all persons. */
  reply: ReturnType<typeof useReply<DrugReminder[]>>;
  /** That was pressed. */
  notice?: Notice;
  /** It was not among them from the beginning. */
  isNoticeGone: boolean;
  navigation: Navigation;
  /** Stands beside the card, also where there are none. */
  children: ReactNode;
};

/** The drug reminders of one person, under the card of the dose that is due. */
export function DrugReminders(props: Props) {
  const { phrId, reply, notice, isNoticeGone, navigation, children } = props;
  const [isEditing, setIsEditing] = useState(false);
  const advice = useReply(() => readRecommended(phrId), phrId);
  const { data: recommended = [] } = advice;
  const hasClockMoved = useEachMinute(() => clockMoved() !== 0);
  const own = reply.data?.filter((one) => isSameId(one.phr_id, phrId));
  const medicines = useBrands(recommended.length > 0 ? (own ?? []).map(remindedMedicine) : []);
  const ringingNow = medicines.filter((_, place) => !hasEnded(own?.[place]?.end_date));
  const ofPerson = own?.map((one, place) => ({
    ...one,
    advice: adviceFor(one, recommended, medicines[place]),
  }));
  // Who reads the morning's insulin first in the evening may take that.
  const eachDose = own?.flatMap((one, place) =>
    (one.drugReminderTimes ?? []).map((dose) => ({
      ...{ ...one, drugReminderTimes: [dose] },
      advice: adviceFor(one, recommended, medicines[place], [dose]),
    })),
  );
  const card = useCard(
    'drugReminders',
    (now) => (eachDose ?? []).flatMap((one) => alarmsOf(asNoticed(one, notice), now)),
    notice,
  );

  const due = (
    <DueCard
      key="due"
      card={card}
      onAnswer={(Token) => {
        trackEvent('Drug Reminder Action', { Token });
        askAfterDose();
      }}
    />
  );
  const others = <Fragment key="others">{children}</Fragment>;
  // A child's dose that is due comes before its mother's next one. But what she records stays where she did so.
  const isOwnFirst = card.isDue || card.answered.length > 0;

  const add = () => {
    setIsEditing(false);
    navigation.navigate('QVDrugsAddEdit', { mode: 'add', phr_id: phrId });
  };
  const edit = (item: DrugReminder) =>
    navigation.navigate('QVDrugsAddEdit', { mode: 'edit', item, changeMode: () => setIsEditing(false) });
  const remove = (item: DrugReminder) => {
    const { qvo_drug_reminder_id: id } = item;
    const onceHere = fromHere();
    confirmDelete(
      sayAlarm(item),
      () => deleteReminder({ id }),
      () => {
        reply.update((all) => all?.filter((one) => one.qvo_drug_reminder_id !== id));
        followAlarms(phrId, remindedMedicine(item), undefined, onceHere);
      },
    );
  };

  return (
    <ReplyView
      reply={{ ...reply, readAt: reply.readAt ?? advice.readAt, data: ofPerson }}
      empty={
        <>
          <View style={styles.others}>{children}</View>
          {isNoticeGone ? (
            <NotHere />
          ) : (
            <EmptySection
              icon="ic_drugs_section"
              title={t('drugReminderAddHint')}
              text={t('drugReminderAddDesc')}
              action={{ label: t('drugReminderAddReminderCTA'), onPress: add }}
            />
          )}
        </>
      }
    >
      {(reminders) => (
        <AlarmList
          title={t('drugReminderScreenSubTitle')}
          silence="medicinesAreSilent"
          isEditing={isEditing}
          onEditing={setIsEditing}
          addLabel={t('drugReminderAddNewReminderCTA')}
          onAdd={add}
          due={card.past.at(-1)?.at.valueOf()}
        >
          {isNoticeGone && <Text style={styles.old}>{t('alarmDeletedElsewhere')}</Text>}
          {hasClockMoved && (
            <Text style={styles.old}>{[t('clockHasMoved'), t('alarmsByOldClock')].join('\n')}</Text>
          )}
          {notesOn(ringingNow, recommended).map((note) => (
            <Text key={note} style={styles.old}>
              {note}
            </Text>
          ))}
          {recommended.map((advice) => (
            <AlarmsAsBefore
              key={advice.consultation_id}
              advice={advice}
              phrId={phrId}
              style={styles.advice}
              // What was prescribed of these since stands on their card.
              reminders={reminders.filter((one) => !one.advice.isNewer)}
              onPress={() =>
                navigation.navigate('QVConsultationDetails', { consultationId: advice.consultation_id })
              }
            />
          ))}
          {!isEditing && (isOwnFirst ? [due, others] : [others, due])}
          {endedLast(reminders).map((item, place) => (
            <QVDrugItem
              key={item.qvo_drug_reminder_id}
              name={medicineName(item)}
              course={courseOfReminder(item)}
              editMode={isEditing}
              isLatest={place === reminders.length - 1}
              onPress={() => edit(item)}
              onDelete={() => remove(item)}
            >
              <LastDose reminder={item} card={card} />
            </QVDrugItem>
          ))}
        </AlarmList>
      )}
    </ReplyView>
  );
}

const styles = createStyles({
  old: { marginBottom: 12, fontSize: '$12n', lineHeight: 24 },
  advice: { marginBottom: 8 },
  others: { paddingTop: 16, paddingHorizontal: 16 },
});

/** This phone may never have read of its day. */
const asNoticed = (one: DrugReminder, { reminderId, sentAt }: Partial<Notice> = {}): DrugReminder =>
  sentAt &&
  isSameId(one.qvo_drug_reminder_id, reminderId) &&
  !(one.next_reminder && daysBetween(one.frequency))
    ? { ...one, former_reminder: isoDay(sentAt) }
    : one;

const endedLast = (reminders: DrugReminder[]): DrugReminder[] =>
  [...reminders].sort((one, other) => Number(hasEnded(one.end_date)) - Number(hasEnded(other.end_date)));
