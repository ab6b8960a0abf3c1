/*
 * Checks where somebody ends up who enters the programme: a case prepares the network answers,
 * shows one screen and compares what was opened after it. QVPrograms is tried with notification
 * parameters, with relatives to choose from and after a failed request, QVOnboarding with waiting
 * and with the stored skip flag, and QVConnectWithDoctor with three replies. The answers have to
 * be set before showScreen, because a screen may ask for them as soon as it mounts.
 */
import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { keepEnrolment } from '../shared/enrolments';
import { QVConnectWithDoctor } from './QVConnectWithDoctor';
import { QVOnboarding } from './QVOnboarding';
import { QVPrograms } from './QVPrograms';

jest.mock('#/platform/views/videoView', () => ({ VideoView: () => null }));

const QUESTIONS = 'QVHealthPlanProgramQuestions';
const inProgramme = (id: number) => ({ twUser: { twPatientCategories: [{ tw_patient_category_id: id }] } });
/**
 * Leaves out the first entry of the stack, so an empty list means that nothing was opened on top
 * of it.
 */
const opened = () => openScreens().slice(1);
const told = (redirectType: 'cdmTracker' | 'cdmDashboard' | 'joinOrCompleteCDM' | 'healthPrograms') => ({
  fromNotification: true,
  redirectType,
});

/**
 * Keeps an unfinished questionnaire for phrId. autoNavigate looks for one through enrolmentOf and
 * then opens the questions instead of the introduction.
 */
const beginAbout = (phrId: number) =>
  keepEnrolment({
    phrId,
    questions: [],
    index: 1,
    stack: [],
    childQuestions: {},
    answers: [],
    fullItems: [],
  });

beforeEach(() => signIn());

// The last row expects no screen, because redirect serves somebody who is not enrolled only for
// joinOrCompleteCDM.
test.each([
  ['enrolled', {}, ['QVDashboard']],
  ['new', {}, ['QVOnboarding']],
  ['new', { skipVideo: true }, [QUESTIONS]],
  ['half-way', {}, [QUESTIONS]],
  ['enrolled', told('cdmTracker'), ['QVTracker']],
  ['enrolled', told('cdmDashboard'), ['QVDashboard']],
  ['enrolled', told('healthPrograms'), ['QVDiet']],
  ['enrolled', told('joinOrCompleteCDM'), ['QVDashboard']],
  ['half-way', told('joinOrCompleteCDM'), [QUESTIONS]],
  ['new', told('joinOrCompleteCDM'), ['QVOnboarding']],
  ['new', told('cdmDashboard'), []],
])('somebody who is %s and comes with %j gets %j', async (standing, params, screens) => {
  // The id that came with the remote configuration counts, not the built-in 60.
  Constants.DIABETES_CATEGORY_ID_LIVE = 61;
  // Whoever is not enrolled still gets category 60, so these rows fail if the built-in id is
  // compared instead of 61.
  network.answer('GET phrs/3', inProgramme(standing === 'enrolled' ? 61 : 60));
  if (standing === 'half-way') beginAbout(3);
  // The person is passed as phrId here and as phr_id in later tests, so QVPrograms has to
  // understand both names.
  await showScreen(QVPrograms, { phrId: 3, ...params });
  await pass(500);
  expect(opened()).toEqual(
    screens.map((name) => ({
      name,
      params: expect.objectContaining(name === 'QVTracker' ? { phrId: 3 } : { phr_id: 3 }),
    })),
  );
});

describe('from the menu', () => {
  const own = { phr_id: 3, name: 'Amal' };
  const son = { phr_id: 4, name: 'Hani' };
  const father = { phr_id: 5, name: 'Salem', ...inProgramme(60) };
  const open = async (...persons: object[]) => {
    network.answer('GET phrs', persons);
    await showScreen(QVPrograms, { phr_id: 3, withFamily: true });
    await pass(500);
  };

  // The son is neither enrolled nor half-way, so candidatesOf returns the own person alone and
  // there is nothing to choose.
  test('nobody is asked for while no relative is in the programme', async () => {
    await open({ ...own, ...inProgramme(60) }, son);
    expect(opened()).toMatchObject([{ name: 'QVDashboard', params: { phr_id: 3 } }]);
  });

  test('who has just signed in goes on once their own person is known', async () => {
    network.answer('GET phrs', [son, { ...own, ...inProgramme(60) }]);
    await showScreen(QVPrograms, { withFamily: true });
    // No phr_id was passed, so nothing may open until the store has myPhr.
    expect(opened()).toEqual([]);
    await act(async () => void store.dispatch(updateUserField({ myPhr: own })));
    await pass(500);
    expect(opened()).toMatchObject([{ name: 'QVDashboard', params: { phr_id: 3 } }]);
  });

  test.each([
    ['Salem', undefined, 'QVDashboard', 5],
    ['Me', undefined, 'QVOnboarding', 3],
    ['Hani', 4, QUESTIONS, 4],
  ])('%s, with the questionnaire of %s begun, leads to %s', async (who, begunId, name, phr_id) => {
    if (begunId) beginAbout(begunId);
    await open(own, son, father, { phr_id: 6, name: 'Rim' });
    expect(opened()).toEqual([]);
    // Me and Salem make two rows, and a begun questionnaire adds Hani as the third. Rim is neither
    // enrolled nor half-way and is left out.
    expect(screen.getAllByRole('radio')).toHaveLength(begunId ? 3 : 2);
    await press(who);
    await pass();
    expect(opened()).toMatchObject([{ name, params: { phr_id } }]);
  });
});

test('after a failed check the card opens nothing, and another try goes on', async () => {
  // The replies are used in turn: the first request fails, and the retry finds the person
  // enrolled.
  network.answer('GET phrs/3', offline, inProgramme(60));
  await showScreen(QVPrograms, { phr_id: 3 });
  await press('diabetes_programme');
  expect(opened()).toEqual([]);
  expect(await keyValue.get('currentPatientCategory')).toBe('{"patientCategory":60}');
  await press(t('connectionFailedRetry'));
  await pass();
  expect(opened()).toEqual([{ name: 'QVDashboard', params: { phr_id: 3, patientCategory: 60 } }]);
});

// Waiting has to enable the button later than 18 seconds and no later than 20, while the stored
// flag enables it without waiting.
test.each([
  [18_000, false, 0],
  [20_000, false, 1],
  [0, true, 1],
])('after %d ms, skipping %s, the introduction lets one join %d time', async (wait, skip, times) => {
  network.answer('GET tw-patient-categories/60', { videoMedia: null });
  // Set before the screen is shown, because the button reads the flag only once, when it mounts.
  if (skip) keyValue.set('skipVideo', 'true');
  await showScreen(QVOnboarding, { phr_id: 3 });
  await pass(wait);
  await press('join_programme');
  const params = { isDiabetes: 1, phr_id: 3 };
  // Array(0) gives an empty list, so the row with 0 asserts that no screen was opened.
  expect(opened()).toEqual(Array(times).fill({ name: QUESTIONS, params }));
  expect(tracked('CDM predefined questions started')).toHaveLength(times);
});

// The last two rows both carry code 422. The message about an existing appointment leads to
// alreadyContacted without an alert, any other to the retry text and an alert with the message.
test.each([
  [{ code: 200 }, 'theDoctorWillContact', undefined],
  [{ code: 422, message: ['Current phr already have an appointment'] }, 'alreadyContacted', undefined],
  [status(422, { code: 422, message: ['No doctor is free'] }), 'connectionFailedRetry', 'No doctor is free'],
] as const)('a request for new dates that is answered %j shows %s', async (body, shown, alert) => {
  network.answer('POST cdm-user/request-refill', body);
  await showScreen(QVConnectWithDoctor, { phr_id: 3 });
  expect(screen.getByText(t(shown), { includeHiddenElements: true })).toBeTruthy();
  expect(alertText()).toBe(alert);
  // The connection coming back must not repeat the request, whatever the first answer was: one
  // POST is still the total a second later.
  act(() => events.emit('lineIsBack'));
  await pass(1000);
  expect(network.sent('POST cdm-user/request-refill')).toHaveLength(1);
});
