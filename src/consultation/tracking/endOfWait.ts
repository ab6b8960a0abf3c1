import type { GoOn } from '#/consultation/flow/goOn';
import { withoutConsultation } from '#/consultation/flow/steps';
import { convertResponseToConsultation, neverBegan } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';

/** Says of a consultation that has ended if no doctor came, and offers the same question in a new form. */
export function tellOfVainWait(record: Consultation, next: GoOn): void {
  const { questionBody, ...asked } = withoutConsultation(convertResponseToConsultation(record));
  const hadDoctor = record.location?.name && !neverBegan(record);
  if (hadDoctor || !questionBody) return;

  askFirst({ title: t('waitEndedWithoutDoctor'), yes: t('makeNewConsultation'), no: t('close') }, () =>
    next({ ...asked, preQuestionBody: questionBody }, 'endOfWait'),
  );
}
