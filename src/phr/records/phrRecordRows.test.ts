/*
 * Checks how a person's raw lists become rows, and when a kind still has to be asked about. The
 * rows are run through the same id lookup, engines and titles that the screen uses, so a change in
 * any of these can show up here.
 */
import type { PhrPerson } from '#/core/records/health';
import { PhrRecordEngines } from '#/phr/shared/PhrRecordEngines';
import { isUnanswered, rowIdOf } from '#/phr/shared/recordLists';
import type { PhrApiKey } from '#/phr/types';
import { phrRecordKinds } from './phrRecordKinds';
import { phrRecordRows } from './phrRecordRows';
import { recordTitle } from './RecordRow';

/**
 * An unknown key throws with its name, so a test fails at the lookup and not later on an undefined
 * kind.
 */
const kindOf = (key: PhrApiKey) => {
  const kind = phrRecordKinds.find(({ api_key }) => api_key === key);
  if (!kind) throw new Error(key);
  return kind;
};
/**
 * The results share one day and one centre, so only their ids can decide the order.
 */
const result = (id: number, value: string, unit?: string) => ({
  qvo_phr_lab_result_id: id,
  result: value,
  unit,
  lab_date: '2026-01-02',
  center_name: 'Center',
});

/**
 * The lists hold the older entry first, as the rows must come out reversed. Sugar is there twice:
 * the entry without results must give no row, and the other gives one. Drug 6 has both a given and
 * a generic name, and the given one is expected.
 */
const person = {
  phrLabs: [
    { lab_name: 'Iron', lab: { name: 'Iron' }, phrLabResults: [result(1, '80', 'µg'), result(2, 'low')] },
    { lab_name: 'Sugar', name_ar: 'سكر', phrLabResults: [] },
    { lab_name: 'Sugar', name_ar: 'سكر', phrLabResults: [result(3, '90')] },
  ],
  phrSurgeries: [
    {
      phr_surgery_id: 4,
      term: { name: 'Knee' },
      surgery_date: '2025-05-06',
      medical_provider: 'Clinic',
      doctor_name: 'Dr. A',
    },
  ],
  phrDrugs: [
    {
      phr_drug_id: 5,
      drug_name: 'Given',
      drugCommercial: { name_ar: 'دواء', name_en: 'Drug' },
      note: 'Daily',
    },
    { phr_drug_id: 6, drug_name: 'Given', drug: { name: 'Generic' } },
  ],
  phrDiseases: [{ phr_disease_id: 7, term: { name: 'Asthma' }, note: 'Mild' }],
};

const lab = { subTitle: '2026-01-02', description: 'Center' };

// Lab rows are ordered by result id across tests, so Sugar's 3 comes before Iron's 2 and 1
// although Iron is listed first. Drugs are simply reversed, 6 before 5. A person without an
// allergy list gives no rows.
test.each<[PhrApiKey, [id: number, info: object][]]>([
  [
    'labs',
    [
      [3, { name: 'سكر', body: '90', ...lab }],
      [2, { name: 'Iron', body: 'low', ...lab }],
      [1, { name: 'Iron', body: '80 µg', ...lab }],
    ],
  ],
  ['surgeries', [[4, { name: 'Knee', subTitle: '2025-05-06', description: 'Clinic', body: 'Dr. A' }]]],
  [
    'DrugsCommerical',
    [
      [6, { name: 'Given', name_en: 'Given', description: '' }],
      [5, { name: 'دواء', name_en: 'Drug', description: 'Daily' }],
    ],
  ],
  ['diseases', [[7, { name: 'Asthma', description: 'Mild' }]]],
  ['allergies', []],
])('%s: the newest first, each with the id that deletes it', (key, expected) => {
  const kind = kindOf(key);
  const rows = phrRecordRows(person, kind);
  expect(rows.map((row) => [rowIdOf(row, kind.api_key2), PhrRecordEngines[key].getInfo(row)])).toEqual(
    expected,
  );
});

test('before one of several results goes, its figure and day are named', () => {
  const titles = phrRecordRows(person, kindOf('labs')).map((record) =>
    recordTitle({ record, info: PhrRecordEngines.labs.getInfo(record) }),
  );
  // The first title, Sugar's, is skipped. "80 µg" begins with a digit and so gets a left-to-right
  // mark on both sides, while "low" gets none.
  expect(titles.slice(1)).toEqual(['Iron, low, 2026-01-02', 'Iron, \u200E80 µg\u200E, 2026-01-02']);
});

// A kind is settled by a record in its own list or by a "no", here found under having_labs
// although having_lab is null. A "yes" with an empty list is still asked about, and answers or
// records of another kind do not count.
test.each<[PhrApiKey, PhrPerson, boolean]>([
  ['labs', {}, true],
  ['allergies', { phrAllergies: [{ term: { name: 'Penicillin' } }] }, false],
  ['allergies', { phrAllergies: [], phrDrugs: [{ drug_name: 'Aspirin' }] }, true],
  ['labs', { having_lab: null, having_labs: 'no' }, false],
  ['DrugsCommerical', { having_drug: 'yes', phrDrugs: [] }, true],
  ['DrugsCommerical', { having_disease: 'yes' }, true],
])('%s of %j: asked is %s', (key, answers, isAsked) => {
  expect(isUnanswered(answers, kindOf(key).api_key2)).toBe(isAsked);
});
