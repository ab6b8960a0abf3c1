import { configureStore, type ThunkDispatch, type UnknownAction } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';

import { appMiddleware, sliceEffects } from './middleware';
import { persistedReducer, persistStore } from './persistence';
import type { RootState } from './reducer';

export type { RootState };
export type AppDispatch = ThunkDispatch<RootState, undefined, UnknownAction>;
/** What code outside the screens uses of the store. */
export type AppStore = { dispatch: AppDispatch; getState(): RootState };

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<RootState>();

export function createStore(preloadedState?: RootState) {
  return configureStore({
    reducer: persistedReducer,
    preloadedState,
    middleware: (defaults) =>
      // The state holds view elements, so its values are neither checked nor frozen.
      defaults({ serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }).concat(
        appMiddleware,
        sliceEffects,
      ),
  });
}

/** Makes the app's one store and starts to bring back the state of the last run. */
export function initReduxStore() {
  const store = createStore();
  return { store, restored: persistStore(store) };
}
