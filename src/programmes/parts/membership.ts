import { pushScreen } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { getUpdateThePhrList } from '#/phr/shared/getUpdateThePhrList';

/** The member's persons, each with the programmes that they are in. */
export async function readPersons(): Promise<ApiResponse<PhrPerson[]>> {
  const customPayload = { 'per-page': 50, expand: 'twUser.twPatientCategories' };
  return (await getUpdateThePhrList({ getDataOnly: true, customPayload })) ?? {};
}

export function isEnrolled({ twUser }: PhrPerson, category: number | undefined): boolean {
  return Boolean(twUser?.twPatientCategories?.some((one) => Number(one.tw_patient_category_id) === category));
}

export function openDashboard(phr_id: PhrId, more?: { firstTime: true }): void {
  pushScreen('QVDashboard', { phr_id, patientCategory: Constants.DIABETES_CATEGORY_ID(), ...more });
}
