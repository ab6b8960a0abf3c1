import dayjs from 'dayjs';
import { useEffect } from 'react';
import { isClockWrong, serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { useEachMinute } from '#/ui/hooks/useToday';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';

/** Doses, appointments and the weeks of a pregnancy are told by the phone's date. Says the real one until it is set. */
export function useTellOfDate(isMember: boolean): void {
  const isWrong = useEachMinute(isClockWrong);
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
