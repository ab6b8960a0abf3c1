import { combineReducers, type UnknownAction } from '@reduxjs/toolkit';

import * as slices from './actions';

const reducers = combineReducers({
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

export type RootState = ReturnType<typeof reducers>;

export function rootReducer(state: RootState | undefined, action: UnknownAction): RootState {
  const next = reducers(state, action);
  return action.type === slices.resetLoggedUser.type ? withoutMember(next) : next;
}

/** Drafts know whose they are, and the rest is what the servers say of the phone's country. All else goes with the member. */
function withoutMember({ drafts, consultationInfo, general }: RootState): RootState {
  const first = reducers(undefined, { type: '' });
  const { serviceMediums } = consultationInfo;
  const { questionImageCount, whatsappContactNumber, daleelCountry } = general;
  return {
    ...first,
    drafts,
    consultationInfo: { ...first.consultationInfo, serviceMediums },
    general: { ...first.general, questionImageCount, whatsappContactNumber, daleelCountry },
  };
}
