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
import { dayAndHour } from '#/core/time/moments';
import { isSameId } from '#/core/utils/ids';
import { about, api, type PathValue, rawApi } from './endpoint';
import { getPhrData } from './health';
import { once } from './once';

const ofProgrammes = about('programmes');

export const getCdmList = ofProgrammes.list('cdm-user')<CdmUser>;
type Enrolled = { phr_id?: PathValue; tw_patient_category_id?: number };
const enrolmentOf = (rows: CdmUser[], { phr_id }: Enrolled) =>
  rows.find((one) => isSameId(one.phr_id, phr_id));
/** Somebody may be in another programme too. */
const readEnrolments = ({ tw_patient_category_id }: Enrolled) =>
  getCdmList({ filter: { tw_patient_category_id } });
export const createCdmUser = once(ofProgrammes.post('cdm-users')<Unread>, readEnrolments, enrolmentOf, {
  name: 'createCdmUser',
  mayBeDone: true,
  apartBy: ['phr_id'],
});
export const cdmUnsubscribe = once(
  ofProgrammes.post('cdm-user/unsubscribe')<Unread>,
  (sent: Enrolled & { reason_ids: number[] }) => readEnrolments(sent),
  (rows, sent) => !enrolmentOf(rows, sent),
  { name: 'cdmUnsubscribe', mayBeDone: true, apartBy: ['phr_id'] },
);
export const getPatientCategory = api.get('tw-patient-categories/{id}')<PatientCategory>;
export const getAvailableCDMDoctors = api.list('locations/available-cdm-doctors')<CdmDoctor>;
export const getCDMDoctorsSlots = ofProgrammes.list('locations/available-cdm-slots')<{ from?: string }>;
const refillOf = ({ phr_id }: { phr_id?: PathValue }) =>
  getPhrData({ id: phr_id, expand: 'twUser.nextTwUserRefill' });
export const requestCdmRefill = once(
  ofProgrammes.post('cdm-users/request-refill')<Unread>,
  refillOf,
  ({ twUser }, { refill_date }: { phr_id?: PathValue; refill_date: string; location_id?: number }) =>
    dayAndHour(twUser?.nextTwUserRefill?.refill_date).join(' ') === refill_date,
  { name: 'requestCdmRefill', apartBy: ['phr_id'] },
);
export const getCdmRefillStatus = ofProgrammes.get('cdm-users/refill-status/{id}')<CdmRefill>;
export const cancelCdmAppointment = once(
  ofProgrammes.post('cdm-users/cancel-refill/{id}')<Unread>,
  ({ id }: { id?: PathValue }) => getCdmRefillStatus({ id }),
  ({ status }) => status?.startsWith('cancel'),
  { name: 'cancelCdmAppointment', mayBeDone: true, apartBy: ['id'] },
);
export const getListAdvice = api.list('advices')<Advice>;
export const getTips = api.list('advices')<Advice>;
export const getDietPlans = api.list('diet-plans')<DietPlan>;
export const getDietPlansPerId = api.get('diet-plans/{id}')<DietPlan>;
export const getPHRSDietPlans = ofProgrammes.list('diet-plans/phr-diet-plans')<DietPlan>;
export const getRecipePerId = api.get('recipes/{id}')<Recipe>;

export const getPatientCategories = api.get('tw-patient-categories/{category_id}')<PatientCategory>;
export const getAnswers = ofProgrammes.list('phr-entries')<PhrEntry>;
export const addHealthPlanAnswer = api.post('health-plan-question-answers');
export const requestNewRefillDates = rawApi.post('cdm-user/request-refill?phr_id={phr_id}', {
  about: ['programmes'],
})<{
  code?: number;
  message?: unknown;
} | null>;
export const cancelDiabetesAppointment = rawApi.post('cdm-user/cancel-refill?refill_id={refill_id}', {
  about: ['programmes'],
})<{
  code?: number;
} | null>;

const postAnswers = ofProgrammes.post('phr-entry-answers/{phrId}/create-multiple', {
  args: 'id, payload',
})<Unread>;

type SentAnswers = { phrId: PathValue; answersQuestions: EntryAnswer[] };

/** Keeps a filled questionnaire. The body is the bare list. */
export const setAnswers = once(
  ({ phrId, answersQuestions }: SentAnswers) => postAnswers(phrId, answersQuestions),
  ({ phrId }: SentAnswers) => getAnswers({ filter: { phr_id: phrId }, sort: '-id' }),
  ([newest]) => newest,
  { name: 'setAnswers', idOf: (entry) => entry.id, apartBy: ['phrId'] },
);
