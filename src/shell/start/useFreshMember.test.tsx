import { act, render } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { openScreens } from '#/consultation/shared/running';
import { closeConsultation } from '#/consultation/tracking/closeConsultation';
import { events } from '#/core/events';
import { loginUser } from '#/core/store/actions';
import { Service } from '#/shell/root/Service';
import { fillUpward } from '#/shell/start/fillUpward';
import { expectPayment, rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { pass, signIn, speak, store } from '#/testing/app';
import { type Answer, network, offline, status } from '#/testing/network';
import { Phone } from '#/testing/screen';
import { useFreshMember } from './useFreshMember';

const MEMBER = 'GET members/current-info';
const MINUTE = 60_000;
const sara = { userId: 1, member_id: 1, myPhr: { phr_id: 7 } };
const readings = () => network.sent(MEMBER).length;

function Reader() {
  useFreshMember();
  return null;
}

let comeToFront: (away?: number) => Promise<void>;

beforeEach(async () => {
  fillUpward();
  const listen = jest.spyOn(AppState, 'addEventListener');
  listen.mockClear();
  comeToFront = async (away = 0) => {
    for (const [, listener] of listen.mock.calls) act(() => listener('background'));
    await pass(away);
    for (const [, listener] of listen.mock.calls) act(() => listener('active'));
    await pass();
  };
  await signIn(sara);
  network.answer('GET notifications', [{ _id: 1 }, { _id: 2 }]);
  network.answer('GET consultations', status(200, [], { 'x-pagination-total-count': '3' }));
});

async function start(answer: Answer = sara, beside = <></>) {
  network.answer(MEMBER, answer);
  render(
    <>
      <Reader />
      {beside}
    </>,
    { wrapper: Phone },
  );
  await pass();
}

test('two seconds after a consultation the plan, the bell and the recommendations are counted again', async () => {
  network.answer('GET consultations/last', status(404));
  await start({ ...sara, subscription: { number_of_consultations: 1 } }, <Service />);
  network.answer(MEMBER, { ...sara, subscription: { number_of_consultations: 2 } });
  network.answer('GET notifications', [{ _id: 1 }, { _id: 2 }, { _id: 3 }]);
  network.answer('GET consultations', status(200, [], { 'x-pagination-total-count': '4' }));
  act(closeConsultation);
  act(closeConsultation);
  await pass(1999);
  expect(readings()).toBe(1);
  await pass(2);
  expect(readings()).toBe(2);
  expect(store.getState().loggedUser?.subscription?.number_of_consultations).toBe(2);
  expect(store.getState().general).toMatchObject({
    notificationCenterCount: 3,
    unReadRecommendationsCount: 4,
  });
});

test('whoever comes back after a minute is read again, and a broken server signs nobody out', async () => {
  await start();
  await comeToFront(MINUTE - 1);
  expect(readings()).toBe(1);

  network.answer(MEMBER, status(500), { ...sara, canAccessService: false });
  await comeToFront(MINUTE);
  await comeToFront();
  expect(readings()).toBe(2);
  expect(store.getState().loggedUser).toMatchObject(sara);

  await comeToFront(MINUTE);
  expect(store.getState().loggedUser?.canAccessService).toBe(false);
});

test('a plan that another phone has paid shows at the next screen, a minute after the last look', async () => {
  await start({ ...sara, canAccessService: false });
  const goOn = () => act(() => openScreens.set([]));
  await pass(MINUTE - 1);
  network.answer(MEMBER, { ...sara, canAccessService: true });
  goOn();
  await pass(1);
  expect(store.getState().loggedUser?.canAccessService).toBe(false);
  goOn();
  goOn();
  await pass();
  expect([store.getState().loggedUser?.canAccessService, readings()]).toEqual([true, 2]);
});

test('a start without a line is made up for as soon as there is one', async () => {
  await start(offline);
  network.answer(MEMBER, { ...sara, canAccessService: true });
  act(() => events.emit('lineIsBack'));
  await pass();
  expect(store.getState().loggedUser?.canAccessService).toBe(true);
  expect(store.getState().general.notificationCenterCount).toBe(2);
});

test('a member whose first read was lost is read again until it comes through', async () => {
  store.dispatch(loginUser({ userId: 1 }));
  await start(status(500));
  await pass(10_000);
  network.answer(MEMBER, { ...sara, canAccessService: true });
  await pass(10_000);
  expect(store.getState().loggedUser?.canAccessService).toBe(true);
  const soFar = readings();
  await pass(MINUTE);
  expect(readings()).toBe(soFar);
});

test("a bill that was paid in the bank's app shows at the return", async () => {
  await start();
  rememberPayment(42);
  await comeToFront();
  network.answer(MEMBER, { ...sara, canAccessService: true });
  await comeToFront();
  expect([readings(), store.getState().loggedUser?.canAccessService]).toEqual([3, true]);
  await comeToFront();
  expect(readings()).toBe(3);
});

test('a payment that is on its way shows on the home by itself, and is then looked for no more', async () => {
  await start();
  rememberPayment(42);
  expectPayment();
  await pass(15_000);
  network.answer(MEMBER, { ...sara, canAccessService: true });
  await pass(15_000);
  expect([readings(), store.getState().loggedUser?.canAccessService]).toEqual([3, true]);
  await pass(MINUTE);
  expect(readings()).toBe(3);
});

test('the pregnancy of a woman whose gender the servers say in Arabic is followed', async () => {
  speak('ar', 'pregnancy');
  const phrPregnancy = { id: 4, date_of_last_period_first_day: '2026-01-10' };
  await start({ ...sara, gender: 'انثى', myPhr: { phr_id: 7, phrPregnancy } });
  expect(store.getState().pregnancy).toMatchObject(phrPregnancy);
});
