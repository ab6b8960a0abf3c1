import { getPregnancyHistory } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import type { ApiResponse } from '#/core/service/serviceClient';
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
  if (gender === 'female' && (isPregnancyApp() || held?.pregnancyType)) readPast();
}

/**
 * Reads what became of the last pregnancy, which only the history tells. What was counted on this phone before the
 * sign-in goes on, unless it is the one that has ended.
 */
export const readPast = joined(async (): Promise<ApiResponse<Pregnancy[]>> => {
  const isSameMember = rememberMember();
  const response = await getPregnancyHistory({ phr_id: ownPerson()?.phr_id, 'per-page': 50 });
  const { store } = Constants;
  if (response.code !== 200 || !isSameMember() || !store) return response;
  const [last] = [...(response.data ?? [])].sort((one, other) => startOf(other).localeCompare(startOf(one)));
  const { pregnancy, lastLoss } = store.getState();
  const estimate = pregnancy?.pregnancyType && pregnancy;
  if (estimate && last && startOf(estimate) <= (last.end_date ?? startOf(last)))
    store.dispatch(removePregnancy());
  // The server knows nothing of an estimate, whose loss she may have told this phone.
  store.dispatch(keepLoss(last ? Boolean(last.miscarriage) : lastLoss === true));
  return response;
}, sessionNumber);

const startOf = (pregnancy: Pregnancy): string => pregnancy.date_of_last_period_first_day ?? '';
