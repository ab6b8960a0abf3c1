import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { clearConsultation, postConsultation, updateConsultationDoctor } from '#/core/store/actions';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVWaitingRoomVariantB } from './QVWaitingRoomVariantB';

const CURRENT = 'GET consultations/current';
const request = { id: 9, medium: 'GSM', questionBody: 'A cough' };
const doctor = { name: 'Dr Rana' };
const topics = [{ sub_category_id: 39 }];
const patient = { phr_id: 3, name: 'Zaid', age: 15, phr: { gender: 'male', height: 160, weight: 50 } };
const stored = () => store.getState().consultation;

async function open(member: Member = {}) {
  await signIn(member);
  startWith({ consultation: request });
  await showScreen(QVWaitingRoomVariantB, request);
}

beforeEach(() => {
  network.answer(CURRENT, { info: { patient, predictedSubcategories: topics } });
  network.answer('GET banners', []);
});

test.each([
  [topics, 1, topics],
  [undefined, 1, []],
  [[], 2, topics],
])('with the topics %j the consultation is read %i times', async (first, reads, kept) => {
  network.answer(
    CURRENT,
    { info: { predictedSubcategories: first } },
    { info: { predictedSubcategories: topics } },
  );
  await open();
  await pass(60_000);
  expect(network.sent(CURRENT)).toHaveLength(reads);
  expect(stored()?.consultationCategoryId).toEqual(kept);
});

test('neither the read nor minimising loses the doctor, and the end still leads home', async () => {
  await open();
  act(() => void store.dispatch(updateConsultationDoctor({ doctor: { name: 'Dr Basel' } })));
  expect(screen.getByText(/Basel/)).toBeOnTheScreen();
  act(() => void store.dispatch(updateConsultationDoctor({ doctor, status: 'in_queue' })));
  await pass(2000);
  expect(screen.queryByText('Modify')).toBeNull();
  expect([screen.queryByText(/Basel/), screen.queryByText(/Rana/)]).toEqual([null, expect.anything()]);
  await pressBack();
  expect(stored()).toMatchObject({ doctor, longWait: true, consultationCategoryId: topics });
  expect([openScreens(), store.getState().general.doctorBannerStatus]).toEqual([[], true]);

  act(() => navigate('QVPHRFamilyList'));
  act(() => events.emit('PopToTop'));
  expect(openScreens()).toEqual([]);
});

test.each([
  ['has ended', clearConsultation(), null],
  ['has been replaced', postConsultation({ id: 10 }), { id: 10 }],
])('nothing is written for a consultation that %s', async (_, change, left) => {
  network.answer(CURRENT, after(3000, { info: { predictedSubcategories: topics } }));
  await open();
  await pass(2000);
  act(() => void store.dispatch(change));
  await pass(3000);
  await press('minimise');
  expect([stored(), store.getState().general.doctorBannerStatus]).toEqual([left, false]);
});

test('the vitals show what the server has taken', async () => {
  network.answer('PUT phrs/3', status(422, [{ message: 'Not now' }]), { height: 160, weight: 52 });
  await open();
  await pass(2000);
  expect(screen.queryByText('Smoker')).toBeNull();
  const saveWeight = async () => {
    await press('Modify');
    await fill('weight', '52');
    await press('Save');
  };

  await saveWeight();
  expect(alertText()).toBe('Not now');
  act(() => QVAlert.hide());
  await pass(500);
  expect(screen.getByText('50 Kg')).toBeOnTheScreen();
  await saveWeight();
  await pass(500);
  expect(screen.getByText('52 Kg')).toBeOnTheScreen();
});

test("the chat that begins closes the room's sheet, and no other", async () => {
  await open();
  await pass(2000);
  await press('Modify');
  act(() => navigate('QVNewChat', {}));
  expect(QVActionSheet.isShowing()).toBe(false);

  act(() => navigate('QVWaitingRoomVariantB', request));
  act(() => QVActionSheet.show({ title: 'Another' }));
  act(() => navigate('QVNewChat', {}));
  expect(QVActionSheet.isShowing()).toBe(true);
});

test.each([
  [true, /^\W?3\/5\W?$/],
  [false, /^\W?3\W?$/],
])("the plan's total shows: %s", async (show_consultation_number, count) => {
  const subscriptionPlan = { number_of_consultations: 5, packages: [{ show_consultation_number }] };
  await open({ subscription: { number_of_consultations: 3, subscriptionPlan } } as Member);
  await pass(2000);
  expect(screen.getByTestId('consultationCount')).toHaveTextContent(count);
});

test("a banner takes the cards' place until the line of the call is pressed", async () => {
  network.answer('GET banners', [{ ads_banner_id: 1, imageUrl: 'https://example.com/banner.png' }]);
  await open();
  await pass(2000);
  expect(screen.queryByText(/^While you're waiting/)).toBeNull();
  await press('Call');
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
  expect(network.sent('GET banners')).toMatchObject([{ zone_name: 'web_sponsored_waiting_room' }]);
});
