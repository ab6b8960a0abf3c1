import { labs } from '#/core/endpoints/content';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { TrackerLab, TrackerReading } from '#/core/records/trackers';
import { Constants } from '#/core/settings/constants';
import { orLastReading } from '#/core/store/lastReadings';
import { t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { dayOf } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { isRTL } from '#/platform/language';

/** What every request for a `TrackerLab` expands. */
export const TRACKER_EXPANSIONS = 'labUnit,labMessages,iconMedia,conditionTags';

/** What members measure themselves. A low sugar that is to be entered can't wait for a line. */
export const readTrackers = () =>
  orLastReading('trackers', () => labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS }));

/** Nothing but its id tells the blood pressure from other trackers, and the test servers have one of their own. */
export function isBloodPressure(labId: number): boolean {
  const hypertensionLabId = Constants.ProductionMode ? 345 : 270;
  return Number(labId) === hypertensionLabId;
}

export function latestReadingTitle({ name }: TrackerLab): string {
  return isRTL() ? `${t('lastTracker')} ${name}` : `${t('latest')} ${name} ${t('reading')}`;
}

/**
 * Its day as "YYYY-MM-DD", and in words at which hour of that day it was entered: nobody says when it was measured. What
 * was entered on a later day has no hour.
 */
export function takenAt({ lab_date, created_at }: Pick<TrackerReading, 'lab_date' | 'created_at'>): {
  date: string;
  hour: string;
} {
  const entered = localMoment(created_at);
  const enteredOn = formatDate(entered, 'YYYY-MM-DD');
  const date = formatDate(dayOf(lab_date), 'YYYY-MM-DD') || enteredOn;
  return { date, hour: date === enteredOn ? t('enteredAtHour', formatDate(entered, 'HH:mm')) : '' };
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
