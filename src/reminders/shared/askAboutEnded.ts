import { findWhenFree, fromHere, whenFree } from '#/consultation/shared/whenFree';
import { courseOfReminder, dosesText } from '#/core/medicine/course';
import { medicineNames } from '#/core/medicine/medicineName';
import { navigate, rememberScreen } from '#/core/navigation';
import type { DrugReminder } from '#/core/records/reminders';
import { rememberMember } from '#/core/session/rememberMember';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isoDay, namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { isEndOpen, keepAnswer, PAUSE, readAnswers } from '../answers';
import { isSilent } from '../drugs/alarmsOf';
import { alarmName, sayAlarm } from '../drugs/sayAlarm';
import { shareHour } from '../drugs/secondAlarm';
import { readForGoingOn } from '../prescribed/recommended';
import { deleteReminder, readReminders, readRemindersOnce, ringing, ringingFor } from '../readReminders';
import { isOfOneName, isSameMedicine, remindedMedicine } from './sameMedicine';
import { offerToDeleteRecord, removeAll } from './stopMedicine';

/** The day on which the question was asked in vain. */
const PUT_AWAY = 'endPutAway';

/**
 * Prescriptions end, and many of their medicines are for life: whoever relies on an alarm takes no more once it is silent.
 * And what has ended may still stand in the record, for doctors to read. So the member is asked about one after the other,
 * and again each day until they have answered.
 */
export const askAboutEnded = (): Promise<void> => askWhen(findWhenFree);

/** For whoever has just recorded a dose. They open the app when it rings, and after the last one it doesn't. */
export function askAfterDose(): Promise<void> {
  const isStillHere = rememberScreen();
  return askWhen(async (find) => {
    const due = await find();
    return isStillHere() ? due : findWhenFree(find);
  });
}

type Due = { ended: DrugReminder; reminders: DrugReminder[] } & Awaited<ReturnType<typeof readForGoingOn>>;

/** Only the last to begin goes on: two would ask the same, and one right upon the answer to the other. */
let rounds = 0;

async function askWhen(first: typeof findWhenFree<Due>): Promise<void> {
  const isSameMember = rememberMember();
  const round = ++rounds;
  /** The questions look alike: a second tap on the answer to one must not delete the alarm of the next. */
  const afterPause: typeof first = async (find) => {
    await whenFree(isSameMember);
    await new Promise((resolve) => setTimeout(resolve, PAUSE.drugReminders));
    return findWhenFree(find);
  };
  for (let when = first; ; when = afterPause) {
    const due = await when(async () => {
      if (storage.getString(PUT_AWAY) === isoDay()) return undefined;
      const { data: reminders = [] } = await readRemindersOnce();
      const ended = reminders.find(isOpen);
      return ended && { ended, reminders, ...(await readForGoingOn(ended)) };
    });
    if (!due || !isSameMember() || round !== rounds) return;
    const { ended, reminders, said, amounts, doses } = due;
    const medicine = remindedMedicine(ended);
    const isOfIt = (one: DrugReminder) => isSameMedicine(remindedMedicine(one), medicine);
    const others = ringing(reminders, ended.phr_id).filter(
      (one) => !isSilent(one) && isOfOneName(remindedMedicine(one), medicine),
    );
    const goesOn = others.some(isOfIt);
    const isTaken = await (goesOn ? askAboutDose : askWhetherTaken)(ended, said, others);
    if (!isSameMember()) return;
    if (isTaken === undefined) return storage.set(PUT_AWAY, isoDay());
    // It may have an alarm for each weekday.
    const open = reminders
      .filter(isOpen)
      .filter((one) => one === ended || (!goesOn && isSameId(one.phr_id, ended.phr_id) && isOfIt(one)));
    const ids = open.map((one) => one.qvo_drug_reminder_id);
    if (isTaken === 'later')
      for (const one of open) keepAnswer('drugReminders', openedToday(one), { at: Date.now() });
    else if (isTaken) {
      for (const one of open)
        keepAnswer('drugReminders', one === ended ? openedToday(one) : isNext(one), { at: Date.now() });
      // At another hour they don't ring together, unless one is moved.
      const beside = others
        .filter((one) => !isOfIt(one) || shareHour(one, ended))
        .map((one) => one.qvo_drug_reminder_id);
      const rungFor = [...open, ...others].flatMap(({ drugReminderTimes }) => drugReminderTimes ?? []).length;
      const more = amounts && doses - rungFor;
      navigate('QVDrugsAddEdit', { mode: 'edit', item: ended, isTaken: true, beside, amounts, more });
    } else {
      // It rings no more, and would have the family's other phones ask the same, and extend it.
      const onceHere = fromHere();
      const now = await readReminders();
      if (now.code !== 200) return showAllResponseMessage(now);
      // One of them may have extended it while the question stood here.
      const extended = now.data?.find((one) => ids.includes(one.qvo_drug_reminder_id) && !isSilent(one));
      if (extended) return QVAlert.show({ title: t('alarmChangedElsewhere'), body: sayAlarm(extended) });
      if (!(await removeAll(ids, deleteReminder))) return;
      showToast(t('deletedThis', alarmName(ended)));
      // On its last day it would still count as one that rings.
      const left = reminders.filter((one) => !ids.includes(one.qvo_drug_reminder_id));
      await offerToDeleteRecord(ended.phr_id, medicine, left, undefined, onceHere);
    }
  }
}

/** Of a medicine that goes on, the alarm of one hour or weekday. Whoever relies on it would leave out that dose alone. */
function askAboutDose(
  ended: DrugReminder,
  said: string,
  others: DrugReminder[],
): Promise<boolean | undefined> {
  return askWhich(
    t(
      'doseHasEnded',
      doseText(alarmName(ended), dosesText(courseOfReminder(ended))),
      namedDay(ended.end_date),
    ),
    [
      [t('isStillTaken'), true],
      [t('isNotTaken'), false],
    ],
    [said && `${t('asPrescribed')}\n${said}\n`, t('ringsBeside'), ...others.map((one) => sayAlarm(one))]
      .filter(Boolean)
      .join('\n'),
  );
}

/**
 * Its next step may begin today. A new strength often gets a new alarm, and whoever says that the old one is taken too, takes
 * both.
 */
function askWhetherTaken(
  ended: DrugReminder,
  said: string,
  others: DrugReminder[],
): Promise<boolean | 'later' | undefined> {
  const [name, day] = [alarmName(ended), namedDay(ended.end_date)];
  const prescribed = said && `${t('asPrescribed')}\n${said}\n`;
  if (others.length === 0)
    return askWhich<boolean | 'later'>(
      t('alarmHasEnded', name, day),
      [
        [t('isStillTaken'), true],
        [t('isNotTaken'), false],
        // Of a pill that pauses for a week, both would be wrong.
        [t('isTakenAfterBreak'), 'later'],
      ],
      [prescribed, t('forLifeAskDoctor'), t('noteEndOfBreak')].filter(Boolean).join('\n'),
    );
  return askWhich(
    t('oldAlarmHasEnded', name, day, medicineNames(others)),
    [
      [t('isReplaced'), false],
      [t('bothAreTaken'), true],
    ],
    [prescribed, ...others.map((one) => `${sayAlarm(one)}\n`), t('bothMayBeTooMuch')]
      .filter(Boolean)
      .join('\n'),
  );
}

/** The entry of one whose form was opened, which may have been left as it was, or that pauses. Only a longer alarm settles it. */
const openedToday = ({ qvo_drug_reminder_id: id }: DrugReminder): string => `${id}/opened ${isoDay()}`;

/** The entry of one whose medicine is still taken, by the word on another alarm of it. It is asked about once that one rings. */
const isNext = (one: DrugReminder): string => `${one.qvo_drug_reminder_id}/next ${isoDay(one.end_date)}`;

/** It ended lately, nobody has said why, and nothing else rings for its doses. */
function isOpen(one: DrugReminder, _: number, all: DrugReminder[]): boolean {
  const answers = readAnswers('drugReminders');
  if (!one.end_date || !isSilent(one) || !isEndOpen(one) || answers[openedToday(one)]) return false;
  const others = ringingFor(remindedMedicine(one), all, one.phr_id).filter((other) => !isSilent(other));
  const next = answers[isNext(one)];
  if (next) return others.length > 0 || isoDay(next.at) !== isoDay();
  // Those of one course are asked about together, once the last of them is over.
  const endsWithIt = ({ end_date }: DrugReminder) => end_date && isoDay(end_date) === isoDay(one.end_date);
  return !others.some((other) => shareHour(other, one) || endsWithIt(other));
}
