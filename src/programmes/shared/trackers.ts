import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';
import { localMoment } from '#/core/time/moments';
import { isRTL } from '#/platform/language';

/** What every request for a `TrackerLab` expands. */
export const TRACKER_EXPANSIONS = 'labUnit,labMessages,iconMedia,conditionTags';

/** Nothing but its id tells the blood pressure from other trackers, and the test servers have one of their own. */
export function isBloodPressure(labId: number): boolean {
  const hypertensionLabId = Constants.ProductionMode ? 345 : 270;
  return Number(labId) === hypertensionLabId;
}

export function latestReadingTitle({ name }: TrackerLab): string {
  return isRTL() ? `${t('lastTracker')} ${name}` : `${t('latest')} ${name} ${t('reading')}`;
}

/**
 * "YYYY-MM-DD" and "HH:mm" on the phone's clock. An older result, which was entered in the health record, has its own
 * day and no time.
 */
export function takenAt({ lab_date, created_at }: TrackerReading): { date: string; time: string } {
  const entered = localMoment(created_at);
  const enteredOn = formatDate(entered, 'YYYY-MM-DD');
  const date = formatDate(dayOf(lab_date), 'YYYY-MM-DD') || enteredOn;
  return { date, time: date === enteredOn ? formatDate(entered, 'HH:mm') : '' };
}

/** What the entry screen needs to know for a new reading of this person. */
export function newReadingParams(lab: TrackerLab, phrId: PhrId) {
  return {
    phrId,
    qvo_lab_id: lab.qvo_lab_id,
    labToShow: lab,
    question: `${t('enterTheTrack')}  ${lab.name}`,
    unit: lab.labUnit?.unit ?? null,
  };
}

/** Opens the entry screen. */
export function enterReading(lab: TrackerLab, phrId: PhrId): void {
  navigate('QVAddNewTrack', newReadingParams(lab, phrId));
}
