import type { Consultation } from '#/core/records/consultations';
import type { PhrRecord } from '#/core/records/health';
import { momentOf } from '#/core/utils/moments';
import { addTold } from '#/phr/shared/changePerson';
import { signIn, speak } from '#/testing/app';
import { network, status } from '#/testing/network';
import { keepAnswer } from '../answers';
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
    reminder(6, 'Amoxidar', { end_date: '2026-03-05' }),
    reminder(3, 'Amoxidar (Amoxicillin)', { end_date: '2026-03-07' }),
    // It was stopped on its last day. Why the next one has ended nobody has said, and it may be for life.
    reminder(4, 'Calmadol', { end_date: '2026-03-04' }),
    reminder(7, 'Concora', { end_date: '2026-01-04' }),
    reminder(8, 'Omecap', { end_date: '2025-03-04' }),
    reminder(5, 'Warfar', { phr_id: 4 }),
  ]);
  keepAnswer('drugReminders', '4/2026-03-04', { at: Date.now() });
  const forNeed = { ...drug('Nitrovar'), frequency: 'When needed' };
  network.answer('GET consultations', [
    // Fetched on its only day, its last dose may be that of this evening.
    prescribed(2, drug('Azimax', 1), drug('Amoxidar', 7), drug('Lipovar'), forNeed),
    prescribed(5, drug('Azimax', 9)),
    prescribed(5, drug('Omecap', 2)),
  ]);
  // Doctors still read of them when they are over.
  const taken = [
    'Amoxidar (Amoxicillin) · Until 7 March 2026',
    'Concora',
    'Azimax (Amoxicillin) · Duration: 1 day · Prescribed on 3 March 2026',
    // Taken for good.
    'Lipovar (Amoxicillin)',
    'Nitrovar (Amoxicillin) · As needed',
  ];
  expect((await takesNow())?.map(({ title }) => title)).toEqual(taken);
  expect(network.sent('GET consultations')).toMatchObject([{ 'filter[phr_id]': '3' }]);
});

const steps = [5, 5, 5, 5].map((days) => drug('Cortimed', days));
test.each<[string, Consultation[], string[]]>([
  [
    'a short course of another brand since',
    [prescribed(30, drug('Predar', 5)), prescribed(40, drug('Cortimed', 90))],
    ['Cortimed'],
  ],
  ['only its last step left', [prescribed(16, ...steps)], ['Cortimed']],
  ['all its steps behind it', [prescribed(41, ...steps)], []],
  ['no duration', [prescribed(400, drug('Rapidar'))], ['Rapidar']],
])('the next doctor is told what may still be taken, though it has %s', async (_, consultations, taken) => {
  network.answer('GET drug-reminders', []);
  network.answer('GET consultations', consultations);
  expect(await takesNow()).toMatchObject(taken.map((name) => ({ title: expect.stringContaining(name) })));
});

test('of a dose that is raised step by step, doctors read each step with its days and its words', async () => {
  const step = (duration: number, dosage: string, special_instructions?: string) => ({
    ...drug('Keprar', duration),
    ...{ dosage, unit_of_dose: 'tablets', frequency: 'once daily', special_instructions },
  });
  network.answer('GET drug-reminders', []);
  network.answer('GET consultations', [
    prescribed(20, step(7, '0.5'), step(90, '1', 'Never stop it suddenly')),
  ]);
  const note = [
    '0.5 tablets each time · Once daily · Duration: 7 days',
    '1 tablet · Once daily · Duration: 90 days · (Never stop it suddenly)',
  ].join('\n');
  const title = 'Keprar (Amoxicillin) · As prescribed · 13 February 2026';
  expect(await takesNow()).toEqual([{ title, note }]);
  // An alarm for a step ends with it.
  for (const end_date of ['2026-02-20', '2026-03-09']) {
    network.answer('GET drug-reminders', [reminder(1, 'Keprar (Amoxicillin)', { end_date })]);
    expect(await takesNow()).toEqual([{ title, note }]);
  }
});

test('a medicine on record is offered anew when it is taken for another course', async () => {
  const drugs = [
    { drug_name: 'Azimax · Until 5 January 2026' },
    { drug_name: 'Amoxidar · Until 6 March 2026' },
  ];
  network.answer('GET consultations', []);
  network.answer('GET drug-reminders', [
    reminder(1, 'Azimax', { end_date: '2026-03-07', drug_commercial_id: 9 }),
    reminder(2, 'Amoxidar', { end_date: '2026-03-06' }),
  ]);
  const { data } = await withMedicinesNow(3, Promise.resolve({ code: 200, data: { phrDrugs: drugs } }));
  expect(data?.takesNow).toEqual([{ title: 'Azimax · Until 7 March 2026' }]);
});

test('the dose that a doctor has changed is offered in the place of the one before', async () => {
  const insulin = (duration: number, dosage: string) => ({
    ...drug('Lantora', duration),
    ...{ dosage, unit_of_dose: 'units', frequency: 'once daily' },
  });
  network.answer('GET drug-reminders', []);
  network.answer('GET consultations', [prescribed(1, insulin(90, '16')), prescribed(50, insulin(90, '10'))]);
  const note = (units: number) => `${units} units each time · Once daily`;
  const drug_name = 'Lantora (Amoxicillin) · Duration: 90 days · Prescribed on 14 January 2026';
  const old = { phr_drug_id: 1, drug_name, note: note(10) };
  const read = async (row: PhrRecord) =>
    (await withMedicinesNow(3, Promise.resolve({ code: 200, data: { phr_id: 3, phrDrugs: [row] } }))).data
      ?.takesNow;
  expect(await read(old)).toMatchObject([{ note: expect.stringContaining(note(16)), replaces: old }]);
  expect(await read({ ...old, note: note(16) })).toEqual([]);
});

test('the doses of all alarms of a medicine go into the record with it, and no others', async () => {
  const at = (time: string, quantity: string) => ({
    frequency: 'daily',
    drugReminderTimes: [{ time, quantity }],
  });
  network.answer('GET consultations', []);
  network.answer('GET drug-reminders', [
    reminder(1, 'Depakine syrup', { ...at('08:00:00', '2.5 ml'), drug_commercial_id: 12 }),
    reminder(3, 'Warfar', {
      ...at('18:00:00', '2 tablets'),
      ...{ frequency: 'every other day', next_reminder: '2026-03-06' },
    }),
    reminder(2, 'Depakine syrup', { ...at('20:00:00', '3.5 ml'), drug_commercial_id: 12 }),
  ]);
  const note = '08:00 AM · 2.5 ml each time · Daily\n08:00 PM · 3.5 ml each time · Daily';
  expect(await takesNow()).toEqual([
    { id: 12, title: 'Depakine syrup', note },
    { title: 'Warfar', note: '06:00 PM · 2 tablets each time · Every other day' },
  ]);
});

test('a dose that has changed since it was recorded is offered in its place, and the same in the other language is not', async () => {
  const at = (time: string, quantity: string) => ({
    frequency: 'daily',
    drugReminderTimes: [{ time, quantity }],
  });
  network.answer('GET consultations', []);
  network.answer('GET drug-reminders', [
    reminder(1, 'Warfar', at('18:00:00', '2.5 mg')),
    reminder(2, 'Folina', at('08:00:00', '1')),
  ]);
  const [old, same] = [
    { phr_drug_id: 1, drug_name: 'Warfar', note: '06:00 PM · 5 mg each time · Daily\nAfter supper' },
    { phr_drug_id: 2, drug_name: 'Folina', note: '08:00 AM · 1 tablet each time · Daily' },
  ];
  const data = { phr_id: 3, phrDrugs: [old, same] };
  const read = async () => (await withMedicinesNow(3, Promise.resolve({ code: 200, data }))).data?.takesNow;
  const note = '06:00 PM · 2.5 mg each time · Daily\nFormerly: After supper';
  const [offered, ...more] = (await read()) ?? [];
  expect([offered, more]).toEqual([{ title: 'Warfar', note, replaces: old }, []]);

  network.answer('GET phrs/3', data);
  network.answer('PUT phrs/3', {});
  network.answer('POST phr-drugs', { phr_drug_id: 3 });
  network.answer('DELETE phr-drugs/1', status(204));
  expect((await addTold(3, { drug: offered ? [offered] : [] })).code).toBe(200);
  expect(network.sent('POST phr-drugs')).toMatchObject([{ drug_name: 'Warfar', note }]);
  expect(network.sent('DELETE phr-drugs/1')).toHaveLength(1);

  speak('ar');
  expect(await read()).toEqual([]);
});

test('what was recorded in Arabic with its end is known again', async () => {
  speak('ar');
  network.answer('GET consultations', []);
  network.answer('GET drug-reminders', [reminder(1, 'Azimax', { end_date: '2026-03-07' })]);
  const read = (phrDrugs: PhrRecord[]) =>
    withMedicinesNow(3, Promise.resolve({ code: 200, data: { phrDrugs } }));
  const [offered] = (await read([])).data?.takesNow ?? [];
  expect(offered?.title).toMatch(/Azimax · حتى/);
  expect((await read([{ drug_name: offered?.title }])).data?.takesNow).toEqual([]);
  // By the other phone of the account, too.
  speak('en');
  expect((await read([{ drug_name: offered?.title }])).data?.takesNow).toEqual([]);
});

test('an alarm with an Arabic name and its prescription are one medicine', async () => {
  network.answer('GET drug-reminders', [reminder(1, 'املوفار')]);
  network.answer('GET consultations', [prescribed(2, drug('Amlovar', 90))]);
  network.answer('GET drug-commercials/search', [{ id: 1, name_ar: 'أملوفار', name_en: 'Amlovar' }]);
  expect(await takesNow()).toEqual([{ title: 'املوفار' }]);
});

test('drops for the eye take the place of no tablets with their substance', async () => {
  const [drops, tablets] = ['Ophthalmic', 'Oral'].map((route_of_administration, place) => ({
    ...drug(`Predar ${place}`, 90),
    route_of_administration,
  }));
  network.answer('GET drug-reminders', []);
  network.answer('GET consultations', [prescribed(1, drops as object), prescribed(9, tablets as object)]);
  expect(await takesNow()).toHaveLength(2);
});

test('a doctor can be asked although neither could be read', async () => {
  network.answer('GET drug-reminders', status(500));
  network.answer('GET consultations', status(422, [{ message: 'Not now' }]));
  expect(await takesNow()).toEqual([]);
});
