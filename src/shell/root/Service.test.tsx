import { act, render, screen } from '@testing-library/react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { closeConsultation } from '#/consultation/tracking/closeConsultation';
import { begunHere } from '#/core/session/begunHere';
import { logoutAction } from '#/core/session/session';
import { saveJWT } from '#/core/session/tokens';
import { loginUser, postConsultation, updateUserInfo } from '#/core/store/actions';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { addLogoutSteps } from '#/shell/start/logoutSteps';
import { openScreens, pass, signIn, startWith, store, tokenPair } from '#/testing/app';
import { network, silence, status } from '#/testing/network';
import { realtime } from '#/testing/realtime';
import { Phone } from '#/testing/screen';
import { Service } from './Service';

jest.replaceProperty(device, 'os', 'android');
QVBridge.stopWidget = jest.fn();
QVBridge.updateWidgetAccepted = jest.fn();

const CURRENT = 'GET consultations/current';
const member = { userId: 7, member_id: 7 };
const waiting = {
  consultation_id: 5,
  status: 'waiting_free_doctor',
  medium: 'Chat',
  phr_id: 3,
  info: { questionBody: 'I have a headache', patient: { phr_id: 3 } },
  pusherConnection: { channel_name: 'private-5', auth_key: 'key', cluster: 'eu' },
};

async function start() {
  render(<Service />, { wrapper: Phone });
  await pass();
}
const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
const checks = () => network.sent('GET consultations/last').length;

beforeEach(() => {
  network.answer('GET consultations/last', status(404));
  network.answer('GET members/current-info', silence);
});

test('at start a member’s last consultation is looked at, a guest’s unfinished one goes on', async () => {
  startWith({ consultation: { medium: 'Chat', screen: 'QVConsultationForm' } });
  await start();
  expect(openScreens().map(({ name }) => name)).toEqual(['QVConsultationForm']);
  expect(checks()).toBe(0);

  screen.unmount();
  await signIn();
  await start();
  expect(checks()).toBe(1);
});

test('a wait that was left is taken up as soon as the server answers again', async () => {
  await signIn({ canAccessService: true, phone_verified: true });
  begunHere.add(5);
  dispatch(postConsultation({ id: 5, medium: 'Chat', reached: 'sent', screen: 'QVWaitingRoomVariantB' }));
  network.answer(CURRENT, status(500));
  await start();
  await pass(10_000);
  expect(openScreens()).toEqual([]);
  network.answer(CURRENT, waiting);
  await pass(5000);
  expect(openScreens().map(({ name }) => name)).toEqual(['QVWaitingRoomVariantB']);
});

test('a login is followed by one check, however often the member’s record changes', async () => {
  await start();
  await saveJWT(tokenPair());
  dispatch(loginUser(member));
  dispatch(updateUserInfo(member));
  await pass(2999);
  expect(checks()).toBe(0);
  await pass(1);
  dispatch(updateUserInfo(member));
  await pass(3000);
  expect(checks()).toBe(1);
});

test('two seconds after a close, however often it is told, comes one check', async () => {
  await signIn();
  await start();
  act(closeConsultation);
  act(closeConsultation);
  await pass(1999);
  expect(checks()).toBe(1);
  await pass(5000);
  expect(checks()).toBe(2);
});

test('the one that has closed is looked at beside a newer one, though its end is told twice', async () => {
  await signIn();
  await start();
  network.answer('GET consultations/last', { consultation_id: 6, status: 'waiting_free_doctor' });
  network.answer('GET consultations/5', status(404));
  dispatch(postConsultation({ id: 5, medium: 'Chat', reached: 'sent' }));
  act(closeConsultation);
  act(closeConsultation);
  await pass(5000);
  expect(network.sent('GET consultations/5')).toHaveLength(1);
});

test.each([
  ['a logout', logoutAction],
  ['another member’s login', loginUser({ userId: 8 })],
])('%s ends the live consultation, a new reading of the member does not', async (_, leave) => {
  addLogoutSteps();
  network.answer(CURRENT, waiting);
  // A login knows its member by another field than a later reading does.
  await signIn({ userId: '7' });
  await start();
  dispatch(updateUserInfo({ ...member, name: 'Sara' }));
  expect(realtime.channels()).toEqual(['private-5']);

  const reads = network.sent(CURRENT).length;
  network.answer(CURRENT, silence);
  dispatch(leave as never);
  await pass(15_000);
  expect(realtime.channels()).toEqual([]);
  expect(QVBridge.stopWidget).toHaveBeenCalledTimes(1);
  expect(network.sent(CURRENT).length).toBe(reads);
});

test('a logout forgets which programme was open', async () => {
  addLogoutSteps();
  await signIn();
  keyValue.set('currentPatientCategory', '{}');
  dispatch(logoutAction as never);
  await pass();
  expect(await keyValue.get('currentPatientCategory')).toBeNull();
});
