import type { Middleware, UnknownAction } from '@reduxjs/toolkit';
import { generalMiddleware, onLogin, onLogout } from '#/core/session/startUpRequests';
import { Constants } from '#/core/settings/constants';
import * as slices from './actions';
import type { RootState } from './reducer';
import type { AppDispatch } from './store';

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

const effects = new Map(
  Object.values(slices).flatMap((slice) => ('effects' in slice ? Object.entries(slice.effects) : [])),
);

/** Runs what a slice does outside the state. */
export const sliceEffects: AppMiddleware = () => (next) => (action) => {
  const { type, payload } = action as UnknownAction;
  effects.get(type)?.(payload);
  return next(action);
};
