import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { askDoctor } from './askDoctor';

/** Asks how the user would like to talk to a doctor, and begins the consultation. */
export function showConsultationMediums(): void {
  showMediumSheet(askDoctor);
}
