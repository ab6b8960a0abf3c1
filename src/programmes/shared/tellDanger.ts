import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { labs } from '#/core/endpoints/content';
import { getPhrData } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import type { NewRecord } from '#/phr/shared/recordLists';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { mayBePregnant, type Reading, readingAdvice, unitMeant } from './readingAdvice';
import { isBloodPressure, TRACKER_EXPANSIONS } from './trackers';

/** Whoever has just measured something dangerous hears what to do at once: a line may be slow, or dead. */
export async function tellDanger(
  phrId: PhrId,
  reading: Reading,
  isMan = false,
): Promise<TextKey | undefined> {
  const advice = readingAdvice(reading) ?? (isMan ? undefined : await adviceInPregnancy(phrId, reading));
  if (advice) showAdvice(advice);
  return advice;
}

async function adviceInPregnancy(phrId: PhrId, reading: Reading): Promise<TextKey | undefined> {
  const advice = readingAdvice(reading, true);
  if (!advice) return undefined;
  const { code, data } = await getPhrData({ id: phrId, expand: 'phrPregnancy' });
  return code !== 200 || mayBePregnant(data) ? advice : undefined;
}

/** The same for a result of today that is entered in the health record. */
export async function tellDangerIn(
  phrId: PhrId,
  { id: labId }: NewRecord,
  { result, lab_date }: { result?: string; lab_date?: string },
  isMan: boolean,
): Promise<TextKey | undefined> {
  if (!result || (lab_date && lab_date !== isoDay())) return undefined;
  if (isBloodPressure(Number(labId))) return tellDanger(phrId, { result }, isMan);
  const { data } = await labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS });
  const tracker = data?.find(({ qvo_lab_id }) => isSameId(qvo_lab_id, labId));
  const unit = tracker && unitMeant(result, tracker.labUnit?.unit ?? '');
  return unit ? tellDanger(phrId, { result, unit }, isMan) : undefined;
}

/** It may be the only word of a danger that the person hears, so it stands until it is answered. */
export function showAdvice(advice: TextKey, body?: string): void {
  QVAlert.show({
    title: t(advice),
    body,
    verticalButtons: true,
    buttons: [
      {
        label: t('callDoctorNow'),
        action: (close) => {
          close();
          showConsultationMediums();
        },
      },
      { label: t('ok'), secondary: true, action: (close) => close() },
    ],
  });
}
