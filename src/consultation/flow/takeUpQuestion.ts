import dayjs from 'dayjs';
import { awaitedCode } from '#/account/shared/awaitedCode';
import { takeUpBooking } from '#/consultation/follow_up/booking/unfinishedBooking';
import { convertResponseToConsultation } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { whenFree } from '#/consultation/shared/whenFree';
import { look } from '#/consultation/tracking/look';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { confirmedQuestion, dropQuestion, isWithDoctors, keptIn } from '#/core/store/actions';
import { offerBill } from '#/payments/shared/openBill';
import { DOCTOR_QUESTION, isLeft, isPutAway, isReadersOwn, putAwayLeft } from './guestsQuestion';
import { isUnsentHere, offerUnsent, unsentOf } from './oneAtATime';
import { consultationScreen, isAnother, isFlowOpen, isRoom, withoutConsultation } from './steps';

/**
 * At a start: a follow-up that was being booked, or a question that no doctor has heard of, goes on where it was left.
 * What runs comes first. After a sign-in, what a guest was still writing may be somebody else's: it stays in its form, and
 * only a question that was sent, and waited for the sign-in, goes on.
 */
export async function takeUpQuestion(hasJustSignedIn = false): Promise<void> {
  const stored = () => Constants.store?.getState().consultation ?? null;
  if (!currentMember()) {
    if (awaitedCode()) return;
    putAwayLeft();
    const asked = stored();
    return asked ? goOn(asked) : undefined;
  }

  if (hasJustSignedIn) putAwayLeft();
  askWhoseItIs();
  const left = stored();
  const current = await look();
  if (isWithDoctors(stored()) || isFlowOpen() || awaitedCode() || takeUpBooking()) return;
  const isGuests = hasJustSignedIn && !left?.id && !left?.questionBody;
  if (isGuests) Constants.store?.dispatch(dropQuestion());
  const question = unfinished(isGuests ? null : left, current);
  if (!question) return;
  // The question goes on once that is paid, and the number is wanted at the shop's counter.
  if (!question.id && !hasJustSignedIn && (await offerBill())) return;
  await goOn(question, question.id && question.id === current?.consultation_id ? current : undefined);
}

/** A guest's question stays put away until its writer says that it is theirs. */
async function askWhoseItIs(): Promise<void> {
  const isSameMember = rememberMember();
  if ((await whenFree(() => isSameMember() && isPutAway())) && (await isReadersOwn()))
    showConsultationMediums();
}

/** Who opens the app hours later may be another of the family, or have come for something else. */
async function goOn(question: ConsultationRequest, begun?: Consultation): Promise<void> {
  const state = Constants.store?.getState();
  const kept = state && keptIn(state, DOCTOR_QUESTION);
  const { id, patient } = question;
  const text = question.questionBody ?? (state && confirmedQuestion(state));
  const unsent = begun
    ? unsentOf(begun)
    : { id, writtenAt: dayjs(kept?.writtenAt), patient: patient?.name, text };
  const next = (request = question) => Next(request, Boolean(currentMember()));
  if (!isLeft(unsent.writtenAt.valueOf() || undefined)) return next();
  // What was only typed waits in its form. The whole family may open a tablet, and would read it here.
  if ((begun || text) && (await whenFree(rememberMember()))) {
    // What was answered then may have changed, and medicines may have come.
    offerUnsent(unsent, () => next({ ...question, reached: question.reached && 'checked' }));
  }
}

function unfinished(
  left: ConsultationRequest | null,
  current: Consultation | null | undefined,
): ConsultationRequest | undefined {
  if (current && isUnsentHere(current)) {
    const running = convertResponseToConsultation(current);
    if (!left || isWithDoctors(left)) return running;
    const isOwn = left.id ? left.id === running.id : isAnother(left, running);
    return isOwn ? left : running;
  }
  if (!left?.screen || isWithDoctors(left) || isRoom(left.screen)) return undefined;
  // Its consultation has lapsed, and the question outlives it.
  const hasLapsed = left.id && current !== undefined;
  return hasLapsed ? { ...withoutConsultation(left), screen: consultationScreen.inConsultationForm } : left;
}
