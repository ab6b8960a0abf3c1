import dayjs, { type Dayjs } from 'dayjs';

import { isWithDoctor } from '#/consultation/shared/running';
import { hasEnded } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import { navigate } from '#/core/navigation';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { answeredOf } from '#/reminders/answers';
import { alarmsOf } from '#/reminders/drugs/alarmsOf';
import { lookAt } from '#/reminders/due';
import { readReminders } from '#/reminders/readReminders';
import { alarmsGoByThisClock, clockMoved } from '#/reminders/shared/alarmsClock';
import { type DoseMessage, doseNotice } from '#/reminders/shared/doseNotice';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { showToast } from '#/ui/overlays/toast';
import { handleNotification } from './handleNotification';
import { noteRing } from './showDrugReminder';

/** Says in the open app that an alarm rings. `message` is what a press opens. */
export async function callToDose(dose: DoseMessage, message: Record<string, unknown>): Promise<void> {
  const session = sessionNumber();
  await noteRing(dose);
  if (session === sessionNumber()) tellOfDose(dose, message);
}

function tellOfDose(dose: DoseMessage, message: Record<string, unknown>, ofSeveral?: string): void {
  const onPress = () => handleNotification({ ...message, skipTimeouts: true });
  const say = (now: Dayjs) => doseNotice(dose, now);
  const { isSettled, text, body } = say(dayjs());
  if (isSettled) {
    showToast(text, { body, onPress });
    return;
  }
  const { reminderId: id } = dose;
  // What a start has asked about has other words than its message, which may come later: that would look like two doses.
  if (id) endAlarms('drugReminder', id);
  // Whoever stays with their doctor takes it afterwards.
  showAlarm({ kind: 'drugReminder', id, say, onPress, ofSeveral, staysPressed: isWithDoctor });
}

/**
 * For a start, a return to the app or a sign-in. Nothing has rung here while somebody else used the phone, what rang in the
 * background may have been wiped away unread, and a notice in the open app goes with the app, which a full phone soon ends.
 * Each dose is asked about once: many never answer.
 */
export async function askAboutMissedDoses(): Promise<void> {
  const isSameMember = rememberMember();
  const known = Constants.store?.getState().phrData.reminders?.all;
  const reminders = known ?? (await readReminders()).data;
  if (!reminders || !isSameMember()) return;
  if (reminders.some(({ end_date }) => !hasEnded(end_date))) tellOfClock();
  const now = dayjs();
  const askedAt = storage.getNumber('dosesAsked') ?? 0;
  storage.set('dosesAsked', now.valueOf());
  for (const reminder of reminders) {
    const { qvo_drug_reminder_id: reminderId } = reminder;
    // Whoever never records any would read the question at each start.
    const hours = answeredOf(reminderId).length > 0 ? undefined : HOURS_TO_ASK_ABOUT_DOSE;
    const { shown, isDue } = lookAt(alarmsOf(reminder, now), { now, hours });
    const sentAt = shown[0]?.at.valueOf();
    if (!isDue || !sentAt || sentAt <= askedAt) continue;
    tellOfDose(
      { title: medicineName(reminder), body: t('wasDoseTaken'), reminderId, sentAt },
      { redirect_to: 'drugReminder', qvo_drug_reminder_id: reminderId, sentAt },
      t('whichWereTaken'),
    );
  }
}

/** Whoever has travelled would wait for the next alarm in vain. */
function tellOfClock(): void {
  const moved = clockMoved();
  const isTold = storage.getNumber('clockTold') === moved;
  storage.set('clockTold', moved);
  // A journey begins from the summer time, too.
  if (!moved) alarmsGoByThisClock();
  if (!moved || isTold) return;
  const say = () => ({ text: t('clockHasMoved'), body: t('alarmsByOldClock') });
  showAlarm({ kind: 'clock', say, onPress: () => navigate('QVPhrDrugs') });
}
