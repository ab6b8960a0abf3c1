import dayjs, { type Dayjs } from 'dayjs';

import { isWithDoctor } from '#/consultation/shared/running';
import { medicineName } from '#/core/medicine/medicineName';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { alarmsOf } from '#/reminders/drugs/alarmsOf';
import { lookAt } from '#/reminders/due';
import { readReminders } from '#/reminders/readReminders';
import { type DoseMessage, doseNotice } from '#/reminders/shared/doseNotice';
import { showAlarm } from '#/ui/overlays/alarms';
import { showToast } from '#/ui/overlays/toast';
import { handleNotification } from './handleNotification';
import { noteRing } from './showDrugReminder';

/** Says it in the open app. `message` is what a press opens. */
export async function callToDose(dose: DoseMessage, message: Record<string, unknown>): Promise<void> {
  const session = sessionNumber();
  await noteRing(dose);
  if (session !== sessionNumber()) return;
  const onPress = () => handleNotification({ ...message, skipTimeouts: true });
  const say = (now: Dayjs) => doseNotice(dose, now);
  const { isSettled, text, body } = say(dayjs());
  if (isSettled) showToast(text, { body, onPress });
  // Whoever stays with their doctor takes it afterwards.
  else showAlarm({ kind: 'drugReminder', id: dose.reminderId, say, onPress, staysPressed: isWithDoctor });
}

/** For whoever signs in: nothing has rung here for them while somebody else used the phone. */
export async function askAboutSilentDoses(): Promise<void> {
  const isSameMember = rememberMember();
  const { data = [] } = await readReminders();
  if (!isSameMember()) return;
  const now = dayjs();
  for (const reminder of data) {
    const { shown, isDue } = lookAt(alarmsOf(reminder, now), { now });
    const sentAt = shown[0]?.at.valueOf();
    if (!isDue || !sentAt) continue;
    const { qvo_drug_reminder_id: reminderId } = reminder;
    callToDose(
      { title: medicineName(reminder), body: t('wasDoseTaken'), reminderId, sentAt },
      { redirect_to: 'drugReminder', qvo_drug_reminder_id: reminderId, sentAt },
    );
  }
}
