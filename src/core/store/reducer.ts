import { combineReducers } from '@reduxjs/toolkit';

import * as slices from './actions';

export const rootReducer = combineReducers({
  loggedUser: slices.loggedUser.reducer,
  consultationInfo: slices.consultationInfo.reducer,
  pregnancy: slices.pregnancy.reducer,
  lastLoss: slices.lastLoss.reducer,
  drafts: slices.drafts.reducer,
  flow: slices.flow.reducer,
  general: slices.general.reducer,
  phrData: slices.phrData.reducer,
  ecommerceData: slices.ecommerceData.reducer,
  popup: slices.popup.reducer,
  pis: slices.pis.reducer,
  consultation: slices.consultation.reducer,
});

export type RootState = ReturnType<typeof rootReducer>;
