import { navigate, pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { AnswerFullItem } from '../enrolment/progress';
import { openDashboard } from '../parts/membership';
import { stored } from '../shared/storedAnswers';

export type RedirectType = 'cdmTracker' | 'cdmDashboard' | 'joinOrCompleteCDM' | 'healthPrograms';

export function openQuestionnaire(phr_id: PhrId | undefined, begun: AnswerFullItem[] = []): void {
  pushScreen('QVHealthPlanProgramQuestions', {
    isDiabetes: 1,
    phr_id,
    answerPreDefinedQuestionAnswersFullItem: begun,
  });
}

/** Opens the programme where the person stands in it. */
export async function autoNavigate(phr_id: PhrId, isEnrolled: boolean, skipVideo = false): Promise<void> {
  if (isEnrolled) return openDashboard(phr_id);
  const begun = await stored.get('answerPreDefinedQuestionAnswersFullItem');
  if (begun) return openQuestionnaire(phr_id, begun);
  if (!skipVideo) return pushScreen('QVOnboarding', { phr_id });
  stored.set('skipVideo', true);
  openQuestionnaire(phr_id);
}

/** Opens what a notification asks for. Only the invitation to join holds for somebody who is not enrolled. */
export async function redirect(phr_id: PhrId, isEnrolled: boolean, type?: RedirectType): Promise<void> {
  if (type === 'joinOrCompleteCDM') {
    const begun = await stored.get('answerPreDefinedQuestionAnswersFullItem');
    return begun ? openQuestionnaire(phr_id, begun) : autoNavigate(phr_id, isEnrolled);
  }
  if (!isEnrolled) return;
  if (type === 'cdmTracker') navigate('QVTracker', { phrId: phr_id });
  if (type === 'cdmDashboard') openDashboard(phr_id);
  if (type === 'healthPrograms') pushScreen('QVDiet', { phr_id, filterByUser: true });
}
