import { act, fireEvent, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { QVConsultationPHRList } from '#/consultation/patient/QVConsultationPHRList';
import { VitalsBoxes } from '#/consultation/preview/EditableInfoBox';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isWeightOld, noteWeight, withholdWeight } from '#/phr/shared/measures';
import { storage } from '#/platform/storage/fastStore';
import { lastEndOf } from '#/pregnancy/shared/isPregnant';
import { settleAnswers } from '#/questionnaires/shared/answersGiven';
import { listLabels } from '#/questionnaires/shared/commonEntries';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import { DateSheet } from '#/ui/fields/DateSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { putBack } from './putBack';
import { editVitals } from './QVConsultationGenericInfo';
import { QVConsultationPregnancy } from './QVConsultationPregnancy';
import { QVConsultationPreQ } from './QVConsultationPreQ';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

const READ = 'GET phrs/3';
const SAVE = 'PUT phrs/3';
const refusal = status(422, [{ message: 'Not now' }]);
const diabetes = { term_id: 20699, disease_name: 'Diabetes' };
const complete: PhrPerson = {
  phr_id: 3,
  phr_relation_type_id: 1,
  gender: 'male',
  age: 40,
  height: 170,
  weight: 70,
  smoker: 'no',
  having_disease: 'no',
  having_drug: 'no',
  having_allergy: 'no',
  phrDiseases: [],
  phrDrugs: [],
  phrAllergies: [],
};

async function walk(fields: PhrPerson, more: ConsultationRequest = {}, ownId = 1, phrs: PhrPerson[] = []) {
  const request = {
    id: 9,
    medium: 'Chat',
    questionBody: 'A cough',
    reached: 'checked' as const,
    haveFollowUp: false,
    patient: { phrId: 3 },
    ...more,
  };
  await signIn({
    canAccessService: true,
    phone_verified: true,
    country_id: 111,
    phone: '962790000001',
    myPhr: { phr_id: ownId },
    phrs,
  });
  startWith({ consultation: request });
  network.answer(READ, { ...complete, ...fields });
  network.answer(SAVE, {});
  network.answer('POST phr-diseases', { phr_disease_id: 5 });
  await showScreen(QVConsultationPreQ, request);
}

const topScreen = () => openScreens().at(-1)?.name;
const closeAlert = () => act(() => QVAlert.hide());

async function chooseDaysAgo(days: number) {
  await press('preQsLastPeriodDate');
  const date = dayjs().subtract(days, 'day');
  act(() => screen.UNSAFE_getByType(DateSheet).props.onSave(date.toDate()));
  await pass(500);
  return date.format('YYYY-MM-DD');
}

test('a value that the health record takes is sent, and one beyond it is asked for again', async () => {
  await walk({ height: 250, weight: 1, smoker: null });
  expect(screen.getByTestId('height')).toHaveDisplayValue('250');
  expect(screen.getByTestId('weight')).toHaveDisplayValue('');

  for (const height of ['', '44', '271']) {
    await fill('height', height);
    await press('Continue');
  }
  fireEvent(screen.getByTestId('height'), 'blur');
  expect(screen.getByText('Enter a number from 45 to 270 cm')).toBeOnTheScreen();
  await fill('height', '٤٥');
  const ruler = screen.getByTestId('weight_slider', { includeHiddenElements: true });
  // Whoever moves it by ear hears no reason why "Continue" stays shut.
  expect(ruler).toHaveProp('minimumValue', 10);
  fireEvent(ruler, 'valueChange', 64);
  await press('Continue');
  // Nobody has said yet whether he smokes.
  expect(network.sent(SAVE)).toEqual([]);
  await press('option_no');
  await press('Continue');
  expect([alertText(), network.sent(SAVE)]).toEqual(['Is the height 45 cm?', []]);
  await press('Yes');
  expect(network.sent(SAVE)).toEqual([{ height: '45', weight: '64', smoker: 'no' }]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

test("a child's old weight is no answer, and the height may stay out", async () => {
  const date_of_birth = dayjs().subtract(5, 'year').format('YYYY-MM-DD');
  await walk({ age: 5, date_of_birth, height: null, weight: '15.0' });
  expect(screen.getByText('Recorded before: 15 Kg')).toBeOnTheScreen();
  // 14.6 kg would be 14 there, or 15.
  expect(screen.queryByTestId('weight_slider', { includeHiddenElements: true })).toBeNull();
  await press('Continue');
  expect(network.sent(SAVE)).toEqual([]);
  await fill('weight', '18');
  await press('Continue');
  expect(network.sent(SAVE)).toEqual([{ weight: '18' }]);
});

test('without scales at home nobody invents a weight, and the doctor takes no old one for it', async () => {
  const baby = { phr_id: 3, date_of_birth: dayjs().subtract(4, 'month').format('YYYY-MM-DD'), weight: '6.2' };
  await walk({ ...baby, age: 0, height: null }, {}, 1, [{ phr_id: 2 }, { phr_id: 3 }]);
  await press("I don't know the weight now");
  await press('Continue');
  expect([network.sent(SAVE), topScreen()]).toEqual([[{ weight: '' }], 'QVConsultationPreview']);
  await show(<VitalsBoxes phr_id={3} weight="" />);
  expect(screen.getByText('Not known now')).toBeOnTheScreen();

  // The family keeps it, also where its member has signed out in between, and the next doctor is not to take it for a new one.
  storage.removePersonal();
  network.answer(READ, { ...complete, ...baby, weight: '' });
  await putBack();
  expect([network.sent(SAVE).at(-1), isWeightOld(baby)]).toEqual([{ weight: '6.2' }, true]);
  await putBack();
  expect(network.sent(SAVE)).toHaveLength(2);
});

test('a weighing on another phone outlasts the doctor from whom the old weight was withheld', async () => {
  await signIn({ phrs: [{ phr_id: 2 }, { phr_id: 3 }] });
  withholdWeight({ phr_id: 3, weight: '6.2' });
  network.answer(READ, { phr_id: 3, weight: '7.1' });
  await putBack();
  expect(network.sent(SAVE)).toEqual([]);
});

test('an adult whose record has no weight may go on without one', async () => {
  await walk({ weight: null, smoker: null });
  const unknown = screen.getByRole('checkbox', { name: "I don't know the weight now" });
  await fill('weight', '70');
  await press("I don't know the weight now");
  expect(screen.getByTestId('weight')).toHaveDisplayValue('');
  // Who begins to type a weight after all, and wipes it away, has said nothing.
  for (const typed of ['7', '']) await fill('weight', typed);
  expect(unknown).not.toBeChecked();
  await press("I don't know the weight now");
  await press('option_no');
  await press('Continue');
  expect([network.sent(SAVE), topScreen()]).toEqual([
    [{ height: `${complete.height}`, smoker: 'no' }],
    'QVConsultationPreview',
  ]);
});

test.each([
  ['a parent', 1, [{ smoker: 'no' }]],
  ['the member', 5, []],
])('without knowing the height of %s', async (_, phr_relation_type_id, sent) => {
  await walk({ phr_relation_type_id, height: null, weight: null, smoker: null });
  await press('option_no');
  await press("I don't know the weight now");
  await press('Continue');
  expect(network.sent(SAVE)).toEqual(sent);
});

test('a height is corrected without a weight that nobody knows', async () => {
  await signIn();
  await show();
  const save = jest.fn();
  act(() => editVitals({ ...complete, weight: '' }, save));
  await fill('height', '171');
  await press(t('completeProfileBtn'));
  expect(save).toHaveBeenCalledWith({ height: '171' });
});

test.each([
  ['58', 2, null, 'Age: 2 years'],
  ['3.1', 2, null, 'Age: 2 years'],
  ['22', 5, 14, 'Recorded before: 14 Kg\nAge: 5 years'],
  ['81', 40, 62, 'Recorded before: 62 Kg'],
])('a weight of %s kg at the age of %s is asked about after %s', async (weight, age, recorded, reason) => {
  const date_of_birth = dayjs().subtract(age, 'year').format('YYYY-MM-DD');
  await walk({ age, date_of_birth, weight: recorded, smoker: null });
  if (age > 15) await press('option_no');
  await fill('weight', weight);
  await press('Continue');
  expect(alertText()).toBe(`Is the weight ${weight} kg?\n${reason}`);
  await press('No');
  expect(network.sent(SAVE)).toEqual([]);
  await pass(1000);
  await press('Continue');
  await press('Yes');
  expect(network.sent(SAVE)).toMatchObject([{ weight }]);
});

test.each([
  ['a relative', 1],
  ['the owner of the account', 5],
])('the steps about %s say whom they are about', async (_, phr_relation_type_id) => {
  await walk({ phr_relation_type_id, name: 'Amal Saleh', weight: null, having_drug: null });
  const whose = () => screen.queryByTestId('whose')?.props.children;
  const seen = [whose()];
  await fill('weight', '70');
  await press('Continue');
  expect(screen.getByTestId('preQsMedications')).toBeTruthy();
  expect([...seen, whose()]).toEqual(['Amal Saleh', 'Amal Saleh']);
});

test('a refused answer stays, and what is sent again is added to what stands there', async () => {
  await walk(
    { phrDiseases: [{ term_id: '20699' }, { term_id: null, disease_name: 'Gout' }] },
    { newPhr: true },
  );
  await press('Next');
  network.answer(SAVE, refusal, {});
  await press('Kidney Diseases');
  await press('Next');
  expect([alertText(), topScreen()]).toEqual(['Not now', 'QVConsultationPreQ']);
  closeAlert();
  await press('Next');
  expect(network.sent(SAVE).at(-1)).toEqual({ having_disease: 'yes' });
  expect(network.sent('POST phr-diseases')).toEqual([
    { phr_id: 3, term_id: 34026, disease_name: 'Kidney Diseases' },
  ]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

test('a bare "yes" on record, such as of a row that was deleted, is no answer', async () => {
  await walk({ having_allergy: 'yes', phrAllergies: [] });
  expect(screen.getByRole('button', { name: 'Next' })).toBeDisabled();
});

test('what is on record goes only by its own button, after a question that names it', async () => {
  const phrDrugs = [
    { phr_drug_id: 8, drug_id: 1, drug_name: 'Panda' },
    { phr_drug_id: 9, drug_id: 7, drug_name: 'Folina' },
  ];
  await walk({ phrDrugs }, { newPhr: true });
  await press('Next');
  network.answer('DELETE phr-drugs/9', status(204));
  await press('Folina');
  await press('Delete, Folina');
  expect(alertText()).toContain('Folina');
  expect(network.sent('DELETE phr-drugs/9')).toEqual([]);
  await press('alert_action_0');
  await pass(1000);
  expect(screen.queryByText('Folina')).toBeNull();
  expect(screen.getByText('Panda')).toBeOnTheScreen();
  expect(network.sent('DELETE phr-drugs/9')).toHaveLength(1);
});

test.each([
  ['slow', () => after(5000, { ...complete, phrDiseases: [diabetes] })],
  ['refused', () => refusal],
])('a step that is shown again never starts from the old record: a %s read', async (_, reread) => {
  await walk({ having_disease: null, having_drug: null });
  network.answer('POST phr-diseases', () => {
    network.answer(READ, reread());
    return { phr_disease_id: 5 };
  });
  await press('Diabetes');
  await press('Next');
  closeAlert();
  await pass(500);
  expect(screen.getByText('No medicines at the moment')).toBeOnTheScreen();
  await pressBack();
  expect(screen.queryByText('No known chronic diseases')).toBeNull();

  network.answer(READ, { ...complete, phrDiseases: [diabetes] });
  if (screen.queryByTestId('btn_connectionFailedRetry')) await press('btn_connectionFailedRetry');
  await pass(5000);
  expect(screen.getByLabelText('Delete, Diabetes')).toBeOnTheScreen();
});

test('"none" is still ticked for who comes back to correct something else', async () => {
  await walk({ having_disease: null, having_drug: null });
  network.answer(READ, { ...complete, having_disease: 'no', having_drug: null });
  await press('No known chronic diseases');
  await press('Next');
  await pressBack();
  expect(screen.getByRole('checkbox', { name: 'No known chronic diseases' })).toBeChecked();
  await press('Next');
  expect(screen.getByRole('checkbox', { name: 'No medicines at the moment' })).not.toBeChecked();
});

test('the checklist saves what does not apply, and leaves only the ticked lists', async () => {
  await walk({ weight: null }, { newPhr: true });
  await fill('weight', '70');
  await press('Continue');
  // Its button lies where that of the step before was.
  await press('Next');
  expect(network.sent(SAVE)).toHaveLength(1);
  await press('None of these');
  await press('Medicines taken now');
  await press('A chronic disease');
  await press('Next');
  expect(network.sent(SAVE)[1]).toEqual({ having_allergy: 'no' });
  expect(tracked('Predefined Questions Submitted')).toMatchObject([
    { 'consultation-id': 9, 'member-id': 7, country: 111, medium: 'Chat', source: 'condition menu' },
  ]);
  expect(screen.getByTestId('preQsDiseases')).toBeOnTheScreen();
  await pressBack();
  expect(openScreens()).toEqual([]);
});

test.each([0, 1, 2])(
  'a checklist that only the app has ticked denies nothing after %s presses',
  async (presses) => {
    const unanswered = { having_disease: null, having_drug: null, having_allergy: null };
    await walk({ ...unanswered, phr_relation_type_id: 5, phrDrugs: [{ drug_id: 7, drug_name: 'Folina' }] });
    for (let time = 0; time < presses; time++) await press('Medicines taken now');
    await press('Next');
    expect(network.sent(SAVE)).toEqual([]);
    await press('Next');
    expect(screen.getByText('No known chronic diseases')).toBeOnTheScreen();
  },
);

test('medicines with reminders are offered to a complete record, and none is left out unasked', async () => {
  network.answer(
    'GET drug-reminders',
    ['Azimax', 'Lipovar'].map((name, id) => ({ qvo_drug_reminder_id: id, phr_id: 3, name })),
  );
  network.answer('POST phr-drugs', { phr_drug_id: 5 });
  await walk({ having_drug: 'yes', phrDrugs: [{ phr_drug_id: 8, drug_id: 1, drug_name: 'Panda' }] });
  await press('Next');
  expect(alertText()).toContain('Azimax\nLipovar');
  // Of who has stopped one of them, nothing is left out.
  await press(t('someOfThem'));
  await pass(1000);
  expect(network.sent(SAVE)).toEqual([]);
  await press('Next');
  await press('All of them');
  await pass(1000);
  await press('Lipovar');
  await press('Next');
  expect(alertText()).not.toContain('Azimax');
  expect(network.sent('POST phr-drugs')).toEqual([]);
  // One answer for the doctor and for its alarm.
  network.answer('DELETE drug-reminders/{id}', status(204));
  for (const answer of ['Still taken: keep the alarm', 'No longer taken: delete the alarm']) {
    await press('alert_action_1');
    await pass(500);
    expect([alertText(), network.sent('POST phr-drugs')]).toEqual([
      expect.stringMatching(/alarm of .*Lipovar/),
      [],
    ]);
    await press(answer);
    await pass(1000);
    if (answer.startsWith('No')) break;
    expect(screen.getByRole('checkbox', { name: 'Lipovar' })).toBeChecked();
    await press('Lipovar');
    await press('Next');
  }
  expect(network.sent('DELETE drug-reminders/{id}')).toEqual([{ id: 1 }]);
  expect(network.sent('POST phr-drugs')).toEqual([{ phr_id: 3, drug_name: 'Azimax' }]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

test('who takes another strength now is asked whether the doctor should read the old one too', async () => {
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 1, time: '20:00:00', quantity: '1' }];
  const alarm = { qvo_drug_reminder_id: 2, phr_id: 3, name: 'Coumavar 3', drugReminderTimes };
  network.answer('GET drug-reminders', [alarm]);
  network.answer('POST phr-drugs', { phr_drug_id: 10 });
  network.answer('DELETE phr-drugs/9', status(204));
  const phrDrugs = ['Panda', 'Coumavar 5'].map((drug_name, place) => ({ phr_drug_id: place + 8, drug_name }));
  await walk({ having_drug: 'yes', phrDrugs });
  await press('Coumavar 3');
  await press('Next');
  expect(alertText()).toMatch(/^Does this replace what the medical record says\?\s+Coumavar 3/);
  expect(network.sent('POST phr-drugs')).toEqual([]);
  await press('Yes, instead of: Coumavar 5');
  await pass(1000);
  expect(network.sent('POST phr-drugs')).toMatchObject([{ phr_id: 3, drug_name: 'Coumavar 3' }]);
  expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual(['DELETE phr-drugs/9']);
  expect(topScreen()).toBe('QVConsultationPreview');
  expect(alertText()).toBeUndefined();
});

test('the alarm of a medicine that another has replaced is changed for that one, and not deleted', async () => {
  const alarms = ['Azimax', 'Glucorid'].map((name, id) => ({ qvo_drug_reminder_id: id, phr_id: 3, name }));
  network.answer('GET drug-reminders', alarms);
  for (const list of ['drugs', 'drug-commercials']) network.answer(`GET ${list}/search`, []);
  network.answer('POST phr-drugs', { phr_drug_id: 10 });
  network.answer('DELETE phr-drugs/9', status(204));
  await walk({ having_drug: 'yes', phrDrugs: [{ phr_drug_id: 9, drug_name: 'Glucorid' }] });
  for (const step of ['Azimax', t(listLabels.drug.add)]) await press(step);
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/medic|drug/i), 'Glucorid XR');
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  for (const step of ['Next', 'Yes, instead of: Glucorid']) await press(step);
  await pass(1000);
  expect(alertText()).toMatch(/^Glucorid XR.*\s+The alarm/);
  await press('alert_action_0');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugsAddEdit',
    params: { medicine: 'Glucorid XR', item: alarms[1] },
  });
});

test('whoever tells a doctor of an allergy is asked about the alarm that calls for it', async () => {
  const names = ['Lipovar', 'Moxidar'];
  network.answer(
    'GET drug-reminders',
    names.map((name, id) => ({ qvo_drug_reminder_id: id, phr_id: 3, name })),
  );
  for (const list of ['terms', 'drug-commercials']) network.answer(`GET ${list}/search`, []);
  network.answer('POST phr-allergies', { phr_allergy_id: 5 });
  network.answer('DELETE drug-reminders/1', status(204));
  await walk({ having_allergy: null, phrDrugs: names.map((drug_name) => ({ drug_name })) });
  await press(t(listLabels.allergy.add));
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/allerg/i), 'Moxidar');
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  await press('Next');
  await pass(1000);
  expect(alertText()).toMatch(/names an allergy: Moxidar\s+Delete the alarm of Moxidar too/);
  await press('No longer taken: delete the alarm');
  expect(network.sent('DELETE drug-reminders/1')).toHaveLength(1);
  expect(topScreen()).toBe('QVConsultationPreview');
});

test.each([
  ['No longer taken: delete it there', 1, ['no', 1]],
  ['Still taken: keep it in the record', 1, ['yes', 0]],
  ['No longer taken: delete it there', 2, ['yes', 1]],
])('a medicine that is denied in its new dose: %s, of %d on record', async (answer, count, expected) => {
  const time = { qvo_drug_reminder_time_id: 1, time: '23:00:00', quantity: '1.5' };
  network.answer('GET drug-reminders', [
    ...[
      { qvo_drug_reminder_id: 2, phr_id: 3, name: 'Warfarin', frequency: 'daily', drugReminderTimes: [time] },
    ],
  ]);
  network.answer('DELETE phr-drugs/8', status(204));
  const former = { phr_drug_id: 8, drug_name: 'Warfarin', note: '11:00 PM · 1 tablet each time · Daily' };
  const phrDrugs = [former, { phr_drug_id: 9, drug_name: 'Panda' }].slice(0, count);
  await walk({ having_drug: 'yes', phrDrugs });
  await press('Next');
  expect(alertText()).toMatch(/still taken/);
  await press('No');
  await pass(500);
  expect(alertText()).toMatch(/Warfarin.*1 tablet each time/s);
  network.answer(READ, { ...complete, having_drug: 'yes', phrDrugs: phrDrugs.slice(1) });
  await press(answer);
  await pass(500);
  const [said] = network.sent(SAVE) as PhrPerson[];
  const deleted = network.operations().filter((one) => one.startsWith('DELETE'));
  expect([said?.having_drug, deleted.length]).toEqual(expected);
});

test.each([
  [
    { allergies: { tags: [{ id: 77, name_en: 'Penicillin allergy' }] } },
    'No known allergies',
    { 'POST phr-allergies': { phr_id: 3, term_id: 77 } },
  ],
  [
    { diagnosis: { tags: [{ id: 5, icd_10_code: 'G40', name_en: 'Epilepsy' }] } },
    'No known chronic diseases',
    { 'POST phr-diseases': { phr_id: 3, disease_name: 'Epilepsy' } },
  ],
])(
  'what a doctor has found is put before who once said that there is none: %j',
  async (found, none, sent) => {
    const advised = { recommendationInfo: found };
    network.answer('GET consultations', status(500), [advised, advised]);
    const [[request = '', record] = []] = Object.entries(sent);
    network.answer(request, { phr_allergy_id: 5, phr_disease_id: 5 });
    await walk({});
    // In a hurry, as on the pages before.
    await press(none);
    await press('Next');
    expect(alertText()).toMatch(/A doctor has noted.*(Penicillin allergy|Epilepsy)/s);
    await press('Yes');
    await press('Next');
    expect(network.sent(request)).toMatchObject([record]);
    expect(topScreen()).toBe('QVConsultationPreview');
  },
);

test('with nothing to ask it goes on at once, and Back does not stop at it', async () => {
  await walk({});
  expect(topScreen()).toBe('QVConsultationPreview');
  await pressBack();
  expect(openScreens()).toEqual([]);
});

test("the code for a relative's phone goes to that phone, which then is the relative's", async () => {
  await walk({ name: 'Mahmoud' }, { medium: 'GSM' });
  Constants.ProductionMode = false;
  network.answer('POST members/request-pin-code', { sent: true, remainingTime: 60 });
  network.answer('PUT phrs/3/update-phone', {});
  await press('Mahmoud Phone Number');
  fireEvent.changeText(screen.getAllByTestId('mobile_num_field')[1] ?? screen.root, '790000002');
  await press('Continue');
  expect(network.sent('POST members/request-pin-code')).toMatchObject([{ phone: '962 790000002' }]);
  expect(screen.getByText('The code is on the phone of Mahmoud')).toBeVisible();

  await fill('enter_digit_0', '1234');
  expect(network.sent('PUT phrs/3/update-phone')).toEqual([{ phone: '962 790000002', pincode: '1234' }]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

const MINE = [{ phone: '962 790000001', pincode: '1234' }];

test.each([
  ['their own, as it is on record', '', undefined, []],
  ["the member's", '', "The account's phone number", MINE],
  [
    "the member's, where the record has one that they have given up",
    '+962790000002',
    "The account's phone number",
    MINE,
  ],
  ['one that the member has given up to them', '+962790000002', 'Mahmoud Phone Number', []],
])('whom the doctor calls is asked each time: %s', async (_, givenUp, choice, recorded) => {
  if (givenUp) storage.set('formerPhone_3', givenUp);
  await walk({ name: 'Mahmoud', phone: '962790000002' }, { medium: 'GSM' });
  Constants.ProductionMode = false;
  network.answer('POST members/request-pin-code', { sent: true, remainingTime: 60 });
  network.answer('PUT phrs/3/update-phone', {});
  if (choice) await press(choice);
  await press('Continue');
  if (recorded.length > 0) await fill('enter_digit_0', '1234');
  expect(network.sent('PUT phrs/3/update-phone')).toEqual(recorded);
  expect(topScreen()).toBe('QVConsultationPreview');
});

test('what was ticked stands there after the step was left, until it is saved', async () => {
  await walk({ having_disease: null });
  await press('Diabetes');
  await press('Kidney Diseases');
  await press('Diabetes');
  await pressBack();
  await showScreen(QVConsultationPreQ, {});
  await press('Next');
  expect(network.sent('POST phr-diseases')).toMatchObject([{ term_id: 34026 }]);
  expect(store.getState().drafts).toEqual({});
});

test('who then chooses another patient, also for a new consultation, takes back what was answered for the first', async () => {
  settleAnswers();
  await walk({ name: 'Widad', having_disease: null, having_drug: null }, { id: 12 });
  for (const name of ['Kidney Diseases', 'Next', 'No medicines at the moment', 'Next']) await press(name);
  const phrs = ['Widad', 'Sami'].map((name, place) => ({ phr_id: 3 + place, name }));
  store.dispatch(updateUserField({ phrs }));
  startWith({ consultation: { ...store.getState().consultation, id: 13 } });
  network.answer('PUT consultations/13/link-with-phr', {});
  network.answer('GET phrs/4', complete);
  await showScreen(QVConsultationPHRList, {});
  await press('Sami');
  expect(alertText()).toMatch(/about Widad.*\nKidney Diseases\nNo medicines at the moment\n/);
  await press('Not about Widad: delete it');
  await press('OK');
  expect(network.sent(SAVE).at(-1)).toEqual({ having_disease: null, having_drug: null });
  expect(store.getState().consultation?.patient?.phrId).toBe(4);
});

test('an answer that is saved after the member has left opens nothing', async () => {
  await walk({ having_drug: null });
  network.answer(SAVE, after(3000, {}));
  await press('No medicines at the moment');
  await press('Next');
  await pressBack();
  await pass(3000);
  expect(openScreens()).toEqual([]);
});

test("a pregnant woman's weight of some weeks ago is asked for again", async () => {
  const date_of_last_period_first_day = dayjs().subtract(35, 'week').format('YYYY-MM-DD');
  const expecting = { gender: 'female', weight: 54.5, phrPregnancy: { date_of_last_period_first_day } };
  for (const [days, isAsked] of [
    [27, false],
    [29, true],
  ] as const) {
    noteWeight(3, { weight: 54.5, day: dayjs().subtract(days, 'day').format('YYYY-MM-DD') });
    await walk(expecting);
    expect(screen.queryByTestId('weight') !== null).toBe(isAsked);
    screen.unmount();
  }
});

test('a pregnant woman without scales still says whether she smokes', async () => {
  const date_of_last_period_first_day = dayjs().subtract(20, 'week').format('YYYY-MM-DD');
  await walk({ gender: 'female', smoker: null, phrPregnancy: { date_of_last_period_first_day } });
  await press("I don't know the weight now");
  await press('Continue');
  expect(network.sent(SAVE)).toEqual([]);
  await press('option_no');
  await press('Continue');
  expect(network.sent(SAVE)).toMatchObject([{ smoker: 'no' }]);
});

describe('a pregnancy', () => {
  beforeEach(() => noteWeight(3, { weight: 70, day: dayjs().format('YYYY-MM-DD') }));

  test.each([
    ['Yes', 1],
    ['Maybe', 0],
    ['No', 0],
  ])('of which nobody knew ("%s") makes an old weight no answer', async (said, asked) => {
    noteWeight(3, { weight: 70, day: '2020-01-01' });
    await walk({ gender: 'female' }, {}, 1, [{ phr_id: 3 }]);
    await press(said);
    network.answer(READ, { ...complete, gender: 'female', having_pregnancy: said === 'No' ? 'no' : 'yes' });
    await press('Continue');
    await pass(500);
    expect(screen.queryAllByText("I don't know the weight now")).toHaveLength(asked);
    if (asked) for (const name of ["I don't know the weight now", 'Continue']) await press(name);
    expect(topScreen()).toBe('QVConsultationPreview');
  });

  test('is recorded only for "yes" with a possible date, and a refusal is shown', async () => {
    await walk({ gender: 'female' });
    network.answer('POST pregnancies', refusal);
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([]);
    await press('Yes');
    await chooseDaysAgo(330);
    expect(screen.getByText(t('pregnancyDateError'))).toBeOnTheScreen();

    await chooseDaysAgo(0);
    await press('No');
    await press('Continue');
    await pressBack();
    await press('Yes');
    const date = await chooseDaysAgo(329);
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([{ having_pregnancy: 'no' }, { having_pregnancy: 'yes' }]);
    expect(network.sent('POST pregnancies')).toEqual([{ date_of_last_period_first_day: date, phr_id: 3 }]);
    expect(alertText()).toBe('Not now');
  });

  test.each([
    ['one that runs', 'yes'],
    ['one that runs, which nobody was asked about', null],
    ['one that runs beside an older "no"', 'no'],
  ])('of the record is no answer for today, nor recorded again: %s', async (_, having_pregnancy) => {
    const date_of_last_period_first_day = dayjs().subtract(60, 'day').format('YYYY-MM-DD');
    const phrPregnancy = { date_of_last_period_first_day };
    await walk({ gender: 'female', having_pregnancy, phrPregnancy });
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([]);
    await press('Yes');
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([{ having_pregnancy: 'yes' }]);
    expect(network.sent('POST pregnancies')).toEqual([]);
  });

  test.each(['No', 'Yes'])(
    'leaves breastfeeding to be told, also of a baby that the record lacks: "%s"',
    async (answer) => {
      await walk({ gender: 'female' });
      await press(answer);
      expect(screen.getByText(/^If breastfeeding, tell the doctor/)).toBeOnTheScreen();
    },
  );

  test.each([
    ['but not to who has just lost her child', 5, undefined, false],
    ['also after a loss, to the mother of a baby', 5, 13, true],
    ['but not for an older child', 5, 30, false],
    ['some months after a loss: a child may have come since', 300, undefined, true],
  ])('leaves breastfeeding to be told, %s', async (_, days, monthsOld, isTold) => {
    startWith({
      lastPregnancy: { miscarriage: 1, end_date: dayjs().subtract(days, 'day').format('YYYY-MM-DD') },
    });
    const date_of_birth = dayjs()
      .subtract(monthsOld ?? 0, 'month')
      .format('YYYY-MM-DD');
    const phrs = monthsOld ? [{ phr_id: 4, phr_relation_type_id: 6, date_of_birth }] : [];
    await walk({ gender: 'female', phr_relation_type_id: 5 }, {}, 3, phrs);
    await press('No');
    expect(screen.queryByText(/^If breastfeeding/) !== null).toBe(isTold);
  });

  test('that was only a "maybe" has no end for who says "No" after all', async () => {
    await walk({ gender: 'female', having_drug: null });
    await press('Maybe');
    network.answer(READ, { ...complete, gender: 'female', having_drug: null, having_pregnancy: 'yes' });
    await press('Continue');
    await pressBack();
    await press('No');
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([{ having_pregnancy: 'yes' }, { having_pregnancy: 'no' }]);
  });

  test('that is only a "maybe" is told to the doctor, and begins none', async () => {
    await walk({ gender: 'female' }, {}, 1, [{ phr_id: 3 }]);
    await press('Yes');
    await chooseDaysAgo(33);
    await press('Maybe');
    expect(screen.queryByTestId('preQsLastPeriodDate')).toBeNull();
    await press('Continue');
    expect(network.sent('POST pregnancies')).toEqual([]);
    expect([network.sent(SAVE), topScreen()]).toEqual([
      [{ having_pregnancy: 'yes' }],
      'QVConsultationPreview',
    ]);

    network.answer(READ, { ...complete, phr_id: 3, having_pregnancy: 'yes' });
    await putBack();
    expect(network.sent(SAVE).at(-1)).toEqual({ having_pregnancy: null });
  });

  test.each(['Yes', 'Maybe'])(
    'that was told without a date has not ended for who says %s again',
    async (said) => {
      await walk({ gender: 'female', having_pregnancy: 'yes' });
      await press(said);
      await press('Continue');
      expect([network.sent(SAVE), topScreen()]).toEqual([
        [{ having_pregnancy: 'yes' }],
        'QVConsultationPreview',
      ]);
    },
  );

  const END = 'PUT pregnancies/end-pregnancy/3';
  const endedWith = (more?: object) => () => {
    network.answer(READ, { ...complete, gender: 'female', phrPregnancy: null, ...more });
    return {};
  };

  test.each([
    ['a slip, and it goes on', 34, 'No', 'No, it goes on', undefined, undefined],
    ['its birth, in the record of the patient', 39, 'No', 'Caesarean section', ['cesarean', 0], 'no'],
    ['its early end', 9, 'No', t('pregnancyLost'), [null, 1], 'no'],
    ['that there was none', 9, 'No', 'There was no pregnancy', [null, 0], 'no'],
    ['what became of an older one', 57, 'Yes', 'Normal delivery', ['normal', 0], 'yes'],
  ] as const)(
    'of which the record knows otherwise is asked about: %s',
    async (_, weeks, said, end, sent, answer) => {
      const date_of_last_period_first_day = dayjs().subtract(weeks, 'week').format('YYYY-MM-DD');
      await walk({ gender: 'female', phrPregnancy: { id: 4, date_of_last_period_first_day } });
      network.answer(END, endedWith());
      await press(said);
      await press('Continue');
      expect([network.sent(SAVE), network.sent(END)]).toEqual([[], []]);
      await press(end);
      if (sent && end !== 'There was no pregnancy') {
        expect(network.sent(END)).toEqual([]);
        await press('btn_today');
        await press('save_date');
      }
      await pass(1000);
      expect(network.sent(SAVE)).toEqual(answer ? [{ having_pregnancy: answer }] : []);
      const [childbirth, miscarriage] = sent ?? [];
      expect(network.sent(END)).toMatchObject(sent ? [{ childbirth, miscarriage }] : []);
    },
  );

  test('that the server has not ended is still one, and its end is asked again', async () => {
    const date_of_last_period_first_day = dayjs().subtract(9, 'week').format('YYYY-MM-DD');
    await walk({ gender: 'female', phrPregnancy: { id: 4, date_of_last_period_first_day } });
    network.answer(END, refusal, endedWith());
    await press('No');
    for (const isEnded of [false, true]) {
      await press('Continue');
      await press('There was no pregnancy');
      await pass(1000);
      expect(network.sent(SAVE)).toEqual(isEnded ? [{ having_pregnancy: 'no' }] : []);
      if (!isEnded) await press('alert_action_0');
    }
  });

  test('that was ended by mistake is taken up again by who goes back', async () => {
    const date_of_last_period_first_day = dayjs().subtract(20, 'week').format('YYYY-MM-DD');
    await walk({
      gender: 'female',
      phrPregnancy: { id: 4, date_of_last_period_first_day },
      having_drug: null,
    });
    network.answer(END, endedWith({ having_drug: null }));
    network.answer('POST pregnancies', {});
    await press('No');
    await press('Continue');
    await press('There was no pregnancy');
    await pass(1000);
    await pressBack();
    await press('Yes');
    const date = await chooseDaysAgo(140);
    await press('Continue');
    expect(network.sent('POST pregnancies')).toEqual([{ date_of_last_period_first_day: date, phr_id: 3 }]);
  });

  test.each([
    ['the member has counted on this phone stands there, and reaches her record', false],
    ['somebody has counted here before she signed in is no answer of hers', true],
  ])('that %s', async (_, isGuests) => {
    const date_of_last_period_first_day = dayjs().subtract(87, 'day').format('YYYY-MM-DD');
    startWith({ pregnancy: { pregnancyType: 'fake', isGuests, date_of_last_period_first_day } });
    await walk({ gender: 'female' }, {}, 3);
    network.answer('POST pregnancies', {});
    await press('Yes');
    await press('Continue');
    expect(network.sent('POST pregnancies')).toEqual(
      isGuests ? [] : [{ date_of_last_period_first_day, phr_id: 3 }],
    );
  });

  test('that a husband counts at home follows what he tells a doctor about his wife', async () => {
    const phrPregnancy = { id: 4, date_of_last_period_first_day: dayjs().format('YYYY-MM-DD') };
    const wife = { phr_id: 3, phr_relation_type_id: 3 };
    startWith({ pregnancy: { pregnancyType: 'fake', ...phrPregnancy, id: undefined } });
    await walk({ ...wife, gender: 'female', having_drug: null }, {}, 1, [wife]);
    network.answer('POST pregnancies', { phrPregnancy });
    await press('Yes');
    const day = await chooseDaysAgo(60);
    phrPregnancy.date_of_last_period_first_day = day;
    await press('Continue');
    expect(store.getState().pregnancy).toMatchObject({ wifeId: 3, date_of_last_period_first_day: day });
  });

  test('that a husband has counted before he signed in reaches the doctor of his wife', async () => {
    const wife = { phr_id: 3, phr_relation_type_id: 3 };
    const date_of_last_period_first_day = dayjs().subtract(87, 'day').format('YYYY-MM-DD');
    startWith({ pregnancy: { pregnancyType: 'fake', isGuests: true, date_of_last_period_first_day } });
    await walk({ ...wife, gender: 'female' }, {}, 1, [wife]);
    network.answer('POST pregnancies', {});
    await press('Yes');
    await press('Continue');
    expect(network.sent('POST pregnancies')).toEqual([{ date_of_last_period_first_day, phr_id: 3 }]);
  });

  test("that a husband counts at home ends with his wife's loss, of which the doctor reads", async () => {
    const wife = { phr_id: 3, phr_relation_type_id: 3 };
    const date_of_last_period_first_day = dayjs().subtract(9, 'week').format('YYYY-MM-DD');
    startWith({ pregnancy: { pregnancyType: 'fake', date_of_last_period_first_day } });
    await walk({ ...wife, gender: 'female' }, {}, 1, [wife]);
    await press('No');
    await press('Continue');
    for (const step of [t('pregnancyLost'), 'btn_today', 'save_date']) await press(step);
    expect([store.getState().pregnancy, network.sent(SAVE)]).toEqual([null, [{ having_pregnancy: 'no' }]]);
    expect(lastEndOf(wife)).toMatchObject({ miscarriage: 1 });
  });

  test('of the member is not counted from a period before her last one, unless she says so', async () => {
    const end_date = dayjs().subtract(30, 'day').format('YYYY-MM-DD');
    startWith({ lastPregnancy: { miscarriage: 1, end_date } });
    await walk({ gender: 'female' }, {}, 3);
    network.answer('POST pregnancies', {});
    await press('Yes');
    const date = await chooseDaysAgo(60);
    await press('Continue');
    await press('Change the day');
    expect(network.sent(SAVE)).toEqual([]);
    await press('Continue');
    await press('It is the same pregnancy, and it goes on');
    await pass(500);
    expect(network.sent('POST pregnancies')).toEqual([{ date_of_last_period_first_day: date, phr_id: 3 }]);
  });

  test('is there when the preview opens, which reads it', async () => {
    await walk({ gender: 'female' });
    network.answer('POST pregnancies', after(3000, {}));
    await press('Yes');
    await chooseDaysAgo(60);
    await press('Continue');
    expect(topScreen()).toBe('QVConsultationPreQ');
    await pass(3000);
    expect(topScreen()).toBe('QVConsultationPreview');
  });

  test('changed in the preview, counts only once the server has it', async () => {
    const submitData = jest.fn();
    network.answer('POST pregnancies', refusal, {});
    await show(<QVConsultationPregnancy previewMode user={{ phr_id: 3 }} submitData={submitData} />);
    const date = await chooseDaysAgo(60);
    await press('Save');
    expect(alertText()).toBe('Not now');
    expect(submitData).not.toHaveBeenCalled();
    closeAlert();
    await press('Save');
    expect(submitData).toHaveBeenCalledWith(date);
  });
});
