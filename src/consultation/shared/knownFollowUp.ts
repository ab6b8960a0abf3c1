import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { isToCome } from './consultationRecord';

/** The follow-up that is to come, as this phone knows it: for as long as the servers have not answered. */
export function useKnownFollowUp(): Consultation | undefined {
  const booked = useAppSelector((state) => state.consultationInfo.booked);
  return booked && isToCome(booked) ? booked : undefined;
}
