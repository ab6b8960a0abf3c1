import { askNothingOf } from '#/consultation/flow/checkPopUp';
import type { GoOn } from '#/consultation/flow/goOn';
import { giveBackQuestion, withoutConsultation } from '#/consultation/flow/steps';
import {
  closeStatusOf,
  convertResponseToConsultation,
  metDoctor,
  wasMissed,
} from '#/consultation/shared/consultationRecord';
import { isAskedAnew } from '#/consultation/shared/running';
import { isMeant } from '#/consultation/shared/showConsultationMediums';
import { isBusy, whenFree } from '#/consultation/shared/whenFree';
import type { Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { localMoment } from '#/core/utils/moments';
import { askFirst } from '#/ui/overlays/askFirst';
import { showToast } from '#/ui/overlays/toast';
import { wasCancelledHere } from './closeConsultation';

type End = {
  hasEndedUnseen?: boolean;
  /** Settles once it is known whether the doctor has left any, which are read first. */
  words: Promise<void>;
  next: GoOn;
};

/** Says of a consultation that has ended if no doctor came, or came in vain, and offers the question in a new form. */
export async function tellOfVainWait(
  record: Consultation,
  { hasEndedUnseen, words, next }: End,
): Promise<void> {
  const { questionBody, ...asked } = withoutConsultation(convertResponseToConsultation(record));
  if (metDoctor(record) || !questionBody) return;
  giveBackQuestion({ ...asked, questionBody }, localMoment(record.date_added).valueOf() || undefined);
  const isMissed = wasMissed(record);
  // Who was reached and did not answer reads why in the reasons. Nobody has to give any when the line was gone.
  if (isMissed && !hasEndedUnseen) return;
  if (isMissed) askNothingOf(record.consultation_id);

  const isCancelled = closeStatusOf(record.doctorConference) === 'memberCancelled';
  if (isCancelled && wasCancelledHere(record.consultation_id)) return;
  const title = t(
    isMissed ? 'doctorCameWithoutLine' : isCancelled ? 'waitCancelledElsewhere' : 'waitEndedWithoutDoctor',
  );
  const isSameMember = rememberMember();
  if (isBusy()) showToast(title);
  await words;
  if (!(await whenFree(() => isSameMember() && !isAskedAnew(record)))) return;
  askFirst({ title, yes: t('makeNewConsultation'), no: t('close') }, async () => {
    const isThis = await isMeant(questionBody);
    if (isThis) next({ ...asked, preQuestionBody: questionBody });
    else if (isThis === false) next({ medium: asked.medium });
  });
}
