/*
 * Draws nothing: on mounting it calls pending once with its own name, and it takes the props of a
 * recall without reading them.
 */
import { useEffect } from 'react';
import type { DoctorInfo } from '#/consultation/shared/types';
import { pending } from '#/core/pending';
import type { AppDispatch } from '#/core/store/store';

export type RecallPopUpProps = {
  consultationId?: number | string | null;
  question?: string;
  doctorInfo?: DoctorInfo | null;
  /** Seconds. */
  duration?: number | string | null;
  dateAdded?: string;
  dispatch: AppDispatch;
};

/** Offers to repeat a call that ended too early. */
export function QVRecallPopUp(_props: RecallPopUpProps) {
  useEffect(() => pending('QVRecallPopUp'), []);
  return null;
}
