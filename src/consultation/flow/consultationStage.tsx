import { readPinCodeRequest, removePinCodeRequest, secondsLeft } from '#/account/shared/pinCodeRequest';
import { preQuestionsOf, readForQuestions } from '#/consultation/pre_questions/missingAnswers';
import { IN_APP_CALLS, isCall } from '#/consultation/shared/consultationRecord';
import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { startConsultation } from '#/consultation/start/startConsultation';
import { look } from '#/consultation/tracking/look';
import { followUpConsultations } from '#/core/endpoints';
import { popToTop } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { hasLeftFamily } from '#/core/session/family';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors, keepQuestion, postConsultation, removeAfterPlan } from '#/core/store/actions';
import { within } from '#/core/utils/within';
import { isRenewedByCard } from '#/subscriptions/shared/planRules';
import { QVRenewSubscription } from '#/subscriptions/shared/QVRenewSubscription';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import type { GoOn, Pass, StageAnswer, Verdict } from './goOn';
import { putAwayLeft } from './guestsQuestion';
import { initConsultation, wasLeft } from './initConsultation';
import { begunOf, isUnsentHere, offerUnsent, oneAtATime, tellOfDue, unsentOf } from './oneAtATime';
import { sending } from './sendToDoctor';
import { consultationScreen, isAnother, roomOf, step } from './steps';
import { idsOf, uploadPendingFile } from './uploadPendingFile';

const PATIENCE = 1500;

type Gate = (pass: Pass) => Verdict | Promise<Verdict>;

/** All that stands between a request and a doctor, in order. A gate without an answer lets the request through. */
const gates: Gate[] = [
  roomOfRunning,
  oneAtATime,
  recallRoad,
  mediumChoice,
  earlierConsultations,
  questionAndAccount,
  entitlement,
  waitingFiles,
  creation,
  patientQuestions,
];

/** Says what comes next for a request, and does on the way what needs no screen. */
export async function consultationStage(
  { failed, onGoingConsultation, preQuestionBody, ...request }: ConsultationRequest,
  member: Member | null,
  next: GoOn,
  isWanted?: () => boolean,
): Promise<StageAnswer> {
  // It fills the form as if it had been typed there.
  const { pendingUpload = [] } = request;
  if (preQuestionBody)
    Constants.store?.dispatch(keepQuestion({ preQuestionBody, pendingUpload, writtenAt: Date.now() }));
  const pass = { request, member, next, isWanted };
  for (const gate of gates) {
    const verdict = await gate(pass);
    if (verdict) return verdict;
  }
  return sending(pass);
}

function roomOfRunning({ request }: Pass): Verdict {
  if (isCall(request.medium) && request.serviceProvider !== IN_APP_CALLS) request.voip = null;
  if (!request.chat && !request.voip && !isWithDoctors(request)) return;
  return step(request, roomOf(request));
}

/** An earlier question asked again: nothing is left to type. What the record says of the patient may be old. */
function recallRoad({ request }: Pass): Verdict {
  if (request.recall) Object.assign(request, { reached: request.reached ?? 'checked', haveFollowUp: false });
  return undefined;
}

function mediumChoice({ request, next }: Pass): Verdict {
  if (request.medium) return;
  showMediumSheet((medium) => startConsultation(next, { medium }));
  return 'noAction';
}

/** On a slow line the form does not wait for what was before. It is asked for again when the form is sent. */
async function earlierConsultations(pass: Pass): Promise<Verdict> {
  const { request, member } = pass;
  const asksFollowUp = request.haveFollowUp === undefined;
  if (!member || (request.reached && !asksFollowUp)) return;
  const answers = Promise.all([request.reached ? null : look(), asksFollowUp && hasFollowUp()]);
  const known = await within(PATIENCE, answers);
  const current = known?.[0];
  const running = oneAtATime(pass);
  if (running) return running;
  if (current !== undefined) request.reached ??= 'checked';

  if (current && isUnsentHere(current)) {
    const begun = begunOf(current);
    // Of what was typed no doctor has heard either, and the server gives the older one up for it.
    const isWrittenAnew = !request.questionBody && wasLeft(begun);
    if (!isWrittenAnew && !isAnother(request, begun)) {
      if (request.questionBody) return { ...request, onGoingConsultation: begun };
      offerUnsent(
        unsentOf(current),
        () => pass.next(begun, true),
        () => pass.next(request),
      );
      return 'noAction';
    }
  }
  const goOn = () =>
    pass.next({ ...request, reached: 'checked', haveFollowUp: request.haveFollowUp ?? false });
  if (!request.questionBody && tellOfDue(goOn)) return 'noAction';
  if (!asksFollowUp) return;
  const haveFollowUp = known?.[1] ?? false;
  const { inConsultationOption, inConsultationForm } = consultationScreen;
  return step({ ...request, haveFollowUp }, haveFollowUp ? inConsultationOption : inConsultationForm);
}

async function hasFollowUp(): Promise<boolean> {
  const { code, data } = await followUpConsultations({
    sort: '-accepted_date',
    fields: 'accepted_date',
    expand: 'phr',
  });
  return code === 200 && Boolean(data?.some(({ phr }) => !hasLeftFamily(phr?.phr_id)));
}

function questionAndAccount(pass: Pass): Verdict {
  if (!pass.request.questionBody)
    return step({ ...pass.request, recall: false }, consultationScreen.inConsultationForm);
  return pass.member ? undefined : signInStep(pass);
}

async function entitlement(pass: Pass): Promise<Verdict> {
  const { request, member } = pass;
  // The consultation that waits may be the very one that used up the plan.
  if (request.id && isConfirmed(request)) return;
  const isRenewed = isRenewedByCard(member?.subscription);
  // Whether one that broke off may be had again without a plan is for the server to say.
  const needsPlan = !request.recall && (isRenewed || !member?.canAccessService);
  if (!needsPlan) return member?.phone_verified ? undefined : phoneStep(pass);

  const toPlans = step(request, consultationScreen.inSubscription);
  // Of two things that wait for a plan, the last one goes on.
  Constants.store?.dispatch(removeAfterPlan());
  if (!isRenewed) return toPlans;
  Constants.store?.dispatch(postConsultation(toPlans));
  QVActionSheet.show({ customView: <QVRenewSubscription ActionSheetStyle source="consultation" /> });
  return 'noAction';
}

async function waitingFiles({ request, member }: Pass): Promise<Verdict> {
  if (!request.pendingUpload?.length) return;
  const { uploaded, waiting } = await uploadPendingFile(
    request.pendingUpload,
    member?.userId ?? member?.member_id,
  );
  request.attachmentList = [...(request.attachmentList ?? []), ...idsOf(uploaded)];
  request.attachments = [...(request.attachments ?? []), ...uploaded];
  request.pendingUpload = waiting;
  // There the member can try again, or choose another file.
  return waiting.length > 0 ? step(request, consultationScreen.inConsultationForm) : undefined;
}

async function creation(pass: Pass): Promise<Verdict> {
  const { request, next, isWanted } = pass;
  if (request.id) return;
  const created = await initConsultation(request, next, isWanted);
  if (!created) return refused(pass);
  Object.assign(request, created);
  return undefined;
}

/** No consultation was created. If the plan has ended, the request waits for a new one. */
async function refused(pass: Pass): Promise<StageAnswer> {
  const running = oneAtATime(pass);
  if (running) return running;
  const member = currentMember();
  const isSameMember = member?.userId === pass.member?.userId;
  const request = { ...pass.request, recall: false };
  const lacking = isSameMember && (await entitlement({ ...pass, request, member }));
  return lacking || { ...request, failed: 'consultation-init-bug' };
}

async function patientQuestions({ request }: Pass): Promise<Verdict> {
  if (!request.patient || hasLeftFamily(request.patient.phrId))
    return step(request, consultationScreen.inConsultationPhrSelection);
  if (isConfirmed(request)) return;
  const isAnswered =
    request.reached === 'answered' || (await getPreviewCondition(request.patient.phrId, request));
  return isAnswered
    ? step({ ...request, reached: 'answered' }, consultationScreen.inConsultationPreview)
    : step(request, consultationScreen.inConsultationPreQ);
}

const isConfirmed = ({ reached }: ConsultationRequest): boolean =>
  reached === 'confirmed' || reached === 'sent';

/** True when the preview follows at once. A record that can't be read is read again where its questions are asked. */
async function getPreviewCondition(
  phrId: number | undefined,
  request: ConsultationRequest,
): Promise<boolean> {
  const { code, data } = await readForQuestions(phrId);
  return code === 200 && data !== undefined && preQuestionsOf(data, request).length === 0;
}

function signInStep({ request, next }: Pass): ConsultationRequest {
  // Its screens would show the words of whoever has left the phone there.
  Constants.postLoginAction = () => (putAwayLeft() ? popToTop() : resumeStored(next));
  return step(request, consultationScreen.inAuth);
}

/** A code that is still running is asked for again, not sent again. */
async function phoneStep({ request, next }: Pass): Promise<ConsultationRequest> {
  const running = await readPinCodeRequest();
  if (running && secondsLeft(running) >= 0) {
    Object.assign(request, { verifyMethod: running.method, updatedPhone: running.phone });
  } else if (running) {
    await removePinCodeRequest();
    request.verifyMethod = null;
  }
  Constants.postVerifyAction = () => resumeStored(next);
  return step(
    request,
    request.verifyMethod ? consultationScreen.inVerify : consultationScreen.inVerificationMethod,
  );
}

/** Who has backed out of the flow since, and signs in another day, is not led into it again. */
function resumeStored(next: GoOn): void {
  const request = Constants.store?.getState().consultation;
  if (request) next(request);
}
