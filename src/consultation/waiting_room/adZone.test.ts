/*
 * Checks which banner zone a patient gets and which parameters go with it. Several rows carry
 * weaker traits beside the winning one, which pins the order: age, pregnancy, diabetes, smoking.
 */
import type { ConsultationPatient } from '#/core/records/consultations';
import { adZoneOf } from './adZone';

const diabetic = { phrDiseases: [{ term_id: 20699 }] };

test.each<[ConsultationPatient | undefined, string]>([
  [{ age: '50', smoker: 'yes', pregnant: 1 }, 'App_sponsored_waiting_room_age_50'],
  [{ age: 49, pregnant: 1, ...diabetic }, 'App_sponsored_waiting_room_pregnant'],
  [{ pregnant: 0, smoker: 'yes', ...diabetic }, 'App_sponsored_waiting_room_diabetic'],
  [{ smoker: 'yes', phrDiseases: [{ term_id: 5 }] }, 'App_sponsored_waiting_room_smoker'],
  [{ smoker: 'Yes' }, 'web_sponsored_waiting_room'],
  [undefined, 'web_sponsored_waiting_room'],
])('%j sees the banners of %s', (patient, zone) => {
  expect(adZoneOf({ info: { patient } }).zoneName).toBe(zone);
});

test('only what is known about the question is sent', () => {
  // The strict comparison also fails on a key that holds undefined, so the empty list must leave
  // no icd_10_id at all.
  const info = { predictedSpecialties: [{ specialty_id: 28 }, { specialty_id: 3 }], predictedIcd10s: [] };
  expect(adZoneOf({ info }).params).toStrictEqual({ specialty_id: 28 });
});
