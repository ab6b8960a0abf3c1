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
  const known = gender === 'female' ? myPhr?.phrPregnancy : undefined;
  // A record that is put again leads her away from the week that she reads.
  if (known && JSON.stringify(known) !== JSON.stringify(held)) dispatch(addPregnancy(known));
  // It was ended on another phone. An estimate has no id, and stays.
  if (myPhr && !myPhr.phrPregnancy && held?.id) dispatch(removePregnancy());
}
