import type { GoOn } from '#/consultation/flow/goOn';
import { withoutConsultation } from '#/consultation/flow/steps';
import { neverBegan } from '#/consultation/shared/consultationRecord';
import { consultationInfo } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { closeIfCurrent } from './closeConsultation';
import { tracking } from './stopTracking';

/** The server has ended a consultation. True when it closed; who has waited for a doctor in vain is told. */
export function closeEnded(id: number | undefined, next: GoOn): boolean {
  const request = Constants.store?.getState().consultation;
  const { isGivenUp } = tracking;
  if (!closeIfCurrent(id)) return false;
  if (request && !isGivenUp) readEnd(request, next);
  return true;
}

/** On a bad line the app may have missed a doctor who called over the phone network. */
async function readEnd(request: ConsultationRequest, next: GoOn): Promise<void> {
  const isSameMember = rememberMember();
  const { code, data } = await consultationInfo({ id: request.id, expand: 'location,doctorConference' });
  if (code === 200 && data && isSameMember()) tellOfVainWait(request, data, next);
}

/** Says that no doctor came, and offers the same question in a new form. */
export function tellOfVainWait(request: ConsultationRequest, record: Consultation, next: GoOn): void {
  const hadDoctor = (request.doctor || record.location?.name) && !neverBegan(record);
  const { questionBody, ...asked } = withoutConsultation(request);
  if (record.status !== 'closed' || hadDoctor || !request.donePreQ || !questionBody) return;

  askFirst({ title: t('waitEndedWithoutDoctor'), yes: t('makeNewConsultation'), no: t('close') }, () =>
    next({ ...asked, preQuestionBody: questionBody }, 'endOfWait'),
  );
}
