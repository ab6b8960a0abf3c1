import type { Advice } from '#/core/records/content';
import type { DietPlan, Recipe } from '#/core/records/diets';
import type {
  CdmDoctor,
  CdmRefill,
  CdmUser,
  EntryAnswer,
  PatientCategory,
  PhrEntry,
} from '#/core/records/programmes';
import type { Unread } from '#/core/records/values';
import { api, type PathValue, rawApi } from './endpoint';

export const getCdmList = api.list('cdm-user')<CdmUser>;
export const createCdmUser = api.post('cdm-users')<Unread>;
export const cdmUnsubscribe = api.post('cdm-user/unsubscribe');
export const getPatientCategory = api.get('tw-patient-categories/{id}')<PatientCategory>;
export const getAvailableCDMDoctors = api.list('locations/available-cdm-doctors')<CdmDoctor>;
export const getCDMDoctorsSlots = api.list('locations/available-cdm-slots')<{ from?: string }>;
export const requestCdmRefill = api.post('cdm-users/request-refill')<Unread>;
export const getCdmRefillStatus = api.get('cdm-users/refill-status/{id}')<CdmRefill>;
export const cancelCdmAppointment = api.post('cdm-users/cancel-refill/{id}')<Unread>;
export const getListAdvice = api.list('advices')<Advice>;
export const getTips = api.list('advices')<Advice>;
export const getDietPlans = api.list('diet-plans')<DietPlan>;
export const getDietPlansPerId = api.get('diet-plans/{id}')<DietPlan>;
export const getPHRSDietPlans = api.list('diet-plans/phr-diet-plans')<DietPlan>;
export const getRecipePerId = api.get('recipes/{id}')<Recipe>;

export const getPatientCategories = api.get('tw-patient-categories/{category_id}')<PatientCategory>;
export const getAnswers = api.list('phr-entries')<PhrEntry>;
export const addHealthPlanAnswer = api.post('health-plan-question-answers');
export const requestNewRefillDates = rawApi.post('cdm-user/request-refill?phr_id={phr_id}')<{
  code?: number;
  message?: unknown;
} | null>;
export const cancelDiabetesAppointment = rawApi.post('cdm-user/cancel-refill?refill_id={refill_id}')<{
  code?: number;
} | null>;

const postAnswers = api.post('phr-entry-answers/{phrId}/create-multiple', { args: 'id, payload' })<Unread>;

/** Keeps a filled questionnaire. The body is the bare list. */
export function setAnswers({
  phrId,
  answersQuestions,
}: {
  phrId: PathValue;
  answersQuestions: EntryAnswer[];
}) {
  return postAnswers(phrId, answersQuestions);
}
