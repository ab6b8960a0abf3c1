import { convertResponseToConsultation } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { look } from '#/consultation/tracking/look';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { isUnsentHere } from './oneAtATime';
import { consultationScreen, isAnother, isFlowOpen, isRoom, withoutConsultation } from './steps';

/**
 * At a start: a question that no doctor has heard of goes on where it was left. What runs comes first.
 */
export async function takeUpQuestion(): Promise<void> {
  const stored = () => Constants.store?.getState().consultation ?? null;
  const left = stored();
  if (!currentMember()) return left ? Next(left) : undefined;

  const current = await look();
  if (isWithDoctors(stored()) || isFlowOpen()) return;
  const question = unfinished(left, current);
  if (question) await Next(question, true);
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
