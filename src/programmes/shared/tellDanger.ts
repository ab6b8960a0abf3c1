import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { getPhrData } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { mayBePregnant, type Reading, readingAdvice } from './readingAdvice';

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
