import { getPregnancyHistory } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy, keepLoss, removePregnancy } from '#/core/store/actions';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { joined } from '#/platform/joined';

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
  // It was ended on another phone.
  if (held?.id) {
    store.dispatch(keepLoss(null));
    store.dispatch(removePregnancy());
  }
  if (gender === 'female' && isPregnancyApp() && store.getState().lastLoss === null) readPast();
}

/** Reads whether the last pregnancy was lost, which only the history tells. */
const readPast = joined(async (): Promise<void> => {
  const isSameMember = rememberMember();
  const response = await getPregnancyHistory({ phr_id: ownPerson()?.phr_id, 'per-page': 50 });
  const { store } = Constants;
  if (response.code !== 200 || !isSameMember() || !store) return;
  const [last] = [...(response.data ?? [])].sort((one, other) => startOf(other).localeCompare(startOf(one)));
  const { pregnancy } = store.getState();
  // What this phone has counted may be the one that has ended.
  if (pregnancy?.pregnancyType && last && startOf(pregnancy) <= (last.end_date ?? startOf(last)))
    store.dispatch(removePregnancy());
  store.dispatch(keepLoss(Boolean(last?.miscarriage)));
}, sessionNumber);

const startOf = (pregnancy: Pregnancy): string => pregnancy.date_of_last_period_first_day ?? '';
