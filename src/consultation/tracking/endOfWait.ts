/*
 * Judges from the record of an ended consultation whether a doctor was there, and if not, waits
 * for a free moment to offer another try.
 */
import type { GoOn } from '#/consultation/flow/goOn';
import { withoutConsultation } from '#/consultation/flow/steps';
import { convertResponseToConsultation, neverBegan } from '#/consultation/shared/consultationRecord';
import { isBusy, whenFree } from '#/consultation/shared/whenFree';
import type { Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { showToast } from '#/ui/overlays/toast';

/** Says of a consultation that has ended if no doctor came, and offers the question in a new form. */
export async function tellOfVainWait(record: Consultation, next: GoOn): Promise<void> {
  // Taken out here so that the new request carries the text as `preQuestionBody` only.
  const { questionBody, ...asked } = withoutConsultation(convertResponseToConsultation(record));
  // A doctor's name isn't enough: a consultation that never began still counts as a vain wait.
  const hadDoctor = record.location?.name && !neverBegan(record);
  if (hadDoctor || !questionBody) return;

  const title = t('waitEndedWithoutDoctor');
  // Whoever is busy reads the news at once in a toast and gets the dialog later, or not at all if
  // `whenFree` answers false.
  if (isBusy()) showToast(title);
  if (!(await whenFree(rememberMember()))) return;
  askFirst({ title, yes: t('makeNewConsultation'), no: t('close') }, () =>
    next({ ...asked, preQuestionBody: questionBody }),
  );
}
