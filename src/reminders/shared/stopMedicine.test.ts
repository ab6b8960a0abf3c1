/*
 * Runs the questions that follow when a medicine, its alarm or an allergy changes, against an
 * answered network and a fixed clock, and checks what the alert says and which DELETE requests go
 * out. Each run begins with the same member, record and shown screen, and a test answers a request
 * anew where it needs another state. The flows ask once the screen is free, so the tests let time
 * pass before they read the alert. Further tables call the name matching directly, without any
 * alert, since all these questions rest on it.
 */
import { screen } from '@testing-library/react-native';
import { goBack, navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { readReminders } from '../readReminders';
import { followAlarms, offerToChangeAlarm } from './followAlarms';
import { isAlike, isPastCourse, isSameMedicine, recordedMedicine } from './sameMedicine';
import { formersOf, offerToDeleteAlarm, offerToDeleteAllergic, offerToDeleteRecord } from './stopMedicine';

/**
 * No brand id is set, so these alarms can be matched to the record by name alone. By default they
 * belong to person 3 and have no last day.
 */
const alarm = (id: number, name: string, phr_id = 3, end_date: string | null = null) => ({
  ...{ qvo_drug_reminder_id: id, phr_id, name, end_date },
});
const folina = { phr_drug_id: 8, drug_id: 7, drug_name: 'Folina' };
/**
 * The record calls it by its Arabic name and the alarms by the Latin one. They meet through
 * `name_en`, which `recordedMedicine` puts among the names.
 */
const glucorid = {
  phr_drug_id: 9,
  drug_id: 6,
  drug_name: 'غلوكوريد',
  drugCommercial: { name_en: 'Glucorid' },
};
/**
 * Its last day lies before the clock of these tests, so it counts as a past course: it neither
 * keeps an alarm nor is offered for deletion.
 */
const earlier = { phr_drug_id: 10, drug_name: 'Glucorid · Until 5 January 2026' };

beforeEach(async () => {
  // Months count from 0, so this is 5 March 2026. The "Until 4 March" courses below are over by
  // one day, and moving the clock would turn those expectations round.
  jest.setSystemTime(new Date(2026, 2, 5, 10, 15));
  await signIn();
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [folina, earlier, glucorid] } as PhrPerson);
  network.answer('DELETE drug-reminders/{id}', status(204));
  network.answer('DELETE phr-drugs/{id}', status(204));
  await show();
});

const deleted = () => network.operations().filter((one) => one.startsWith('DELETE'));

test('a medicine that is gone from the record leaves no alarm of that person unasked', async () => {
  // Only the second may be asked about: the first is another medicine, the third rings for person
  // 4, and the fourth ended the day before.
  network.answer('GET drug-reminders', [
    alarm(1, 'Folina'),
    alarm(2, 'Glucorid (Metformin)'),
    alarm(3, 'Glucorid', 4),
    alarm(4, 'Glucorid', 3, '2026-03-04'),
  ]);
  // A past course ends the matter in `alarmsLeft`, before anything is read, although an alarm of
  // the same name still rings.
  await offerToDeleteAlarm(3, recordedMedicine(earlier));
  await pass(500);
  expect(alertText()).toBeUndefined();
  // It stands there twice.
  await offerToDeleteAlarm(3, recordedMedicine(glucorid));
  await pass(500);
  expect(alertText()).toBeUndefined();
  // Now just the earlier course of Glucorid is left. `recordedNow` skips it as past, so nothing on
  // record accounts for the alarm any more.
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs: [folina, earlier] } as PhrPerson);
  await offerToDeleteAlarm(3, recordedMedicine(glucorid));
  await pass(500);
  expect(alertText()).toContain('Delete the alarm of Glucorid (Metformin) too?');
  await press('No longer taken: delete the alarm');
  expect(deleted()).toEqual(['DELETE drug-reminders/2']);
  await pass(500);
  expect(screen.getByTestId('toast')).toHaveTextContent('Deleted: Glucorid (Metformin)');
});

// The third value is the id of the alarm that has to go, and is 2 where a row leaves it out.
// "Clavulanate potassium" is found since both sides lose the salt: each becomes "Clavulanate".
// Penicillin is in no name here, but it and Amoxicillin both fit the penicillin pattern.
test.each([
  ['Moxidar', true],
  ['amoxicillin', true],
  ['Clavulanate potassium', true],
  ['حساسية من موكسيدار', true],
  ['Penicillin allergy', true],
  // Only the list of medicines names what it holds.
  ['Folic acid', true, 1],
  ['Aspirin allergy', false],
])(
  'an allergy to %s is held against what rings for that person, as read last',
  async (title, isAsked, id = 2) => {
    const alarms = [alarm(1, 'Folina'), alarm(2, 'Moxidar (Amoxicillin 250 + Clavulanate potassium 62)')];
    // The answers are used in turn: `readReminders` below takes the list, and the read within the
    // offer meets the lost connection and has to make do with what is known.
    network.answer('GET drug-reminders', alarms, offline);
    await readReminders();
    const drug = { id: 3, name_ar: 'حمض الفوليك', name_en: 'Folic acid' };
    network.answer('GET drug-commercials/search', [
      { id: 7, name_ar: 'موكسيدار', name_en: 'Moxidar' },
      { id: 8, name_ar: 'فولينا', name_en: 'Folina', drug },
    ]);
    expect(await offerToDeleteAllergic(3, [{ title }], { title: 'Added', body: '' })).toBe(isAsked);
    await pass(500);
    if (!isAsked) return expect(alertText()).toBeUndefined();
    // The title of what was said leads, and the question moves into the body. The empty body
    // between them is dropped.
    expect(alertText()).toMatch(/^Added\s+Delete the alarm of/);
    await press('No longer taken: delete the alarm');
    expect(deleted()).toEqual([`DELETE drug-reminders/${id}`]);
  },
);

// The note decides about a row of the same strength: "Predna 20" is settled without a note or with
// the recorded "1 tablet", but "Half a tablet" makes it a former dose.
test.each([
  ['Warfar 10', undefined, []],
  ['Predna 10', undefined, ['Predna 20', 'Predna']],
  ['Predna 20', undefined, ['Predna']],
  ['Predna 20', '1 tablet', ['Predna']],
  ['Predna 20', 'Half a tablet', ['Predna 20', 'Predna']],
])('%s, taken as %s, may have taken the place of %j', (title, note, formers) => {
  // Two rules keep these out. The first ended yesterday. The second has three parts, so no last
  // day is read from it, and it is left out as another course of the same medicine.
  const courses = ['Predna 5 · Until 4 March 2026', 'Predna · Duration: 7 days · Prescribed on 3 March 2026'];
  const rows = ['Predna 20', 'Folina 5', 'Predna', ...courses].map((drug_name) => ({
    drug_name,
    note: '1 tablet',
  }));
  expect(formersOf(rows, { title, note }).map(({ drug_name }) => drug_name)).toEqual(formers);
});

test('a medicine whose alarm is gone stays in the record only by choice, or while another alarm is for it', async () => {
  const gone = { names: ['Glucorid (Metformin)'] };
  // The alarm that is left for Glucorid keeps the record's row. A list of alarms, even an empty
  // one, also stops the flow from asking about alarms in turn.
  await offerToDeleteRecord(3, gone, [alarm(1, 'Folina'), alarm(5, 'Glucorid')]);
  await offerToDeleteRecord(3, { names: ['Calmadol'] });
  await pass(500);
  expect(alertText()).toBeUndefined();
  // The same alarm now belongs to person 4, so it no longer speaks for the row of person 3.
  await offerToDeleteRecord(3, gone, [alarm(1, 'Folina'), alarm(5, 'Glucorid', 4)]);
  await pass(500);
  expect(alertText()).toContain('Delete Glucorid from the medical record?');
  await press('No longer taken: delete it there');
  expect(deleted()).toEqual(['DELETE phr-drugs/9']);
});

// An alarm that names its strength is opened with the new name, and one called just "Predna"
// without any. Where Predna 10 rings already, the old alarm can only be deleted.
test.each([
  [['Folina', 'Predna 20'], 'Change it too?', 'Predna 10'],
  [['Folina', 'Predna'], 'Change it too?', undefined],
  [['Folina', 'Predna 20', 'Predna 10'], 'Delete the alarm of Predna 20 too?', undefined],
  [['Folina'], undefined, undefined],
])('of %j, who records Predna 10 in the place of Predna 20 is asked: %s', async (names, asked, medicine) => {
  const alarms = names.map((name, id) => alarm(id, name));
  network.answer('GET drug-reminders', alarms);
  const former = { phr_drug_id: 1, drug_name: 'Predna 20' };
  await offerToChangeAlarm(3, former, { title: 'Predna 10' }, { title: 'Added', body: '' });
  await pass(500);
  if (!asked) return expect(alertText()).toBeUndefined();
  expect(alertText()).toContain(asked);
  if (asked !== 'Change it too?') return;
  await press('Change its alarm: ');
  expect(openScreens().at(-1)?.params).toEqual({ mode: 'edit', item: alarms[1], isRecorded: true, medicine });
});

test('whoever has gone on to something else is asked about the record once they are free', async () => {
  network.answer('GET drug-reminders', [alarm(1, 'Folina')]);
  // Not awaited yet: the member has to leave the screen while this is still under way.
  const asking = followAlarms(3, { names: ['Glucorid'] });
  navigate('QVSettingVC');
  await asking;
  await pass(5000);
  expect(alertText()).toBeUndefined();
  goBack();
  await pass(2000);
  expect(alertText()).toContain('Delete Glucorid from the medical record?');
});

test('who has told the programme that a medicine is no longer taken is asked about its alarm, too', async () => {
  network.answer('GET drug-reminders', [alarm(1, 'Folina'), alarm(2, 'Glucorid')]);
  const person = { phr_id: 3, phrDrugs: [folina, glucorid] } as PhrPerson;
  // The second answer is needed after the deletion: if Glucorid still stood in the record, its
  // alarm would count as accounted for and the second question would not come.
  network.answer('GET phrs/3', person, { ...person, phrDrugs: [folina] });
  await offerToDeleteRecord(3, { names: ['Glucorid'] });
  for (const [asked, answer] of [
    ['Delete Glucorid from the medical record?', 'No longer taken: delete it there'],
    ['Delete the alarm of Glucorid too?', 'No longer taken: delete the alarm'],
  ] as const) {
    await pass(500);
    expect(alertText()).toContain(asked);
    await press(answer);
  }
  expect(deleted()).toEqual(['DELETE phr-drugs/9', 'DELETE drug-reminders/2']);
});

test('a medicine that the programme hears is over, and of which there is only an alarm, does not ring on unasked', async () => {
  network.answer('GET drug-reminders', [alarm(1, 'Folina'), alarm(2, 'Marivan')]);
  // The record has no Marivan and no list of alarms is passed, so the offer goes on to the alarm.
  await offerToDeleteRecord(3, { names: ['Marivan'] });
  await pass(500);
  expect(alertText()).toContain('Delete the alarm of Marivan too?');
});

// A missing strength fits every strength, while two that are told must be equal: "5/160" is
// compared as a whole and is not "5/80". In "Glucorid 850 (Metformin 660 mg)" the 850 behind the
// brand goes before the 660 of the substance.
test.each([
  ['Glucorid', ['Glucorid', 'Glucorid 850 mg', 'Glucorid 500']],
  ['Glucorid 850', ['Glucorid', 'Glucorid 850 mg']],
  ['Glucorid ٨٥٠ mg (Metformin)', ['Glucorid', 'Glucorid 850 mg']],
  ['Glucorid 850 (Metformin 660 mg)', ['Glucorid', 'Glucorid 850 mg']],
  ['Glucorid XR', []],
  ['Valsamed 5/160 mg', ['Valsamed 5/160']],
])('an alarm that is called %s may be of these on record: %j', (name, records) => {
  const known = ['Glucorid', 'Glucorid 850 mg', 'Glucorid 500', 'Valsamed 5/160', 'Valsamed 5/80'];
  expect(known.filter((one) => isSameMedicine({ names: [name] }, { names: [one] }))).toEqual(records);
});

// Two kinds that differ, such as syrup and tablets, rule out the same medicine but not a likeness,
// for which the kind is taken off. "Insulin Lantus" loses its first word as a kind, but "Insulin
// (Lantus)" keeps it, as a bracket follows and not a letter. So they are alike, not the same.
test.each([
  ['حبوب أملوفار', 'املوفار', true, true],
  ['حبوب أملوفار 5', 'أملوفار (Amlodipine)', true, true],
  ['شراب أوجمنتين', 'حبوب اوجمنتين', false, true],
  ['إبرة الانسولين', 'إنسولين', true, true],
  ['كبسولات جلوكوريد', 'دواء غلوكوريد', true, true],
  ['ألدوميت', 'الدوميت', true, true],
  ['شراب أوجمنتين', 'شراب زينات', false, false],
  ['قطرة', 'قطرة للعين', false, true],
  ['شراب سيدامول', 'سيدامول شراب', true, true],
  ['سيدامول شراب 120', 'سيدامول أقراص', false, true],
  ['انسولين لانتوس', 'لانتوس', true, true],
  ['إبرة الإنسولين لانتوس', 'قلم لانتوس 100', true, true],
  ['Insulin Lantus', 'Insulin (Lantus)', false, true],
  ['أقراص أملوفار', 'حبوب أملوفار', true, true],
  ['Depakine syrup', 'Depakine tablets', false, true],
  ['انسولين لانتوس', 'انسولين نوفورابيد', false, false],
  ['انسولين لانتوس', 'انسولين', false, true],
  ['كلافيكس', 'كلافوكس', false, true],
])('%s and %s are one medicine: %s, or may be: %s', (name, otherName, isSame, mayBe) => {
  const [one, other] = [{ names: [name] }, { names: [otherName] }];
  expect([isSameMedicine(one, other), isAlike(one, other)]).toEqual([isSame, mayBe]);
});

// A name in two scripts is split, and each half must be known: "جلوكوريد Glucorid 500" gives two
// halves of strength 500, and neither fits 850. "Plus" is known by no name, so it fails its whole
// row.
test.each([
  ['جلوكوريد Glucorid 850', true],
  ['Glucorid جلوكوريد', true],
  ['Glucorid (جلوكوريد)', true],
  ['جلوكوريد Glucorid 500', false],
  ['جلوكوريد Plus', false],
  ['850', false],
])(
  '%s, as somebody types it, is the medicine that is known by its names in both scripts: %s',
  (name, isSame) => {
    const known = { names: ['غلوكوريد 850', 'Glucorid 850'] };
    expect(isSameMedicine({ names: [name] }, known)).toBe(isSame);
    // The order of the two must not matter, since callers pass the recorded and the reminded
    // medicine either way round.
    expect(isSameMedicine(known, { names: [name] })).toBe(isSame);
  },
);

test.each([
  ['Amoxidar · Until 4 March 2026', true],
  ['Amoxidar · Until 7 March 2026', false],
  ['Amoxidar · Duration: 7 days · Prescribed on 3 March 2026', false],
])('%s is over: %p', (name, isPast) => {
  expect(isPastCourse(name)).toBe(isPast);
});

const lantus = 'Insulin (Lantus)';
const novorapid = 'Insulin (Novorapid)';

// "Insulin" tells no detail, so it fits both alarms, and both are named before they go. "Insulin
// (Lantus)" differs from the other in its detail.
test.each([
  [lantus, `alarm of ${lantus} too`, ['DELETE drug-reminders/1']],
  ['Insulin', `alarm of ${lantus}, ${novorapid} too`, ['DELETE drug-reminders/1', 'DELETE drug-reminders/2']],
])('whoever deletes %s from the record loses no alarm that was not named', async (drug_name, named, gone) => {
  network.answer('GET drug-reminders', [alarm(1, lantus), alarm(2, novorapid)]);
  await offerToDeleteAlarm(3, { names: [drug_name] });
  await pass(500);
  expect(alertText()).toContain(named);
  await press('No longer taken: delete the alarm');
  expect(deleted()).toEqual(gone);
});

test('of two insulins, that whose alarm goes on stays in the record', async () => {
  const phrDrugs = [lantus, novorapid, 'Insulin'].map((drug_name, place) => ({
    phr_drug_id: place,
    drug_name,
  }));
  network.answer('GET phrs/3', { phr_id: 3, phrDrugs });
  // Both "Insulin (Lantus)" and plain "Insulin" fit what has ended. The alarm that is left fits
  // plain "Insulin" too, so that row stays and just row 0 goes.
  await offerToDeleteRecord(3, { names: [lantus] }, [alarm(2, novorapid)]);
  await pass(500);
  expect(alertText()).toContain(`Delete ${lantus} from`);
  await press('No longer taken: delete it there');
  expect(deleted()).toEqual(['DELETE phr-drugs/0']);
});
