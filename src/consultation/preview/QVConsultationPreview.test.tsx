import { act, fireEvent, screen, within } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { Dimensions, ScrollView } from 'react-native';

import { events } from '#/core/events';
import { OWN, type PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { keepLastPregnancy, noteBooked, updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { momentOf } from '#/core/utils/moments';
import { changePerson } from '#/phr/shared/changePerson';
import { saidMaybe } from '#/pregnancy/shared/isPregnant';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVConsultationPreview } from './QVConsultationPreview';

const DONE = 'PUT consultations/9/done-predefined-question';
const person: PhrPerson = {
  phr_id: 3,
  gender: 'female',
  age: 30,
  height: 160,
  weight: 0,
  smoker: 'no',
  having_pregnancy: 'yes',
  phrPregnancy: { date_of_last_period_first_day: '2026-08-01' },
  phrDrugs: [{ drug_id: '7007', drug_name: 'Folina' }],
  phrDiseases: [{ phr_disease_id: 6, term_id: 20699, disease_name: 'Diabetes' }],
};

async function open(...ended: object[]) {
  const past = ended.length > 0 ? ended : [{ miscarriage: 1, end_date: isoDay() }];
  network.answer(
    'GET pregnancies',
    past.map((one) => ({ phr_id: 3, status: 'inactive', ...one })),
  );
  network.answer('GET labs', [{ qvo_lab_id: 304, name: 'Weight', labUnit: { unit: 'kg' } }]);
  const latest = [
    { result: '159', unit: 'lb', created_at: '2026-12-26 06:50:00' },
    { result: '84', unit: 'kg', lab_date: '2025-03-01', created_at: '2026-12-25 06:50:00' },
    { result: '72', unit: 'kg', created_at: '2026-12-24 06:50:00' },
  ];
  network.answer('GET phr-lab-results', ({ data }) => {
    const isLatestOfHers = data?.['filter[phr.phr_id]'] === '3' && data.sort === '-qvo_phr_lab_result_id';
    return isLatestOfHers ? latest : [{ result: '90', unit: 'kg', created_at: '2026-12-24 06:50:00' }];
  });
  await signIn({ canAccessService: true, phone_verified: true });
  network.answer(DONE, status(500, { message: 'Busy' }));
  await showScreen(QVConsultationPreview, {
    id: 9,
    medium: 'Chat',
    questionBody: 'A cough',
    // As the server tells them of a question that is taken up again.
    attachmentList: [{ attachment_file_id: 11, fileUrl: 'rash.png' }],
    patient: { phrId: 3 },
    haveFollowUp: false,
    linked: true,
    reached: 'answered',
  });
}

beforeEach(() => saidMaybe.remove(3));

const closeAlert = () => act(() => QVAlert.hide());

test('in large texts the button that sends is in sight, whatever the record holds', async () => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 1, fontScale: 1.5 });
  network.answer('GET phrs/3', person);
  await open();
  const scrolled = within(screen.UNSAFE_getByType(ScrollView));
  expect(scrolled.getByText('Update information')).toBeTruthy();
  expect(scrolled.queryByText('Send the question')).toBeNull();
  expect(screen.getByText('Send the question')).toBeTruthy();
  jest.mocked(Dimensions.get).mockRestore();
});

test.each([
  [7, 1],
  [6, 0],
])(
  'with a follow-up booked and %i of 8 consultations used, %i line tells what the question takes',
  async (used, lines) => {
    network.answer('GET phrs/3', person);
    await open();
    const scheduled_to = momentOf(dayjs().add(2, 'day'));
    act(() => {
      store.dispatch(noteBooked({ consultation_id: 8, status: 'scheduled', scheduled_to }));
      const subscription = {
        number_of_consultations: used,
        subscriptionPlan: { number_of_consultations: 8 },
      };
      store.dispatch(updateUserField({ subscription }));
    });
    expect(screen.queryAllByText(/last consultation of the plan/)).toHaveLength(lines);
  },
);

test('who has recorded nobody else reads too that whoever uses the account can read the question', async () => {
  network.answer('GET phrs/3', person);
  await open();
  expect(screen.getByText(t('accountReadsAlong'))).toBeOnTheScreen();
});

test('a birth date that is wrong can be put right here', async () => {
  network.answer('GET phrs/3', person);
  await open();
  await press('Update information');
  await press('username');
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVAddEditPHRPerson', params: { phr: { phr_id: 3 } } });
});

test('a woman who stood there as a man is asked whether she is pregnant, before a doctor reads that she is not', async () => {
  const recorded = { ...person, weight: 60, having_pregnancy: null, phrPregnancy: null };
  network.answer('GET phrs/3', { ...recorded, gender: 'male' });
  network.answer('PUT phrs/3', {});
  await open();
  network.answer('GET phrs/3', recorded);
  await act(() => changePerson(3, { gender: 'female' }));
  await pass(1000);
  await press('Send the question');
  await pass(1000);
  expect([openScreens().at(-1)?.name, network.sent(DONE)]).toEqual(['QVConsultationPreQ', []]);
});

test.each([
  ['a birth', 5, { childbirth: '' }, true],
  ['a birth', 25, { childbirth: '' }, false],
  ['a loss', 5, { miscarriage: 1 }, false],
])('%s of %i months ago is told while it matters: %j', async (_, months, last, isTold) => {
  network.answer('GET phrs/3', { ...person, having_pregnancy: 'no', phrPregnancy: null });
  await open({ ...last, end_date: isoDay(dayjs().subtract(months, 'month')) });
  expect(screen.queryAllByTestId('lastPregnancy')).toHaveLength(isTold ? 1 : 0);
  expect(screen.getByText('Chat')).toBeOnTheScreen();
});

test.each<[string, Pregnancy | null, PhrPerson[], RegExp | undefined]>([
  ['a loss that nobody had counted', { miscarriage: 1 }, [], /Miscarriage/],
  ['the birth of a child who was added', null, [{ delivery_method: 'caesarean' }], /Caesarean/i],
  [
    'that of a child who may be nursed',
    null,
    [{ delivery_method: 'normal', date_of_birth: isoDay(dayjs().subtract(5, 'month')) }],
    /Natural|Normal/i,
  ],
  ['a birth of years ago', null, [{ delivery_method: 'normal', date_of_birth: '2020-01-01' }], undefined],
])('%s stands in no record, and she is asked to tell it', async (_, last, children, told) => {
  const end_date = isoDay(dayjs().subtract(5, 'day'));
  const own = { ...person, phr_relation_type_id: OWN, having_pregnancy: 'no', phrPregnancy: null };
  const born = { phr_id: 8, phr_relation_type_id: 6, date_of_birth: end_date };
  network.answer('GET phrs/3', own);
  for (const list of ['pregnancies', 'labs', 'phr-lab-results']) network.answer(`GET ${list}`, []);
  await signIn({
    ...{ canAccessService: true, myPhr: own },
    phrs: [own, ...children.map((child) => ({ ...born, ...child }))],
  });
  act(() => void store.dispatch(keepLastPregnancy(last && { ...last, end_date })));
  await showScreen(QVConsultationPreview, { id: 9, medium: 'Chat', patient: { phrId: 3 } });
  if (!told) return expect(screen.queryByTestId('lastPregnancy')).toBeNull();
  expect(screen.getByTestId('lastPregnancy')).toHaveTextContent(told);
  expect(screen.getByTestId('lastPregnancy')).toHaveTextContent(/please tell them first/);
});

test.each([
  ['a child without a number', null, '962 790 000 001'],
  ['a mother with one', '962795555555', '962 795 555 555'],
])('the number of a call about %s is named before it is asked for', async (_, phone, called) => {
  network.answer('GET phrs/3', { ...person, phone });
  for (const list of ['pregnancies', 'labs', 'phr-lab-results']) network.answer(`GET ${list}`, []);
  await signIn({ canAccessService: true, phone: '962790000001', myPhr: { phr_id: 1 } });
  await showScreen(QVConsultationPreview, { id: 9, medium: 'GSM', patient: { phrId: 3 } });
  expect(screen.getByText(new RegExp(`or to .*${called}`))).toBeOnTheScreen();
});

test('a loss is told beside the birth before it', async () => {
  network.answer('GET phrs/3', { ...person, having_pregnancy: 'no', phrPregnancy: null });
  const before = (months: number) => isoDay(dayjs().subtract(months, 'month'));
  await open({ childbirth: 'cesarean', end_date: before(5) }, { miscarriage: 1, end_date: before(1) });
  const [birth, loss] = screen.getAllByTestId('lastPregnancy');
  expect(birth).toHaveTextContent(/Caesarean/i);
  expect(loss).toHaveTextContent(/Miscarriage/);
});

test.each([
  ['since then', 25, false],
  ['again since before she told of it', 50, false],
  ['all along', 90, true],
])(
  'who lost a child five weeks ago and is pregnant %s reads whether that one went on',
  async (_, days, wentOn) => {
    const before = (count: number) => isoDay(dayjs().subtract(count, 'day'));
    network.answer('GET phrs/3', person);
    await open(
      { miscarriage: 1, date_of_last_period_first_day: before(92), end_date: before(35) },
      { status: 'active', date_of_last_period_first_day: before(days), end_date: null },
    );
    expect(screen.queryAllByText(/pregnancy went on/)).toHaveLength(wentOn ? 1 : 0);
  },
);

test.each([
  [false, 'Yes', null],
  [true, 'Maybe', null],
  [true, 'Maybe', person.phrPregnancy],
])(
  'only a "maybe" (%s) is shown as one, also of a pregnancy that was counted: %#',
  async (isSaid, shown, phrPregnancy) => {
    saidMaybe.add(isSaid ? 3 : 4);
    network.answer('GET phrs/3', { ...person, phrPregnancy });
    await open();
    expect(screen.getByTestId('pregnancy')).toHaveTextContent(shown);
    expect(screen.queryAllByText(/doesn't show the doctor this/)).toHaveLength(isSaid ? 1 : 0);
  },
);

test('a "maybe" that is taken back has no end to tell', async () => {
  saidMaybe.add(3);
  network.answer('GET phrs/3', { ...person, phrPregnancy: null });
  network.answer('PUT phrs/3', { phr_id: 3 });
  await open();
  await press('Update information');
  await press('Delete Maybe');
  await press('Save and send the question');
  expect(network.sent('PUT phrs/3')).toEqual([{ having_pregnancy: 'no' }]);
});

test('a failed read and a failed hand-over can be tried again, and sending saves nothing', async () => {
  network.answer('GET phrs/3', status(500, { message: 'Down' }), {
    ...person,
    having_pregnancy: null,
    phrPregnancy: null,
  });
  await open();
  expect(alertText()).toBe('Down');
  closeAlert();
  await press('btn_connectionFailedRetry');
  expect(screen.getByTestId('secondLabel_1')).toHaveTextContent('Not filled');
  expect(screen.getByTestId('open_attachment_11')).toBeVisible();
  expect(screen.getByTestId('latest_weight')).toHaveTextContent(/72 Kg \(.*24-12-2026/);
  // Nobody has asked about either.
  for (const id of ['noAllergies', 'pregnancy'])
    expect(screen.getByTestId(id)).toHaveTextContent('Not answered');
  expect(screen.getByTestId('lastPregnancy')).toHaveTextContent(/Pregnancy end: .*Miscarriage/s);

  await press('Send the question');
  expect(alertText()).toBe('Busy');
  closeAlert();
  await press('Send the question');
  expect(network.sent(DONE)).toHaveLength(2);
  expect(network.sent('PUT phrs/3')).toEqual([]);
});

test('saving sends what was corrected alone, and Cancel afterwards does not bring the old one back', async () => {
  let record = person;
  network.answer('GET phrs/3', () => record);
  network.answer('DELETE phr-diseases/6', () => {
    record = { ...record, phrDiseases: [], having_disease: 'yes' };
    return status(204);
  });
  network.answer('PUT phrs/3', ({ data }) => {
    record = { ...record, ...data };
    return {};
  });
  const end = 'PUT pregnancies/end-pregnancy/3';
  network.answer(end, () => {
    record = { ...record, phrPregnancy: null };
    return {};
  });
  await open();
  await press('Update information');
  await press('Delete Diabetes');
  await press('alert_action_0');
  await pass(1000);
  await press('Delete Yes');
  // Another phone.
  record = { ...record, height: 164, smoker: 'yes' };
  await act(async () => void events.emit('cameBack'));
  await press('Save and send the question');
  expect(network.sent('PUT phrs/3')).toEqual([]);
  await press('There was no pregnancy');
  await pass(1000);
  expect(network.sent('PUT phrs/3')).toEqual([{ having_pregnancy: 'no' }]);
  expect(network.sent(end)).toHaveLength(1);

  closeAlert();
  await press('Cancel');
  expect(screen.getByText('Yes, not named')).toBeOnTheScreen();
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('No');
  expect(openScreens()).toHaveLength(1);
});

test('"Cancel" brings back what was deleted', async () => {
  network.answer('GET phrs/3', person);
  await open();
  await press('Update information');
  await press('Delete Diabetes');
  await press('Delete');
  await pass(1000);
  expect(screen.queryByText('Diabetes')).toBeNull();
  await press('Cancel');
  expect(screen.getByText('Diabetes')).toBeVisible();
  expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual([]);
});

test.each([
  ['Yes, instead of: Bisovar 2.5', ['DELETE phr-drugs/9']],
  ['No, both are taken', []],
])(
  'of a medicine that is added in another strength, the old one is asked about: %s',
  async (answer, gone) => {
    const phrDrugs = ['Folina', 'Bisovar 2.5'].map((drug_name, place) => ({
      phr_drug_id: place + 8,
      drug_name,
    }));
    network.answer('GET phrs/3', { ...person, phrDrugs });
    network.answer('PUT phrs/3', {});
    network.answer('GET drug-commercials/search', []);
    network.answer('GET drugs/search', []);
    network.answer('GET drug-reminders', []);
    network.answer('POST phr-drugs', { phr_drug_id: 10 });
    network.answer('DELETE phr-drugs/9', status(204));
    await open();
    await press('Update information');
    await press('addDrug');
    await pass(1000);
    fireEvent.changeText(screen.getByPlaceholderText(/medic|drug/i), 'Bisovar 5');
    await pass(1000);
    await press('add_as_written');
    await pass(1000);
    expect(alertText()).toMatch(/^Does this replace what the medical record says\?\s+Bisovar 5/);
    await press(answer);
    await pass(1000);
    expect(screen.queryAllByText('Bisovar 2.5')).toHaveLength(1 - gone.length);
    await press('Save and send the question');
    await pass(1000);
    expect(network.sent('POST phr-drugs')).toEqual([{ phr_id: 3, drug_name: 'Bisovar 5' }]);
    expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual(gone);
  },
);

test('an allergy that is added is held against the alarms, once the question is sent', async () => {
  network.answer('GET phrs/3', { ...person, phrAllergies: [] });
  network.answer('PUT phrs/3', {});
  network.answer('POST phr-allergies', { phr_allergy_id: 5 });
  for (const list of ['terms', 'drug-commercials']) network.answer(`GET ${list}/search`, []);
  network.answer('GET drug-reminders', [{ qvo_drug_reminder_id: 1, phr_id: 3, name: 'Moxidar' }]);
  await open();
  network.answer(DONE, {});
  await press('Update information');
  await press('addALlergy');
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/allerg/i), 'Moxidar');
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  await press('Save and send the question');
  await pass(1000);
  expect(alertText()).toMatch(/names an allergy: Moxidar\s+Delete the alarm of Moxidar too/);
});

test('what was added by a slip, and taken back, is no answer about its list', async () => {
  network.answer('GET phrs/3', { ...person, phrAllergies: [] });
  network.answer('GET terms/search', []);
  await open();
  await press('Update information');
  await press('addALlergy');
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/allerg/i), 'Nuts');
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  await press('Delete Nuts');
  await press('Save and send the question');
  expect([network.sent('PUT phrs/3'), network.sent(DONE).length]).toEqual([[], 1]);
});

test('who took her pregnancy out by a slip has it back, and sends her question', async () => {
  network.answer('GET phrs/3', person);
  await open();
  await press('Update information');
  await press('Delete Yes');
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('No');
  await press('Save and send the question');
  await press('No, it goes on');
  await pass(1000);
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('Yes');
  expect(screen.getByTestId('lastPeriod')).toBeOnTheScreen();

  await press('Save and send the question');
  expect(network.sent(DONE)).toHaveLength(1);
  expect(network.sent('PUT phrs/3')).toEqual([]);
});

test('"back" asks before it drops what was added, which stands there once after it was saved', async () => {
  let record: PhrPerson = { ...person, phrAllergies: [] };
  network.answer('GET phrs/3', () => record);
  network.answer('PUT phrs/3', {});
  network.answer('GET terms/search', []);
  network.answer('POST phr-allergies', () => {
    record = { ...person, phrAllergies: [{ phr_allergy_id: 4, allergy_name: 'Nuts' }] };
    return { phr_allergy_id: 4 };
  });
  await open();
  await press('Update information');
  await press('addALlergy');
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/allerg/i), 'Nuts');
  await pass(1000);
  await press('add_as_written');
  await pass(1000);
  expect(screen.getAllByText('Nuts')).toHaveLength(1);
  await pressBack();
  await press('Keep writing');
  await pass(1000);
  expect(screen.getAllByText('Nuts')).toHaveLength(1);
  await press('Save and send the question');
  await pass(1000);
  closeAlert();
  await pass(1000);
  expect(screen.getAllByText('Nuts')).toHaveLength(1);
});

test('nobody becomes pregnant by one touch of "Add"', async () => {
  network.answer('GET phrs/3', { ...person, having_pregnancy: 'no', phrPregnancy: null });
  await open();
  await press('Update information');
  await press('addPregnancy');
  expect(alertText()).toBe('Is the patient pregnant?');
  await press('alert_action_1');
  await pass(1000);
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('No');
  await press('addPregnancy');
  await press('alert_action_0');
  await pass(1000);
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('Yes');
});
