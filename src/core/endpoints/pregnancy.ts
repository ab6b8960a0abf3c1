import type { PhrPerson } from '#/core/records/health';
import type {
  Pregnancy,
  PregnancyCalculation,
  PregnancyWeek,
  WhiteNoiseTrack,
} from '#/core/records/pregnancy';
import { api } from './endpoint';

export const getPregnancyHistory = api.list('pregnancies')<Pregnancy>;
export const setPregnancy = api.post('pregnancies')<Pick<PhrPerson, 'phrPregnancy'>>;
export const setPregnancyGender = api.put('pregnancies/{id}');
export const pregnancyEnd = api.put('pregnancies/end-pregnancy/{phr_id}');
export const calculatePregnantInfo = api.get('pregnancies/calculate-pregnancy-age')<PregnancyCalculation>;
export const getPregnancyWeekInfo = api.list('pregnancy-weeks')<PregnancyWeek>;
export const getWhiteNoise = api.list('white-noises')<WhiteNoiseTrack>;
