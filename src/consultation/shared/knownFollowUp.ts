import type { Consultation } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { type RootState, useAppSelector } from '#/core/store/store';
import { isToCome } from './consultationRecord';

function followUpIn({ consultationInfo: { booked } }: RootState): Consultation | undefined {
  return booked && isToCome(booked) ? booked : undefined;
}

/** The follow-up that is to come, as the servers have told it last. */
export const knownFollowUp = () => Constants.store && followUpIn(Constants.store.getState());
export const useKnownFollowUp = () => useAppSelector(followUpIn);
