import dayjs from 'dayjs';
import { useEffect } from 'react';
import { clockBehind, serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { useEachMinute } from '#/ui/hooks/useToday';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';

/** Some hours are a zone that somebody has set by hand. From here on it is another day, or the other half of it. */
const WRONG_FROM_MS = 11 * 60 * 60 * 1000;

/** Doses, appointments and the weeks of a pregnancy are told by the phone's date. Says the real one until it is set. */
export function useTellOfDate(isMember: boolean): void {
  const isWrong = useEachMinute(() => Math.abs(clockBehind()) >= WRONG_FROM_MS);
  useEffect(() => {
    if (!isWrong || !isMember) return;
    showAlarm({ kind: 'date', say, onPress() {} });
    return () => endAlarms('date');
  }, [isWrong, isMember]);
}

function say() {
  const now = dayjs(serverNow());
  return { text: t('phoneDateIsWrong'), body: t('setPhoneDate', namedDay(now), timeOfDay(now)), hour: '' };
}
