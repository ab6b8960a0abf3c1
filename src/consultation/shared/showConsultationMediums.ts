import { showMediumSheet } from '#/consultation/start/QVCallDoctorBanner';
import { Constants } from '#/core/settings/constants';
import { keptQuestion } from '#/core/store/actions';
import { askDoctor } from './askDoctor';

/** Asks how the user would like to talk to a doctor, and begins the consultation. */
export const showConsultationMediums = (): void => askDoctorAbout();

/** The same with the beginning of a question, unless another is half written. */
export function askDoctorAbout(beginning?: string): void {
  const state = Constants.store?.getState();
  const question = state && keptQuestion(state) ? undefined : beginning;
  showMediumSheet((medium) => askDoctor(medium, question));
}
