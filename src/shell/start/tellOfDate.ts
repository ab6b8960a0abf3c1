import dayjs from 'dayjs';
import { atLogout } from '#/core/session/atLogout';
import { serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';

/** Some hours are a zone that somebody has set by hand. From here on it is another day, or the other half of it. */
const WRONG_FROM_MS = 11 * 60 * 60 * 1000;

let isTold = false;
atLogout(() => {
  isTold = false;
});

/** Doses, appointments and the weeks of a pregnancy are told by the phone's date. Comes after an answer, which has the real one. */
export function tellOfDate(): void {
  const isWrong = Math.abs(serverNow() - Date.now()) >= WRONG_FROM_MS;
  if (isWrong === isTold) return;
  isTold = isWrong;
  if (!isWrong) return void endAlarms('date');
  const say = () => {
    const now = dayjs(serverNow());
    return { text: t('phoneDateIsWrong'), body: t('setPhoneDate', namedDay(now), timeOfDay(now)), hour: '' };
  };
  showAlarm({ kind: 'date', say, onPress() {} });
}
