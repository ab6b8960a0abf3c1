import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { qv_log } from '#/core/logger';
import { generalMiddleware, onLogin, onLogout } from '#/core/session/startUpRequests';
import { Constants } from '#/core/settings/constants';
import * as slices from './actions';
import type { RootState } from './reducer';
import type { AppDispatch } from './store';

type Labelled = { page?: string; value?: { page?: string } | null };
type AppMiddleware = Middleware<unknown, RootState, AppDispatch>;

/** Tells the start-up requests of every action, and when a member has come or gone. */
export const appMiddleware: AppMiddleware = (store) => (next) => (dispatched) => {
  const action = dispatched as UnknownAction;
  const before = store.getState().loggedUser;
  Constants.store = store;
  const result = next(action);
  generalMiddleware({ action });
  const after = store.getState().loggedUser;
  if (after && (!before || before.userId !== after.userId)) onLogin({ loggedUser: after, action });
  else if (before && !after) onLogout({ store });
  return result;
};

/** Hands the logger each action with the state around it. */
export const qv_logger: AppMiddleware = (store) => (next) => (action) => {
  const before = store.getState();
  const result = next(action);
  // Callers put the dispatching place into `page`, beside the value or inside it.
  const payload = (action as UnknownAction).payload as Labelled | null | undefined;
  const page = payload?.page || payload?.value?.page;
  qv_log('redux', { action, before, after: store.getState(), ...(page && { page }) });
  return result;
};

const effects = new Map(
  Object.values(slices).flatMap((slice) => ('effects' in slice ? Object.entries(slice.effects) : [])),
);

/** Runs what a slice does outside the state. */
export const sliceEffects: AppMiddleware = () => (next) => (action) => {
  const { type, payload } = action as UnknownAction;
  effects.get(type)?.(payload);
  return next(action);
};
