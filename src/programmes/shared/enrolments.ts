import type { PhrId } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { isRTL } from '#/platform/language';
import type { Enrolment } from '../enrolment/progress';

type Begun = Omit<Enrolment, 'persons' | 'createdId'> & { isRTL: boolean };

const keyOf = (phrId?: PhrId) => `enrolment/${phrId ?? ''}`;

/** The questionnaire that was begun about this person, and not finished. */
export function enrolmentOf(phrId?: PhrId): Begun | undefined {
  const state = Constants.store?.getState();
  return state && (draftIn(state, keyOf(phrId)) as Begun | undefined);
}

/** The same to go on with. Its steps hold texts, so it serves only the language in which it was left. */
export function unfinishedOf(phrId?: PhrId): Begun | undefined {
  const begun = enrolmentOf(phrId);
  return begun?.isRTL === isRTL() ? begun : undefined;
}

export function keepEnrolment({ persons, createdId, ...begun }: Enrolment): void {
  const content = { ...begun, isRTL: isRTL() };
  Constants.store?.dispatch(keepDraft({ key: keyOf(begun.phrId), content }));
}

export function forgetEnrolment(phrId?: PhrId): void {
  Constants.store?.dispatch(removeDraft(keyOf(phrId)));
}
