import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { Constants } from '#/core/settings/constants';
import { askDoctor } from './askDoctor';

/** Asks how the user would like to talk to a doctor, and begins the consultation. */
export function showConsultationMediums(): void {
  showMediumSheet((medium) => askDoctor(medium, Constants.store?.getState().loggedUser ?? null, 'QVUserBar'));
}
