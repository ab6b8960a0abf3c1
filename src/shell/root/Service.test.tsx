import { act, render, screen } from '@testing-library/react-native';
import { AppState, DeviceEventEmitter } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { handlePusherResponse } from '#/consultation/flow/handlePusherResponse';
import { Next } from '#/consultation/shared/Next';
import { QVPusher } from '#/consultation/shared/QVPusher';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { loginUser, resetLoggedUser, updateUserInfo } from '#/core/store/actions';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/keyValue';
import { addLogoutSteps } from '#/shell/start/logoutSteps';
import { startWith, store } from '#/testing/app';
import { realtime } from '#/testing/realtime';
import { Phone } from '#/testing/screen';
import { Service } from './Service';

jest.mock('#/consultation/flow/checkPopUp', () => ({ checkPopUp: jest.fn() }));
jest.mock('#/consultation/flow/handlePusherResponse', () => ({ handlePusherResponse: jest.fn() }));
jest.mock('#/consultation/shared/Next', () => ({ Next: jest.fn() }));

jest.replaceProperty(device, 'os', 'android');
QVBridge.stopWidget = jest.fn();

const member = { userId: 7, member_id: 7 };

const start = () => render(<Service />, { wrapper: Phone });
const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));

beforeEach(() => {
  QVPusher.init({ auth_key: 'key', cluster: 'eu' });
  QVPusher.connect('private-call', () => {});
});

test('at start a member’s last consultation is looked at, a guest’s unfinished one goes on', () => {
  startWith({ loggedUser: member });
  start();
  expect(checkPopUp).toHaveBeenCalledTimes(1);
  expect(Next).not.toHaveBeenCalled();

  const request = { medium: 'Chat', screen: 'QVConsultationForm' };
  screen.unmount();
  startWith({ loggedUser: null, consultation: request });
  start();
  expect(Next).toHaveBeenCalledWith(request, 'Service 42');
  expect(checkPopUp).toHaveBeenCalledTimes(1);
});

test('a login is followed by one check, however often the member’s record changes', () => {
  start();
  dispatch(loginUser(member));
  dispatch(updateUserInfo(member));
  expect(checkPopUp).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(3000));
  dispatch(updateUserInfo(member));
  act(() => jest.advanceTimersByTime(3000));
  expect(checkPopUp).toHaveBeenCalledTimes(1);
});

test.each([
  ['a logout', logoutAction],
  ['another member’s login', loginUser({ userId: 8 })],
])('%s ends the live consultation, a new reading of the member does not', (_, leave) => {
  addLogoutSteps();
  // A login knows its member by another field than a later reading does.
  startWith({ loggedUser: { userId: '7' } });
  start();
  const poll = jest.fn();
  Constants.ConsultationFlowInterval = setInterval(poll, 100) as never;
  dispatch(updateUserInfo({ ...member, name: 'Sara' }));
  expect(realtime.channels()).toEqual(['private-call']);

  dispatch(leave as never);
  jest.advanceTimersByTime(1000);
  expect(realtime.channels()).toEqual([]);
  expect(Constants.pusher).toBeNull();
  expect(QVBridge.stopWidget).toHaveBeenCalledTimes(1);
  expect(poll).not.toHaveBeenCalled();
});

test('after two logins each native event is handled once, and a broken one not at all', () => {
  start();
  dispatch(loginUser(member));
  dispatch(resetLoggedUser());
  dispatch(loginUser(member));
  const data = JSON.stringify({ status: 'in_queue' });
  DeviceEventEmitter.emit('ConsultationPusherEvent', { eventProperty: 'broken' });
  DeviceEventEmitter.emit('ConsultationPusherEvent', { eventProperty: JSON.stringify({ data }) });
  expect(jest.mocked(handlePusherResponse).mock.calls).toEqual([
    [expect.objectContaining({ status: 'in_queue' }), expect.objectContaining({ member_id: 7 }), true],
  ]);
});

test('a return from a call asks for its rating, unless the call began a moment ago', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  start();
  const comeBack = async (secondsAfter: number) => {
    await keyValue.set('CallConsultationRate', String(Date.now() - secondsAfter * 1000));
    await listen.mock.calls[0]?.[1]('active');
    act(() => jest.advanceTimersByTime(4000));
    return keyValue.get('CallConsultationRate');
  };
  expect(await comeBack(5)).not.toBeNull();
  expect(checkPopUp).not.toHaveBeenCalled();
  expect(await comeBack(10)).toBeNull();
  expect(checkPopUp).toHaveBeenCalledTimes(1);
});
