import type { Member } from '#/core/records/member';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { addPregnancy, removePregnancy } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { isAdult } from '#/phr/shared/age';

/** Has the app's pregnancy follow a member who was just read. */
export function takePregnancy(
  dispatch: AppDispatch,
  { gender, myPhr }: Member,
  held: Pregnancy | null,
): void {
  if (!myPhr) return;
  const known = runningPregnancy(myPhr);
  if (known) {
    // A record that is put again leads her away from the week that she reads.
    const isNews = JSON.stringify(known) !== JSON.stringify(held);
    if (gender === 'female' && isNews) dispatch(addPregnancy(known));
    return;
  }
  // It was ended on another phone, or is the estimate of a guest. The server keeps none for girls and men.
  if (held && (held.id || (gender === 'female' && isAdult(myPhr)))) dispatch(removePregnancy());
}
