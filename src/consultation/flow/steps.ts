import { consultationIdOf, type RoomParams } from '#/consultation/shared/consultationRecord';
import { questionIn } from '#/consultation/start/form/files';
import { closeScreens, stackRoutes } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { keepQuestion, keptQuestion } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';

export const consultationScreen = {
  inConsultationOption: 'QVConsultationOptions',
  inConsultationForm: 'QVConsultationForm',
  inAuth: 'QVAuthLandingPage',
  inSubscription: 'QVSubscriptionOverview',
  inVerify: 'QVMobileVerify',
  inVerificationMethod: 'QVVerifyPhoneMethod',
  inConsultationPhrSelection: 'QVConsultationPHRList',
  inConsultationPreQ: 'QVConsultationPreQ',
  inConsultationPreview: 'QVConsultationPreview',
  inWaitingRoom: 'QVWaitingRoomVariantB',
  inChat: 'QVNewChat',
  inVoip: 'QVVoIPPage',
} as const;

export type Step = (typeof consultationScreen)[keyof typeof consultationScreen];

/** The flow's own screens, in the order in which it runs. The other steps belong to other features. */
const openAllList: readonly Step[] = [
  consultationScreen.inConsultationOption,
  consultationScreen.inConsultationForm,
  consultationScreen.inConsultationPhrSelection,
  consultationScreen.inConsultationPreQ,
  consultationScreen.inConsultationPreview,
  consultationScreen.inWaitingRoom,
  consultationScreen.inChat,
  consultationScreen.inVoip,
];

const position = (screen: string | undefined): number => openAllList.indexOf(screen as Step);
const FORM = position(consultationScreen.inConsultationForm);
const WAITING_ROOM = position(consultationScreen.inWaitingRoom);

const leadsToDoctor: readonly string[] = [
  ...openAllList.slice(0, WAITING_ROOM),
  'QVConsultationAddPHR',
  'QVFollowUpList',
  'QVConsultAnotherDoctor',
];

/** Whether the member is at a step before the waiting room. */
export const isAsking = (): boolean => leadsToDoctor.includes(stackRoutes().at(-1)?.name ?? '');

/** The waiting room and what follows it. */
export const isRoom = (screen: string): boolean => position(screen) >= WAITING_ROOM;

export const isFlowScreen = (screen: string | undefined): boolean => position(screen) >= 0;
export const isFlowOpen = (): boolean => stackRoutes().some(({ name }) => isFlowScreen(name));

/** A push that brings a call says of which in its own record. */
function isOf(consultationId: number | string | undefined, { params }: TargetRoute): boolean {
  const { info, ...ids } = (params ?? {}) as RoomParams & { info?: RoomParams };
  return isSameId(consultationIdOf(ids) || info?.consultationId, consultationId);
}

/** Whether this screen belongs to the consultation's way to a doctor. */
export const isStepOf = (consultationId: number, screen: TargetRoute): boolean =>
  isFlowScreen(screen.name) && isOf(consultationId, screen);

/** Whether this screen is the consultation's chat or call. */
export const isRoomOf = (consultationId: number | undefined, screen: TargetRoute): boolean =>
  position(screen.name) > WAITING_ROOM && isOf(consultationId, screen);

/** The screen to which a consultation has come that is with the doctors. */
export const roomOf = ({ chat, voip }: ConsultationRequest) =>
  chat ? consultationScreen.inChat : voip ? consultationScreen.inVoip : consultationScreen.inWaitingRoom;

/** Whether that screen is open, be it under others. */
export function isAtHand(request: ConsultationRequest, screens: readonly TargetRoute[]): boolean {
  const room = roomOf(request);
  return screens.some((screen) =>
    room === consultationScreen.inWaitingRoom ? screen.name === room : isRoomOf(request.id, screen),
  );
}

/** Closes the waiting room, the chat and the call of a consultation. What else is open is not its to close. */
export const closeRooms = (consultationId: number | string | undefined): void =>
  closeScreens((screen) => position(screen.name) >= WAITING_ROOM && isOf(consultationId, screen));

/** What leads to the waiting room is done once the question is with the doctors: nobody comes back to it. */
export const closeQuestion = (): void => closeScreens(({ name }) => leadsToDoctor.includes(name));

/** The screens of a flow that is rebuilt: `left` is where the member was, `due` what comes next as things stand. */
export function restoredStack(left: string | undefined, due: Step): Step[] {
  if (position(due) >= WAITING_ROOM) return [due];
  if (!isFlowScreen(due)) return [...openAllList.slice(0, FORM + 1), due];
  const last = isFlowScreen(left) ? Math.min(position(left), position(due)) : position(due);
  return openAllList.slice(0, last + 1);
}

const typed = (): string | undefined => {
  const state = Constants.store?.getState();
  return state && keptQuestion(state)?.preQuestionBody;
};

/** Puts a question into the form that opens next, with its files, unless another was typed there since. */
export function giveBackQuestion(request: ConsultationRequest): void {
  const { store } = Constants;
  if (store && request.questionBody && !keptQuestion(store.getState()))
    store.dispatch(keepQuestion(questionIn(request)));
}

/** A question that was left on the options or the form is not sent before the member presses Continue. */
export function asLeft(request: ConsultationRequest): ConsultationRequest {
  if (!isFlowScreen(request.screen) || position(request.screen) > FORM) return request;
  const { questionBody, ...rest } = request;
  return { ...rest, preQuestionBody: typed() ?? questionBody };
}

/** Whether the member has something else to ask than what this consultation asks already. */
export function isAnother(
  { questionBody = typed(), medium }: ConsultationRequest,
  running: Pick<ConsultationRequest, 'questionBody' | 'medium'>,
): boolean {
  return Boolean(questionBody) && (questionBody !== running.questionBody || medium !== running.medium);
}

/** A rebuilt flow hands its first screens a consultation too, which is cancelled by the time that they show again. */
export function withoutConsultation({
  id,
  pusherConnection,
  status,
  patient,
  newPhr,
  linked,
  reached,
  consultationCategoryId,
  doctor,
  dateAdded,
  serviceProvider,
  chat,
  voip,
  ...question
}: ConsultationRequest): ConsultationRequest {
  return reached ? { ...question, reached: 'checked' } : question;
}
