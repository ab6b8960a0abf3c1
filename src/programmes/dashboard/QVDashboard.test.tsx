import { act, screen, within } from '@testing-library/react-native';
import { Dimensions } from 'react-native';

import { goBack } from '#/core/navigation';
import { noteChange } from '#/core/service/ledger';
import { updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { handOn, openScreens, pass, signIn, speak, store } from '#/testing/app';
import { chats, startChatServers } from '#/testing/chatServers';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { pictureOf } from '../case_manager/QVCdmChatHeader';
import { enrolmentOf, keepEnrolment } from '../shared/enrolments';
import { readingMeaning } from '../shared/readingMeaning';
import { dayAfter } from '../tracker/readings';
import { QVDashboard } from './QVDashboard';

jest.mock('#/platform/network/textSocket', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));

const weight = { qvo_lab_id: 1, name: 'Weight' };
const sugar = { qvo_lab_id: 2, name: 'Sugar', labUnit: { unit: 'mg/dL' }, tw_patient_category_id: 60 };
const refill = { tw_user_refill_id: 40, refill_date: '2024-05-09 14:30:00' };
const person = (nextTwUserRefill?: object) => ({ phr_id: 3, twUser: { tw_user_id: 8, nextTwUserRefill } });
const enrolment = (name_en: string, phr_id?: number) => ({
  phr_id,
  chatService: { group_id: `CDM_${name_en}` },
  caseManager: { name_en },
});

const open = (params = {}) => showScreen(QVDashboard, { phr_id: 3, ...params });
const inside = (testID: string) => within(screen.getByTestId(testID));
async function dismissAlert(): Promise<void> {
  expect(alertText()).toBeDefined();
  await press(t('OK'));
  await pass(1000);
}

beforeEach(async () => {
  await signIn();
  startChatServers();
  network.answer('GET labs', [weight, sugar]);
  network.answer('GET phrs/3', person());
  for (const list of ['phr-lab-results', 'advices', 'articles/search', 'cdm-user', 'phr-entries'])
    network.answer(`GET ${list}`, []);
});

test("the programme's measurement heads the page, is no row as well, and follows a new reading", async () => {
  await open();
  expect(inside('main_measurement').getByText(t('NoReading'))).toBeTruthy();
  expect(screen.queryByTestId('measurement_2')).toBeNull();

  network.answer('GET phr-lab-results', ({ data }) =>
    data?.['filter[phr.phr_id]'] === '3' && data['filter[qvo_lab.qvo_lab_id]'] === '2'
      ? [
          { result: '6.9', unit: 'mmol/L', created_at: '2024-05-09 09:05:00', readingMessage: 'up normal' },
          { result: '5', unit: 'mmol/L', created_at: '2024-05-08 09:05:00' },
        ]
      : [{ result: '80', created_at: '2024-04-25 09:05:00' }, { result: '79' }],
  );
  act(() => noteChange(['readings']));
  await pass();
  for (const text of ['6.9', 'mmol/L', /12:05/, 'Above normal'])
    expect(inside('main_measurement').getByText(text)).toBeTruthy();
  for (const text of ['80', /25-04-2024/]) expect(inside('measurement_1').getByText(text)).toBeTruthy();
});

test('the medicines that the programme knows stand there as they were last told', async () => {
  const told = (id: number, answer_type: string, answer: string) => ({
    tw_patient_category_question_id: id,
    answer,
    twPatientCategoryQuestion: {
      tw_patient_category_question_id: id,
      answer_type,
      patientCategoryQuestionOptions: [{ option: 'Tablets', option_value: 'tablets' }],
    },
  });
  const form = (date: string, name: string) => ({
    date,
    phrEntryAnswers: [told(2, 'multiple choice', 'tablets'), told(3, 'drugs', name)],
  });
  network.answer('GET phr-entries', [
    form('2024-05-09 22:05:00', 'Metformin'),
    form('2024-01-01 10:00:00', 'Januvia'),
  ]);
  await open();
  expect(screen.getByText(/10\sMay 2024: Metformin\. Has anything changed/)).toBeTruthy();

  network.answer('GET phr-entries', [form('2024-05-12 10:00:00', 'I Dont Take Any Drugs')]);
  act(() => noteChange(['programmes']));
  await pass();
  expect(screen.getByText(/12\sMay 2024: No medication/)).toBeTruthy();
});

test('without an answer nobody is told that there are no readings', async () => {
  // Nothing that was read before is left.
  await handOn();
  await signIn();
  network.answer('GET labs', status(500), [sugar]);
  await open();
  await dismissAlert();
  expect(screen.queryByText(t('NoReading'))).toBeNull();
  expect(inside('main_measurement').getByText(t('connectionFailedError'))).toBeTruthy();
  await press(t('connectionFailedRetry'));
  expect(screen.getByText(t('NoReading'))).toBeTruthy();

  // A low sugar can't wait for a line.
  network.answer('GET labs', offline);
  screen.unmount();
  await open();
  await press(t('newTracker'));
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVAddNewTrack', params: { qvo_lab_id: 2 } });
});

test("a dangerous reading of today says what to do, and of yesterday's only the latest pressure does", () => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  const sugar = { qvo_phr_lab_result_id: 1, result: '60', unit: 'mg/dL', readingMessage: 'warning' };
  const saidOf = (days: number, isLatest: boolean, reading = sugar) =>
    readingMeaning({ ...reading, lab_date: dayAfter(days) }, isLatest).text;
  expect([saidOf(0, true), saidOf(-1, true)]).toEqual([t('lowSugarAdvice'), 'Below normal']);
  // Whoever has measured since has taken some, or needs none.
  expect(saidOf(0, false)).toBe('Below normal');
  const pressure = { ...sugar, result: '195/125' };
  expect([saidOf(-1, true, pressure), saidOf(-1, false, pressure)]).toEqual([t('measureAgain'), 'Warning']);
});

test('a page that stays open does not go on telling who has long taken sugar to take some', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 9));
  const low = { qvo_phr_lab_result_id: 1, result: '60', unit: 'mg/dL', readingMessage: 'warning' };
  const created_at = '2026-03-05 05:58:00';
  network.answer('GET phr-lab-results', [{ ...low, lab_date: dayAfter(0), created_at }]);
  await open();
  expect(inside('main_measurement').getByText(t('lowSugarAdvice'))).toBeTruthy();
  await pass(60 * 60_000);
  expect(inside('main_measurement').getByText('Below normal')).toBeTruthy();
});

test("a pregnant woman's pressure is judged by her own limit on every screen, and her father's is not", async () => {
  const phrPregnancy = { date_of_last_period_first_day: dayAfter(-150) };
  await signIn({ myPhr: { phr_id: 3, phrPregnancy }, phrs: [{ phr_id: 4, gender: 'male' }] });
  const reading = { qvo_phr_lab_result_id: 1, result: '162/104', lab_date: dayAfter(0) };
  const saidOf = (phr_id: number) => readingMeaning({ ...reading, phr_id }).text;
  expect([saidOf(3), saidOf(4)]).toEqual([t('warningReadingTracker'), '']);
});

test.each([
  [2, '118/78', 'normal', 'childsPressure', undefined],
  [2, '142/92', 'up normal', 'abnormalReadingTracker', 'ic_arrow_up'],
  [2, '98', 'normal', 'normalReadingTracker', 'done'],
  [14, '118/78', 'normal', 'normalReadingTracker', 'done'],
  [14, '124/78', 'elevated', 'slightlyAboveIdeal', undefined],
  [55, '10.4', 'elevated', 'elevated', 'ic_arrow_up'],
  [55, '118/58', 'Hypotensive', 'pressureOnLowSide', undefined],
] as const)(
  'at %d years, %s that is an adult\'s "%s" reads %s',
  async (age, result, readingMessage, said, sign) => {
    await signIn({ phrs: [{ phr_id: 4 }, { phr_id: 5, age }] });
    const reading = { qvo_phr_lab_result_id: 1, phr_id: 5, result, readingMessage, lab_date: dayAfter(0) };
    const { text, icon } = readingMeaning(reading);
    expect([text, icon]).toEqual([t(said), sign]);
  },
);

test("a nephew's pressure is a child's in the pregnancy edition too, whose list leaves him out", async () => {
  speak('en', 'pregnancy');
  store.dispatch(updateUserInfo({ phrs: [{ phr_id: 5, phr_relation_type_id: 9, age: 2 }] }));
  const reading = { phr_id: 5, result: '118/78', readingMessage: 'normal', lab_date: dayAfter(0) };
  expect(readingMeaning(reading).text).toBe(t('childsPressure'));
});

const sayLimits = (...limits: number[]) =>
  `After eating: ${t('sugarLimitsInPregnancy', ...limits).toLowerCase()}`;

test.each([
  [3, '94 mg/dL', 'Fasting', `Fasting: ${t('normalReadingTracker').toLowerCase()}`],
  [3, '95 mg/dL', 'Fasting', `Fasting: ${t('highSugarInPregnancy').toLowerCase()}`],
  [3, '5.3 mmol/L', 'Fasting', `Fasting: ${t('highSugarInPregnancy').toLowerCase()}`],
  [3, '139 mg/dL', 'After eating', sayLimits(95, 140, 120)],
  [3, '139 mg/dL', 'After eating', `After eating: ${t('abnormalReadingTracker').toLowerCase()}`, 'up normal'],
  [3, '7.7 mmol/L', 'After eating', sayLimits(5.3, 7.8, 6.7)],
  [3, '98 kg', undefined, t('normalReadingTracker')],
  [3, '140 mg/dL', 'After eating', `After eating: ${t('highSugarInPregnancy').toLowerCase()}`],
  [4, '150 mg/dL', undefined, ''],
  [4, '128 mg/dL', 'Fasting', `Fasting: ${t('onTargetWithDiabetes', 100, 140).toLowerCase()}`],
  [4, '7.8 mmol/L', 'After eating', `After eating: ${t('onTargetWithDiabetes', 5.6, 7.8).toLowerCase()}`],
  [4, '139 mg/dL', 'After eating', `After eating: ${t('normalReadingTracker').toLowerCase()}`],
  [4, '131 mg/dL', 'Fasting', `Fasting: ${t('abnormalReadingTracker').toLowerCase()}`, 'up normal'],
  [5, '128 mg/dL', 'Fasting', `Fasting: ${t('normalReadingTracker').toLowerCase()}`],
])(
  'a sugar that is normal with diabetes is not for a pregnant woman, nor for others: person %s, %s, %s',
  async (phr_id, measured, tag_name, said, readingMessage = 'normal') => {
    const phrPregnancy = { date_of_last_period_first_day: dayAfter(-150) };
    const diabetic = { phr_id: 5, gender: 'male', phrDiseases: [{ term_id: 20699 }] };
    await signIn({ myPhr: { phr_id: 3, phrPregnancy }, phrs: [{ phr_id: 4, gender: 'male' }, diabetic] });
    const [result = '', unit] = measured.split(' ');
    const reading = { qvo_phr_lab_result_id: 1, phr_id, result, unit, readingMessage };
    expect(readingMeaning({ ...reading, lab_date: dayAfter(0), conditionTag: { tag_name } }).text).toBe(said);
  },
);

test('in English only an advice that has an English text is shown, without its markup', async () => {
  network.answer('GET advices', [
    { description_clean: 'امشِ' },
    { description_en: '<p>Walk <b>daily</b></p>' },
  ]);
  jest.spyOn(Math, 'random').mockReturnValue(0);
  await open();
  expect(screen.getByText('Walk daily')).toBeTruthy();
});

test('the button to all articles opens the articles on diabetes, not the news', async () => {
  await open();
  await press(t('allArticleTitle'));
  const params = { tabIndex: 0, subCategories: ['2'] };
  expect(openScreens().at(-1)).toEqual({ name: 'QVContentArticleVideo', params });
});

test('a person who could not be read is read again on request', async () => {
  network.answer('GET phrs/3', status(500), person());
  await open();
  await dismissAlert();
  expect(screen.queryByTestId('appointment_box')).toBeNull();
  await press(t('connectionFailedRetry'));
  await press(t('cdmBookNow'));
  expect(openScreens().at(-1)).toEqual({ name: 'QVDoctorsList', params: { phrId: 3, tw_user_id: 8 } });
});

test('an appointment whose details fail still shows as booked, and is cancelled once', async () => {
  network.answer('GET phrs/3', person(refill), person());
  network.answer('GET cdm-users/refill-status/40', status(500));
  network.answer('POST cdm-users/cancel-refill/40', after(2000, refill));
  await open();
  await dismissAlert();
  expect(screen.getByText(/Thursday May 9th/)).toBeTruthy();

  await press(t('cancelBookingTitle'));
  await press('btn_confirm_cancel');
  await press('btn_confirm_cancel');
  await pass(2000);
  await pass(1000);
  expect(network.sent('POST cdm-users/cancel-refill/40')).toHaveLength(1);
  expect(screen.getByText(t('cdmBookNow'))).toBeTruthy();
});

test('a half-finished questionnaire goes only once the person has left', async () => {
  const begun = { questions: [], index: 1, stack: [], childQuestions: {}, answers: [], fullItems: [] };
  for (const phrId of [3, 4]) keepEnrolment({ ...begun, phrId });
  network.answer('GET phrs/3', { ...person(refill), name: 'Mahmoud' });
  network.answer('GET cdm-users/refill-status/40', refill);
  await open();
  await press('leave_programme');
  expect(screen.getByText('Mahmoud')).toBeVisible();
  expect(screen.getByText(/cancelled too: Thursday May 9th, 0?2:30 PM/)).toBeVisible();
  await press('btn_leaveProgramme');
  const reasons = openScreens().at(-1)?.params as { dismissModal(): void };
  expect(reasons).toMatchObject({ mode: 'cancel_cdm', phrId: 3, patientCategory: 60, phrRefill: refill });
  expect(enrolmentOf(3)).toBeDefined();

  act(() => {
    goBack();
    reasons.dismissModal();
  });
  expect([enrolmentOf(3), enrolmentOf(4)]).toEqual([undefined, expect.anything()]);
  expect(openScreens()).toEqual([]);
});

test('the page of a person whom another phone has taken out of the programme closes', async () => {
  network.answer('GET cdm-user', [enrolment('Hind', 1), enrolment('Basel', 3)]);
  await open();
  network.answer('GET cdm-user', [enrolment('Basel', 3)]);
  act(() => noteChange(['programmes']));
  await pass();
  expect(openScreens()).toHaveLength(1);
  network.answer('GET cdm-user', [enrolment('Hind', 1)]);
  act(() => noteChange(['programmes']));
  await pass();
  expect(openScreens()).toEqual([]);
  expect(alertText()).toContain(t('noLongerAvailable'));
});

describe('the case manager', () => {
  test.each([
    ['is that of this person', [enrolment('Hind', 1), enrolment('Basel', 3)], ['Basel']],
    ["is never another person's", [enrolment('Hind', 1)], []],
    ['is the first where the server names no person', [enrolment('Hind'), enrolment('Basel')], ['Hind']],
  ])('%s', async (_, rows, shown) => {
    network.answer('GET cdm-user', rows);
    await open();
    expect(['Hind', 'Basel'].filter((name) => screen.queryByText(name))).toEqual(shown);
  });

  test('says hello once, and after the chat its newest message is shown', async () => {
    const room = chats.open('CDM_Basel', 7);
    network.answer('GET cdm-user', [enrolment('Basel', 3)]);
    await open({ firstTime: true });
    expect(screen.getByText('Hello, I am Basel')).toBeTruthy();
    await press(t('startChatCta'));
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVNewChat',
      params: { groupId: 'CDM_Basel', patient: { phr_id: 3 } },
    });

    chats.say(room, 'member', 'Hello');
    chats.say(room, 'doctor', 'checkLab_weight-304');
    await pass(2000);
    act(goBack);
    await pass(1000);
    expect(screen.queryByText('Hello, I am Basel')).toBeNull();
    expect(screen.getByLabelText('1 unread')).toBeTruthy();
    await press('case_manager');
    expect(screen.getByText(t('checkLab_weight'))).toBeTruthy();
    expect(chats.connections()).toBe(0);
  });

  test('says hello also where the first try to read who it is has failed', async () => {
    network.answer('GET cdm-user', status(500), [enrolment('Hind', 1), enrolment('Basel', 3)]);
    await open({ firstTime: true });
    await dismissAlert();
    await press(t('connectionFailedRetry'));
    expect(screen.getByText('Hello, I am Basel')).toBeTruthy();
  });

  test('leaves the page its room in large texts: what he is stands in the sheet', async () => {
    jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 1, fontScale: 2 });
    const caseManager = { name_en: 'Basel', specialty: { name_en: 'Endocrinologist' } };
    network.answer('GET cdm-user', [{ ...enrolment('Basel', 3), caseManager }]);
    await open();
    expect(screen.getByText('Basel')).toBeTruthy();
    expect(screen.queryByText('Endocrinologist')).toBeNull();
    await press('case_manager');
    expect(screen.getByText('Endocrinologist')).toBeTruthy();
    jest.mocked(Dimensions.get).mockRestore();
  });

  test('without a photo has the picture of their gender', () => {
    const pictures = ['male', t('male'), null].map((gender) => pictureOf({ gender }).split('/').at(-1));
    expect(pictures).toEqual(['doctor-male.webp', 'doctor-male.webp', 'doctor-female.webp']);
  });
});
