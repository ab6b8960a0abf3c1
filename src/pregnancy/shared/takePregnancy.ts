import type { Member } from '#/core/records/member';
import type { Pregnancy } from '#/core/records/pregnancy';
import { addPregnancy, removePregnancy } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';

/** Has the app's pregnancy follow a member who was just read. */
export function takePregnancy(
  dispatch: AppDispatch,
  { gender, myPhr }: Member,
  held: Pregnancy | null,
): void {
  if (gender === 'female' && myPhr?.phrPregnancy) dispatch(addPregnancy(myPhr.phrPregnancy));
  // It was ended on another phone. An estimate has no id, and stays.
  if (myPhr && !myPhr.phrPregnancy && held?.id) dispatch(removePregnancy());
}
