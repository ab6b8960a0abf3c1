import { askNothingOf } from '#/consultation/flow/checkPopUp';
import type { GoOn } from '#/consultation/flow/goOn';
import { withoutConsultation } from '#/consultation/flow/steps';
import {
  closeStatusOf,
  convertResponseToConsultation,
  neverBegan,
} from '#/consultation/shared/consultationRecord';
import { isBusy, whenFree } from '#/consultation/shared/whenFree';
import type { Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { showToast } from '#/ui/overlays/toast';

type End = { hasEndedUnseen?: boolean; next: GoOn };

/** Says of a consultation that has ended if no doctor came, or came in vain, and offers the question in a new form. */
export async function tellOfVainWait(record: Consultation, { hasEndedUnseen, next }: End): Promise<void> {
  const { questionBody, ...asked } = withoutConsultation(convertResponseToConsultation(record));
  const cameInVain = hasEndedUnseen && closeStatusOf(record.doctorConference) === 'memberUnreachable';
  const hadDoctor = record.location?.name && !neverBegan(record);
  if ((hadDoctor && !cameInVain) || !questionBody) return;

  const title = t(cameInVain ? 'doctorCameWithoutLine' : 'waitEndedWithoutDoctor');
  // Nobody has to say why they did not answer when the line was gone.
  if (cameInVain) askNothingOf(record.consultation_id);
  if (isBusy()) showToast(title);
  if (!(await whenFree(rememberMember()))) return;
  askFirst({ title, yes: t('makeNewConsultation'), no: t('close') }, () =>
    next({ ...asked, preQuestionBody: questionBody }),
  );
}
