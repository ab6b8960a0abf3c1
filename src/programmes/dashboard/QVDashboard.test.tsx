/*
 * Opens the whole dashboard screen against faked answers and checks what a person sees, which
 * requests went out and which screens were opened. The shared set-up signs in, starts the chat
 * servers and gives default answers; a test then replaces the ones it is about, mostly before it
 * calls `open`. Several answers given for one request are used in turn, so a failure followed by a
 * success plays out a retry. Time moves on by `pass`, which lets late answers arrive.
 */
import { act, screen, within } from '@testing-library/react-native';

import { goBack } from '#/core/navigation';
import { noteChange } from '#/core/service/ledger';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn } from '#/testing/app';
import { chats, startChatServers } from '#/testing/chatServers';
import { after, network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { pictureOf } from '../case_manager/QVCdmChatHeader';
import { enrolmentOf, keepEnrolment } from '../shared/enrolments';
import { QVDashboard } from './QVDashboard';

// Both chat transports become the module from which `chats` is imported, so the tests see the
// connections of either. The `require` stands inside the factory because jest lifts these calls
// above the imports.
jest.mock('#/platform/network/textSocket', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));

const weight = { qvo_lab_id: 1, name: 'Weight' };
/**
 * Only sugar carries a category. That puts it at the head of the page although weight comes first
 * in the list.
 */
const sugar = { qvo_lab_id: 2, name: 'Sugar', labUnit: { unit: 'mg/dL' }, tw_patient_category_id: 60 };
const refill = { tw_user_refill_id: 40, refill_date: '2024-05-09 14:30:00' };
const person = (nextTwUserRefill?: object) => ({ phr_id: 3, twUser: { tw_user_id: 8, nextTwUserRefill } });
/**
 * Leaving out `phr_id` makes a row that names no person. The group follows from the name: Basel
 * gets `CDM_Basel`, the room that the chat test opens.
 */
const enrolment = (name_en: string, phr_id?: number) => ({
  phr_id,
  chatService: { group_id: `CDM_${name_en}` },
  caseManager: { name_en },
});

const open = (params = {}) => showScreen(QVDashboard, { phr_id: 3, ...params });
const inside = (testID: string) => within(screen.getByTestId(testID));
/**
 * The check comes first so that a failure which raised no alert is noticed here, not at some later
 * press.
 */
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
  for (const list of ['phr-lab-results', 'advices', 'articles/search', 'cdm-user'])
    network.answer(`GET ${list}`, []);
});

test("the programme's measurement heads the page, is no row as well, and follows a new reading", async () => {
  await open();
  expect(inside('main_measurement').getByText(t('NoReading'))).toBeTruthy();
  expect(screen.queryByTestId('measurement_2')).toBeNull();

  // The answer depends on the request: 6.9 comes back only for person 3 and measurement 2, and 80
  // for anything else. A card that asked for the wrong measurement would therefore show the wrong
  // number.
  network.answer('GET phr-lab-results', ({ data }) =>
    data?.['filter[phr.phr_id]'] === '3' && data['filter[qvo_lab.qvo_lab_id]'] === '2'
      ? [
          { result: '6.9', unit: 'mmol/L', created_at: '2024-05-09 09:05:00', readingMessage: 'up normal' },
          { result: '5', unit: 'mmol/L', created_at: '2024-05-08 09:05:00' },
        ]
      : [{ result: '80', readingMessage: 'up normal' }, { result: '79' }],
  );
  // The screen is already open with its old, empty answers. This notice alone has to make it ask
  // again.
  act(() => noteChange(['readings']));
  await pass();
  // The server's 09:05 is expected as 12:05, three hours later, and from the first of the two
  // readings.
  for (const text of ['6.9', 'mmol/L', /12:05/, t('up normal')])
    expect(inside('main_measurement').getByText(text)).toBeTruthy();
  // A row tells the class of its reading by colour alone; the words belong to the card at the
  // head.
  expect(inside('measurement_1').getByText('80')).toHaveStyle({ color: '#C2334B' });
  expect(inside('measurement_1').queryByText(t('up normal'))).toBeNull();
});

test('without an answer nobody is told that there are no readings', async () => {
  // The first try fails and the second brings sugar. Its readings are empty by default, so only
  // after the retry is it true to say that there are none.
  network.answer('GET labs', status(500), [sugar]);
  await open();
  await dismissAlert();
  expect(screen.queryByText(t('NoReading'))).toBeNull();
  expect(inside('main_measurement').getByText(t('connectionFailedError'))).toBeTruthy();
  await press(t('connectionFailedRetry'));
  expect(screen.getByText(t('NoReading'))).toBeTruthy();
});

test('in English only an advice that has an English text is shown, without its markup', async () => {
  network.answer('GET advices', [
    { description_clean: 'امشِ' },
    { description_en: '<p>Walk <b>daily</b></p>' },
  ]);
  // At 0 a random pick falls on the first candidate. Were the advice without an English text still
  // among them, it would be the one shown.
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
  // While the person is unknown, so is any appointment, and no booking may be offered yet.
  expect(screen.queryByTestId('appointment_box')).toBeNull();
  await press(t('connectionFailedRetry'));
  await press(t('cdmBookNow'));
  expect(openScreens().at(-1)).toEqual({ name: 'QVDoctorsList', params: { phrId: 3, tw_user_id: 8 } });
});

test('an appointment whose details fail still shows as booked, and is cancelled once', async () => {
  // The person is read twice: first with the appointment, then, after the cancelling, without it.
  network.answer('GET phrs/3', person(refill), person());
  network.answer('GET cdm-users/refill-status/40', status(500));
  network.answer('POST cdm-users/cancel-refill/40', after(2000, refill));
  await open();
  await dismissAlert();
  expect(screen.getByText(/Thursday May 9th/)).toBeTruthy();

  await press(t('cancelBookingTitle'));
  // The cancelling takes 2000 ms to be answered, so the second press falls while the first is
  // still under way and must send nothing.
  await press('btn_confirm_cancel');
  await press('btn_confirm_cancel');
  await pass(2000);
  await pass(1000);
  expect(network.sent('POST cdm-users/cancel-refill/40')).toHaveLength(1);
  expect(screen.getByText(t('cdmBookNow'))).toBeTruthy();
});

test('a half-finished questionnaire goes only once the person has left', async () => {
  const begun = { questions: [], index: 1, stack: [], childQuestions: {}, answers: [], fullItems: [] };
  // Person 4 is there to show that leaving clears the answers of person 3 only.
  for (const phrId of [3, 4]) keepEnrolment({ ...begun, phrId });
  network.answer('GET phrs/3', person(refill));
  network.answer('GET cdm-users/refill-status/40', refill);
  await open();
  await press('leave_programme');
  await press('btn_leaveProgramme');
  // Taken before going back, because afterwards this screen is no longer in the list. The test
  // calls `dismissModal` itself.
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

describe('the case manager', () => {
  test.each([
    ['is that of this person', [enrolment('Hind', 1), enrolment('Basel', 3)], ['Basel']],
    ["is never another person's", [enrolment('Hind', 1)], []],
    ['is the first where the server names no person', [enrolment('Hind'), enrolment('Basel')], ['Hind']],
  ])('%s', async (_, rows, shown) => {
    network.answer('GET cdm-user', rows);
    await open();
    // Both names are looked for, so a wrong name on the page fails the test as much as a missing
    // one.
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
    // The message carries a key with a number behind it; the page must show the translated text of
    // `checkLab_weight` instead.
    chats.say(room, 'doctor', 'checkLab_weight-304');
    await pass(2000);
    act(goBack);
    await pass(1000);
    expect(screen.queryByText('Hello, I am Basel')).toBeNull();
    await press('case_manager');
    expect(screen.getByText(t('checkLab_weight'))).toBeTruthy();
    // Reading the newest message may leave no connection open behind it.
    expect(chats.connections()).toBe(0);
  });

  test('says hello also where the first try to read who it is has failed', async () => {
    // The failed try must not use up the greeting, and the second answer puts another person's row
    // first, so the choice by person is tested too.
    network.answer('GET cdm-user', status(500), [enrolment('Hind', 1), enrolment('Basel', 3)]);
    await open({ firstTime: true });
    await dismissAlert();
    await press(t('connectionFailedRetry'));
    expect(screen.getByText('Hello, I am Basel')).toBeTruthy();
  });

  test('without a photo has the picture of their gender', () => {
    // The gender may come in English or translated, and a missing one gets the female picture.
    // Only the file name is compared.
    const pictures = ['male', t('male'), null].map((gender) => pictureOf({ gender }).split('/').at(-1));
    expect(pictures).toEqual(['doctor-male.webp', 'doctor-male.webp', 'doctor-female.webp']);
  });
});
