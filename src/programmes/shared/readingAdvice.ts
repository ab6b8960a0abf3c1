import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import type { TrackerReading } from '#/core/records/trackers';
import { dangerousPressure, dangerousSugar } from '#/core/settings/medicalFigures';
import { type TextKey, t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Nothing but its unit tells the blood sugar from other trackers. */
const SUGAR = /^(mg|mmol)\/d?l$/i;
const MG_PER_MMOL = 18;

type Reading = Pick<TrackerReading, 'result' | 'unit'>;

/** What to do at once about a dangerous reading, as a text key. */
export function readingAdvice({ result, unit }: Reading, isPregnant = false): TextKey | undefined {
  const [value = 0, diastolic] = result.split('/').map(Number);
  if (diastolic !== undefined) {
    const [highest, highestDiastolic] = dangerousPressure[isPregnant ? 'inPregnancy' : 'usual'];
    return value >= highest || diastolic >= highestDiastolic ? 'warningReadingTracker' : undefined;
  }
  const [, measure] = SUGAR.exec(unit ?? '') ?? [];
  const sugar = measure && (measure.toLowerCase() === 'mmol' ? value * MG_PER_MMOL : value);
  if (sugar && sugar < dangerousSugar.low) return 'lowSugarAdvice';
  return sugar && sugar >= dangerousSugar.high ? 'warningReadingTracker' : undefined;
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
