import type { Advice } from '#/core/records/content';
import type { Enrolment } from '#/core/records/programmes';
import { api, rawApi } from './endpoint';

export const getCdmList = api.list('cdm-user')<Enrolment>;
export const createCdmUser = api.post('cdm-users');
export const cdmUnsubscribe = api.post('cdm-user/unsubscribe');
export const getPatientCategory = api.get('tw-patient-categories/{id}');
export const getAvailableCDMDoctors = api.get('locations/available-cdm-doctors');
export const getCDMDoctorsSlots = api.get('locations/available-cdm-slots');
export const requestCdmRefill = api.post('cdm-users/request-refill');
export const getCdmRefillStatus = api.get('cdm-users/refill-status/{id}');
export const cancelCdmAppointment = api.post('cdm-users/cancel-refill/{id}');
export const getListAdvice = api.get('advices');
export const getTips = api.list('advices')<Advice>;
export const getDietPlans = api.get('diet-plans');
export const getDietPlansPerId = api.get('diet-plans/{id}');
export const getPHRSDietPlans = api.get('diet-plans/phr-diet-plans');
export const getRecipePerId = api.get('recipes/{id}');

export const getPatientCategories = api.get('tw-patient-categories/{category_id}');
export const addHealthPlanAnswer = api.post('health-plan-question-answers');
export const requestNewRefillDates = rawApi.post('cdm-user/request-refill?phr_id={phr_id}');
export const cancelDiabetesAppointment = rawApi.post('cdm-user/cancel-refill?refill_id={refill_id}')<{
  code?: number;
} | null>;
