import dayjs from 'dayjs';
import { findWhenFree, fromHere, whenFree } from '#/consultation/shared/whenFree';
import { deleteDrugReminder } from '#/core/endpoints';
import { courseOfReminder, hasEnded } from '#/core/medicine/course';
import { dosesOf } from '#/core/medicine/doses';
import { medicineName } from '#/core/medicine/medicineName';
import { navigate, rememberScreen } from '#/core/navigation';
import type { DrugReminder } from '#/core/records/reminders';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { isoDay, namedDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { takerName } from '#/phr/shared/shortName';
import { joined } from '#/platform/joined';
import { storage } from '#/platform/storage/fastStore';
import { askWhich } from '#/ui/overlays/askFirst';
import { showToast } from '#/ui/overlays/toast';
import { knownEndOf, PAUSE, readAnswers } from '../answers';
import { readReminders } from '../readReminders';
import { isSameMedicine, remindedMedicine } from './sameMedicine';
import { offerToDeleteRecord, removeAll, ringingFor } from './stopMedicine';

const DAYS_TO_ASK = 14;
/** The day on which the question was asked in vain. */
const PUT_AWAY = 'endPutAway';

/**
 * Prescriptions end, and many of their medicines are for life: whoever relies on an alarm takes no more once it is silent.
 * And what has ended may still stand in the record, for doctors to read. So the member is asked about one after the other,
 * and again each day until they have answered.
 */
export const askAboutEnded = joined(() => askWhen(findWhenFree), sessionNumber);

/** For whoever has just recorded a dose. They open the app when it rings, and after the last one it doesn't. */
export function askAfterDose(): Promise<void> {
  const isStillHere = rememberScreen();
  return askWhen(async (find) => {
    const due = await find();
    return isStillHere() ? due : undefined;
  });
}

type Due = { ended: DrugReminder; reminders: DrugReminder[] };

async function askWhen(first: typeof findWhenFree<Due>): Promise<void> {
  const isSameMember = rememberMember();
  let when = first;
  /** The questions look alike: a second tap on the answer to one must not delete the alarm of the next. */
  const afterPause: typeof first = async (find) => {
    await whenFree(isSameMember);
    await new Promise((resolve) => setTimeout(resolve, PAUSE.drugReminders));
    return findWhenFree(find);
  };
  /** Their forms may be left as they are. Only a longer alarm settles one. */
  const opened: DrugReminder['qvo_drug_reminder_id'][] = [];
  for (;;) {
    const due = await when(async () => {
      if (storage.getString(PUT_AWAY) === isoDay()) return undefined;
      const { data: reminders = [] } = await readReminders();
      const ended = reminders.filter(isOpen).find((one) => !opened.includes(one.qvo_drug_reminder_id));
      return ended && { ended, reminders };
    });
    if (!isSameMember()) return;
    if (!due) break;
    when = afterPause;
    const { ended, reminders } = due;
    const isTaken = await askWhetherTaken(ended);
    if (!isSameMember()) return;
    if (isTaken === undefined) return storage.set(PUT_AWAY, isoDay());
    // It may have an alarm for each weekday.
    const medicine = remindedMedicine(ended);
    const ids = reminders
      .filter(isOpen)
      .filter((one) => isSameId(one.phr_id, ended.phr_id) && isSameMedicine(remindedMedicine(one), medicine))
      .map((one) => one.qvo_drug_reminder_id);
    if (isTaken) {
      opened.push(...ids);
      navigate('QVDrugsAddEdit', { mode: 'edit', item: ended, isTaken: true });
    } else {
      // It rings no more, and would have the family's other phones ask the same, and extend it.
      const onceHere = fromHere();
      if (!(await removeAll(ids, deleteDrugReminder))) return;
      showToast(t('deletedThis', nameOf(ended)));
      await offerToDeleteRecord(ended.phr_id, medicine, reminders, undefined, onceHere);
    }
  }
  if (opened.length > 0) storage.set(PUT_AWAY, isoDay());
}

const nameOf = (ended: DrugReminder): string => doseText(takerName(ended.phr_id), medicineName(ended));

const askWhetherTaken = (ended: DrugReminder): Promise<boolean | undefined> =>
  askWhich(
    t('alarmHasEnded', nameOf(ended), namedDay(ended.end_date)),
    [
      [t('isStillTaken'), true],
      [t('isNotTaken'), false],
    ],
    t('forLifeAskDoctor'),
  );

/** Also on its last day, once that has no more doses. */
const isSilent = (one: DrugReminder): boolean =>
  hasEnded(one.end_date) ||
  (isoDay(one.end_date) === isoDay() && dosesOf(courseOfReminder(one), dayjs()).length === 0);

/** It ended lately, nobody has said why, and nothing else rings for its medicine. */
const isOpen = (one: DrugReminder, _: number, all: DrugReminder[]): boolean =>
  Boolean(one.end_date) &&
  isSilent(one) &&
  isoDay(one.end_date) >= isoDay(today().subtract(DAYS_TO_ASK, 'day')) &&
  !readAnswers('drugReminders')[knownEndOf(one)] &&
  ringingFor(remindedMedicine(one), all, one.phr_id).every(isSilent);
