import { getPregnancyHistory } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy, keepLoss, removePregnancy } from '#/core/store/actions';
import type { AppStore } from '#/core/store/store';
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
  if (held && (held.id || (gender === 'female' && isAdult(myPhr)))) {
    store.dispatch(keepLoss(null));
    store.dispatch(removePregnancy());
  }
  if (isPregnancyApp() && gender === 'female') readLoss(store, myPhr.phr_id);
}

/** Only the history tells how a pregnancy has ended. */
async function readLoss(store: AppStore, phr_id?: PhrId): Promise<void> {
  const { code, data = [] } = await getPregnancyHistory({ phr_id, 'per-page': 50 });
  if (code !== 200) return;
  const [last] = [...data].sort((one, other) => startOf(other).localeCompare(startOf(one)));
  // The server knows nothing of an estimate, whose loss she may have told this phone.
  store.dispatch(keepLoss(last ? Boolean(last.miscarriage) : store.getState().lastLoss === true));
}

const startOf = (pregnancy: Pregnancy): string => pregnancy.date_of_last_period_first_day ?? '';
