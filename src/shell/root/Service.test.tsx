import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { Provider } from 'react-redux';

import { QVBridge } from '#/bridge/QVBridge';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { handlePusherResponse } from '#/consultation/flow/handlePusherResponse';
import { Next } from '#/consultation/shared/Next';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { loginUser, postConsultation, resetLoggedUser, updateUserInfo } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { keyValue } from '#/platform/keyValue';
import { addLogoutSteps } from '#/shell/start/logoutSteps';
import { Service } from './Service';

jest.mock('#/consultation/flow/checkPopUp', () => ({ checkPopUp: jest.fn() }));
jest.mock('#/consultation/flow/handlePusherResponse', () => ({ handlePusherResponse: jest.fn() }));
jest.mock('#/consultation/shared/Next', () => ({ Next: jest.fn() }));
jest.mock('#/core/session/startUpRequests', () => ({
  generalMiddleware: jest.fn(),
  onLogin: jest.fn(),
  onLogout: jest.fn(),
}));
jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/bridge/QVBridge', () => ({ QVBridge: { on: jest.fn(), stopWidget: jest.fn() } }));

const member = { userId: 7, member_id: 7 };
const realtime = {
  allChannels: () => [{ name: 'private-call' }, { name: 'private-bill' }],
  unsubscribe: jest.fn(),
  disconnect: jest.fn(),
};
type Listener = (event: { eventProperty: string }) => void;
let listeners: Set<Listener>;

function start(before: (store: ReturnType<typeof initReduxStore>['store']) => void = () => {}) {
  const { store } = initReduxStore();
  before(store);
  render(
    <Provider store={store}>
      <Service />
    </Provider>,
  );
  return (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
}

beforeEach(() => {
  jest.useFakeTimers();
  listeners = new Set();
  jest.mocked(QVBridge.on).mockImplementation((_, listener) => {
    listeners.add(listener as Listener);
    return () => listeners.delete(listener as Listener);
  });
  Constants.pusher = realtime;
});

test('at start a member’s last consultation is looked at, a guest’s unfinished one goes on', () => {
  start((store) => store.dispatch(loginUser(member)));
  expect(checkPopUp).toHaveBeenCalledTimes(1);
  expect(Next).not.toHaveBeenCalled();

  const request = { medium: 'Chat', screen: 'QVConsultationForm' };
  start((store) => store.dispatch(postConsultation(request)));
  expect(Next).toHaveBeenCalledWith(request, 'Service 42');
  expect(checkPopUp).toHaveBeenCalledTimes(1);
});

test('a login is followed by one check, however often the member’s record changes', () => {
  const dispatch = start();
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
  const dispatch = start((store) => store.dispatch(loginUser({ userId: '7' })));
  const poll = jest.fn();
  Constants.ConsultationFlowInterval = setInterval(poll, 100) as never;
  dispatch(updateUserInfo({ ...member, name: 'Sara' }));
  expect(realtime.disconnect).not.toHaveBeenCalled();

  dispatch(leave as never);
  jest.advanceTimersByTime(1000);
  expect(realtime.unsubscribe.mock.calls).toEqual([['private-call'], ['private-bill']]);
  expect(realtime.disconnect).toHaveBeenCalledTimes(1);
  expect(Constants.pusher).toBeNull();
  expect(QVBridge.stopWidget).toHaveBeenCalledTimes(1);
  expect(poll).not.toHaveBeenCalled();
});

test('after two logins each native event is handled once, and a broken one not at all', () => {
  const dispatch = start();
  dispatch(loginUser(member));
  dispatch(resetLoggedUser());
  dispatch(loginUser(member));
  const data = JSON.stringify({ status: 'in_queue' });
  for (const listener of listeners) {
    listener({ eventProperty: 'broken' });
    listener({ eventProperty: JSON.stringify({ data }) });
  }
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
