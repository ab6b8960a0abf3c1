import type { Consultation } from '#/core/records/consultations';
import { momentOf } from '#/core/utils/moments';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { withMedicinesNow } from './medicinesNow';

const reminder = (id: number, name: string, fields: object = {}) => ({
  ...{ qvo_drug_reminder_id: id, phr_id: '3', name, end_date: null },
  ...fields,
});
const drug = (trade_name: string, duration?: number) => ({
  fdaDrug: { trade_name, generic_name: 'Amoxicillin' },
  duration,
});
const prescribed = (daysAgo: number, ...tags: object[]) =>
  ({
    recommended_at: momentOf(new Date(2026, 2, 5 - daysAgo, 22, 40)),
    recommendationInfo: { fda_drugs: { tags } },
  }) as Consultation;

const person = {
  phr_id: 3,
  phrDrugs: [
    { drug_id: 7, drug_name: 'غلوكوريد', drugCommercial: { name_en: 'Glucorid' } },
    { drug_id: 8, drug_name: 'Folina' },
  ],
};
const takesNow = async () =>
  (await withMedicinesNow(3, Promise.resolve({ code: 200, data: person }))).data?.takesNow;

beforeEach(async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn();
});

test("what a patient is reminded of or prescribed today is offered once, and not what is over, recorded or another's", async () => {
  network.answer('GET drug-reminders', [
    reminder(1, 'Glucorid (Metformin)'),
    reminder(2, 'فولينا', { drug_commercial_id: 8 }),
    reminder(3, 'Amoxidar (Amoxicillin)', { end_date: '2026-03-05' }),
    reminder(4, 'Calmadol', { end_date: '2026-03-04' }),
    reminder(5, 'Warfar', { phr_id: 4 }),
  ]);
  network.answer('GET consultations', [
    // Its last dose may be that of this evening.
    prescribed(1, drug('Azimax', 1), drug('Amoxidar', 7), drug('Lipovar')),
    prescribed(4, drug('Azimax', 9), drug('Omecap', 2)),
  ]);
  expect((await takesNow())?.map(({ title }) => title)).toEqual([
    'Amoxidar (Amoxicillin)',
    'Azimax (Amoxicillin)',
  ]);
  expect(network.sent('GET consultations')).toMatchObject([{ 'filter[phr_id]': '3' }]);
});

test('a doctor can be asked although neither could be read', async () => {
  network.answer('GET drug-reminders', status(500));
  network.answer('GET consultations', status(422, [{ message: 'Not now' }]));
  expect(await takesNow()).toEqual([]);
});
