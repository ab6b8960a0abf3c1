import type { Store, UnknownAction } from '@reduxjs/toolkit';

import { getToken, readRToken, removeTokens } from '#/core/session/secureStore';
import { logoutAction } from '#/core/session/session';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { pause } from './pause';
import { type RootState, rootReducer } from './reducer';
import { withRestored } from './restored';
import { type KeptState, retrieveLoggedUser, storeLoggedUser } from './snapshot';
import type { AppDispatch } from './store';

const REHYDRATE = 'persist/REHYDRATE';

const ENTRY = 'root';
/** Changes that come together are saved together. */
const SAVE_DELAY = 100;

let lastSave: Promise<void> = Promise.resolve();

/** Settles once the state is stored as it is now, for a restart that is to find it again. */
export async function stateSaved(): Promise<void> {
  let awaited: Promise<void>;
  do {
    awaited = lastSave;
    await awaited;
  } while (awaited !== lastSave);
}

/** The app's reducer, which also takes in the state of the last run. */
export function persistedReducer(state: RootState | undefined, action: UnknownAction): RootState {
  const restored = action.type === REHYDRATE && (action.payload as Partial<KeptState> | undefined);
  return restored && state ? withRestored(state, restored) : rootReducer(state, action);
}

/** A member without tokens has logged out while the phone would not let go of their state. */
async function hasLeft(): Promise<boolean> {
  try {
    return !((await getToken()) || (await readRToken()));
  } catch {
    return false;
  }
}

/**
 * Brings the stored state back, and stores it again after changes. Settles once the state of the last run is there, or
 * there is none. Screens are mounted after it.
 */
export function persistStore(store: Store<RootState>): Promise<void> {
  let saveIsDue = false;
  let formerIsUnread = false;

  async function restore(): Promise<void> {
    const former = await retrieveLoggedUser(ENTRY).catch(() => {
      formerIsUnread = true;
      return undefined;
    });
    const payload = former?.loggedUser && (await hasLeft()) ? undefined : former;
    store.dispatch({ type: REHYDRATE, payload });
    store.subscribe(saveSoon);
    if (store.getState().loggedUser || formerIsUnread) return;
    const isDamaged = !payload && storage.getString(ENTRY) !== undefined;
    // The next person must inherit nothing of a member whose state is gone.
    if (isDamaged || (await keyValue.get('memberMobile'))) logoutAction(store.dispatch as AppDispatch);
    // An iPhone keeps its secrets when the app is deleted: a new installation would send them as a guest's.
    else removeTokens();
  }

  function saveSoon(): void {
    if (saveIsDue) return;
    saveIsDue = true;
    lastSave = pause(SAVE_DELAY).then(save);
  }

  async function save(): Promise<void> {
    const state = store.getState();
    // A state that could not be read is only replaced by that of a member, not by an empty one.
    if (state.loggedUser) formerIsUnread = false;
    if (!formerIsUnread) await storeLoggedUser(ENTRY, state);
    saveIsDue = false;
    if (store.getState() !== state) saveSoon();
  }

  return restore();
}
