import { getPhrList } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';

/** The member's persons, each with the programmes that they are in. */
export const readPersons = () => getPhrList({ 'per-page': 50, expand: 'twUser.twPatientCategories' });

export function isEnrolled({ twUser }: PhrPerson, category: number | undefined): boolean {
  return Boolean(twUser?.twPatientCategories?.some((one) => Number(one.tw_patient_category_id) === category));
}

export function openDashboard(phr_id: PhrId, more?: { firstTime: true }): void {
  pushScreen('QVDashboard', { phr_id, patientCategory: Constants.DIABETES_CATEGORY_ID(), ...more });
}
