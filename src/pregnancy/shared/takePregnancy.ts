import type { Member } from '#/core/records/member';
import { runningPregnancy } from '#/core/records/pregnancy';
import { Constants } from '#/core/settings/constants';
import { addPregnancy, removePregnancy } from '#/core/store/actions';
import { isAdult } from '#/phr/shared/age';

/** Has the app's pregnancy follow a member who was just read. */
export function takePregnancy({ gender, myPhr }: Member): void {
  const { store } = Constants;
  if (!myPhr || !store) return;
  const held = store.getState().pregnancy;
  const known = runningPregnancy(myPhr);
  if (known) {
    // A record that is put again leads her away from the week that she reads.
    const isNews = JSON.stringify(known) !== JSON.stringify(held);
    if (gender === 'female' && isNews) store.dispatch(addPregnancy(known));
    return;
  }
  // It was ended on another phone, or is the estimate of a guest. The server keeps none for girls and men.
  if (held && (held.id || (gender === 'female' && isAdult(myPhr)))) store.dispatch(removePregnancy());
}
