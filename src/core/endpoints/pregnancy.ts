import type { PhrPerson } from '#/core/records/health';
import {
  type Pregnancy,
  type PregnancyCalculation,
  type PregnancyWeek,
  runningPregnancy,
  type WhiteNoiseTrack,
} from '#/core/records/pregnancy';
import type { Unread } from '#/core/records/values';
import { about, api, type PathValue } from './endpoint';
import { getPhrData } from './health';
import { once } from './once';

const ofMember = about('member');

export const getPregnancyHistory = ofMember.list('pregnancies')<Pregnancy>;
export const setPregnancy = ofMember.post('pregnancies')<Pick<PhrPerson, 'phrPregnancy'>>;
export const setPregnancyGender = ofMember.put('pregnancies/{id}');
export const pregnancyEnd = once(
  ofMember.put('pregnancies/end-pregnancy/{phr_id}')<Unread>,
  ({ phr_id }: { phr_id: PathValue }) => getPhrData({ id: phr_id, expand: 'phrPregnancy' }),
  (mother) => !runningPregnancy(mother),
  { name: 'pregnancyEnd', mayBeDone: true, apartBy: ['phr_id'] },
);
export const calculatePregnantInfo = api.get('pregnancies/calculate-pregnancy-age')<PregnancyCalculation>;
export const getPregnancyWeekInfo = api.list('pregnancy-weeks')<PregnancyWeek>;
export const getWhiteNoise = api.list('white-noises')<WhiteNoiseTrack>;
