import { readPinCodeRequest, removePinCodeRequest, secondsLeft } from '#/account/shared/pinCodeRequest';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { preQuestionsOf, readPatient } from '#/consultation/pre_questions/missingAnswers';
import {
  convertResponseToConsultation,
  IN_APP_CALLS,
  isCall,
  isRunning,
  isToCome,
} from '#/consultation/shared/consultationRecord';
import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { startConsultation } from '#/consultation/start/startConsultation';
import { giveUp } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { cancelConference, followUpConsultations } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import {
  isWithDoctors,
  keepQuestion,
  postConsultation,
  removeAfterPlan,
  removeKeptQuestion,
} from '#/core/store/actions';
import { within } from '#/core/utils/within';
import { isRenewedByCard } from '#/subscriptions/shared/plans/planRules';
import { QVRenewSubscription } from '#/subscriptions/shared/QVRenewSubscription';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { GoOn } from './goOn';
import { initConsultation, wasLeft } from './initConsultation';
import { isUnsentHere, otherRunning, showRunning } from './oneAtATime';
import { linkPHR, sendToDoctor } from './sendToDoctor';
import { showScheduledAlert } from './showScheduledAlert';
import { consultationScreen, isAnother, roomOf, type Step, withoutConsultation } from './steps';
import { idsOf, uploadPendingFile } from './uploadPendingFile';

const PATIENCE = 1500;

/** The request with its next `screen`, with why it `failed`, or with the `onGoingConsultation` that replaces it. */
type StageAnswer = ConsultationRequest | 'noAction';

/** One pass over a copy of the request. A gate may add to that copy; the first one that answers decides. */
type Pass = {
  request: ConsultationRequest;
  member: Member | null;
  next: GoOn;
  /** The member has not left the step that asks. */
  isWanted?: () => boolean;
};
type Verdict = StageAnswer | undefined;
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
  if (preQuestionBody) Constants.store?.dispatch(keepQuestion(preQuestionBody));
  const pass = { request, member, next, isWanted };
  for (const gate of gates) {
    const verdict = await gate(pass);
    if (verdict) return verdict;
  }
  return sending(pass);
}

const step = (request: ConsultationRequest, screen: Step): ConsultationRequest => ({ ...request, screen });

function roomOfRunning({ request }: Pass): Verdict {
  if (isCall(request.medium) && request.serviceProvider !== IN_APP_CALLS) request.voip = null;
  if (!request.chat && !request.voip && !isWithDoctors(request)) return;
  return step(request, roomOf(request));
}

function oneAtATime({ request, next }: Pass): Verdict {
  const running = otherRunning(request.id);
  if (!running) return;
  if (!isAnother(request, running)) return { ...request, onGoingConsultation: running };
  showRunning(running, () => next(request));
  return 'noAction';
}

/** An earlier question asked again: nothing is left to type or to confirm. */
function recallRoad({ request }: Pass): Verdict {
  if (request.recall) Object.assign(request, { reached: 'confirmed', haveFollowUp: false });
  return undefined;
}

function mediumChoice({ request, next }: Pass): Verdict {
  if (request.medium) return;
  showMediumSheet((medium) => startConsultation(next, { medium }));
  return 'noAction';
}

/** On a slow line the form does not wait for what was before. It is asked for again when the form is sent. */
async function earlierConsultations(pass: Pass): Promise<Verdict> {
  const { request, member, next } = pass;
  const asksFollowUp = request.haveFollowUp === undefined;
  if (!member || (request.reached && !asksFollowUp)) return;
  const answers = Promise.all([request.reached ? null : look(), asksFollowUp && hasFollowUp()]);
  const known = await within(PATIENCE, answers);
  const current = known?.[0];
  const running = oneAtATime(pass);
  if (running) return running;
  if (current !== undefined) request.reached ??= 'checked';

  if (current && isToCome(current)) {
    showScheduledAlert(current, request, next);
    return 'noAction';
  }
  if (current && isUnsentHere(current)) {
    const begun = convertResponseToConsultation(current);
    // Of what was typed no doctor has heard either, and the server gives the older one up for it.
    const isWrittenAnew = !request.questionBody && wasLeft(begun);
    if (!isWrittenAnew && !isAnother(request, begun)) return { ...request, onGoingConsultation: begun };
  }
  if (!asksFollowUp) return;
  const haveFollowUp = known?.[1] ?? false;
  const { inConsultationOption, inConsultationForm } = consultationScreen;
  return step({ ...request, haveFollowUp }, haveFollowUp ? inConsultationOption : inConsultationForm);
}

async function hasFollowUp(): Promise<boolean> {
  const { code, data } = await followUpConsultations({ sort: '-accepted_date', fields: 'accepted_date' });
  return code === 200 && Boolean(data?.length);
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
  // There the member can try again, or do without the file.
  return waiting.length > 0 ? step(request, consultationScreen.inConsultationForm) : undefined;
}

async function creation(pass: Pass): Promise<Verdict> {
  const { request, isWanted } = pass;
  if (request.id) return;
  const created = await initConsultation(request, isWanted);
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
  if (!request.patient) return step(request, consultationScreen.inConsultationPhrSelection);
  if (isConfirmed(request)) return;
  const isAnswered =
    request.reached === 'answered' || (await getPreviewCondition(request.patient.phrId, request));
  return isAnswered
    ? step({ ...request, reached: 'answered' }, consultationScreen.inConsultationPreview)
    : step(request, consultationScreen.inConsultationPreQ);
}

const isConfirmed = ({ reached }: ConsultationRequest): boolean =>
  reached === 'confirmed' || reached === 'sent';

/** True when the preview follows at once: nothing is to be asked first, or the record could not be read. */
async function getPreviewCondition(
  phrId: number | undefined,
  request: ConsultationRequest,
): Promise<boolean> {
  const { code, data } = await readPatient(phrId);
  return code !== 200 || !data || preQuestionsOf(data, request).length === 0;
}

/** Behind the last gate: the consultation gets its patient and goes to a doctor. */
async function sending(pass: Pass): Promise<StageAnswer> {
  const { request } = pass;
  const link = request.linked ? undefined : await linkPHR(request.id, request.patient?.phrId);
  if (link?.ofAnother) return replacement(pass, link.ofAnother);
  const { linked, isSent, isOver } = await sendToDoctor(request, link);
  if (isOver) return askAnew(pass);
  request.linked = linked;
  if (isSent) return waitingRoom(pass);
  // Asked again by one press, nothing else is open from which to try once more.
  if (request.recall)
    return step({ ...request, recall: false, reached: 'answered' }, consultationScreen.inConsultationPreview);
  return { ...request, failed: linked ? 'main-flow-donePreQ-failed' : 'main-flow-phr-not-linked' };
}

/** A consultation keeps its first patient. For a second one it is given up, and the same question is asked anew. */
async function replacement(pass: Pass, taken: Consultation): Promise<StageAnswer> {
  const { request, next } = pass;
  if (isRunning(taken)) {
    // On another phone it has gone to a doctor meanwhile, for the person who was chosen there.
    await look();
    const running = otherRunning();
    if (running) showRunning(running, () => next(withoutConsultation(request)));
    return 'noAction';
  }
  const cancelled = await cancelConference({ consultation_id: request.id });
  if (cancelled.code !== 200) {
    showAllResponseMessage(cancelled);
    return { ...request, failed: 'main-flow-phr-not-linked' };
  }
  Constants.PredefinedCategory = taken.qvo_consultation_category_id;
  return askAnew(pass);
}

async function askAnew(pass: Pass): Promise<StageAnswer> {
  const { request } = pass;
  const created = await initConsultation(request, pass.isWanted);
  if (!created)
    return oneAtATime(pass) ?? step(withoutConsultation(request), consultationScreen.inConsultationForm);

  // What was done for the one before does not count.
  Object.assign(request, created, { linked: false });
  const { linked, isSent } = await sendToDoctor(request);
  request.linked = linked;
  if (isSent) return waitingRoom(pass);
  // Opened again, the preview has the new consultation for its next try.
  return step({ ...request, reached: 'answered' }, consultationScreen.inConsultationPreview);
}

function waitingRoom({ request }: Pass): ConsultationRequest {
  const { replaces, recall, ...sent } = request;
  Constants.store?.dispatch(removeKeptQuestion(request.questionBody));
  if (replaces) {
    // However long that takes on a bad line: the new question need not wait for it.
    cancelBooked(replaces, giveUp).then(
      (response) => response && response.code !== 200 && showAllResponseMessage(response),
    );
  }
  return step({ ...sent, reached: 'sent' }, consultationScreen.inWaitingRoom);
}

function signInStep({ request, next }: Pass): ConsultationRequest {
  Constants.postLoginAction = () => resumeStored(next);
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
