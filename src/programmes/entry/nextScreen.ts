import { navigate, pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { keyValue } from '#/platform/storage/keyValue';
import { openDashboard } from '../parts/membership';
import { enrolmentOf } from '../shared/enrolments';

export type RedirectType = 'cdmTracker' | 'cdmDashboard' | 'joinOrCompleteCDM' | 'healthPrograms';

export function openQuestionnaire(phr_id?: PhrId): void {
  pushScreen('QVHealthPlanProgramQuestions', { isDiabetes: 1, phr_id });
}

/** Opens the programme where the person stands in it. */
export function autoNavigate(phr_id: PhrId, isEnrolled: boolean, skipVideo = false): void {
  if (isEnrolled) openDashboard(phr_id);
  else if (enrolmentOf(phr_id)) openQuestionnaire(phr_id);
  else if (!skipVideo) pushScreen('QVOnboarding', { phr_id });
  else {
    keyValue.set('skipVideo', 'true');
    openQuestionnaire(phr_id);
  }
}

/** Opens what a notification asks for. Only the invitation to join holds for somebody who is not enrolled. */
export function redirect(phr_id: PhrId, isEnrolled: boolean, type?: RedirectType): void {
  if (type === 'joinOrCompleteCDM') autoNavigate(phr_id, isEnrolled);
  if (!isEnrolled) return;
  if (type === 'cdmTracker') navigate('QVTracker', { phrId: phr_id });
  if (type === 'cdmDashboard') openDashboard(phr_id);
  if (type === 'healthPrograms') pushScreen('QVDiet', { phr_id, filterByUser: true });
}
