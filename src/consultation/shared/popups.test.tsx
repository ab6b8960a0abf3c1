import { act, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showConfirmChatInfoPopUp, showReasonsView, showRecallPopUp } from './popups';

const NOTED = 'GET consultations/{consultation_id}/chat-history-info';
const answer = (data: unknown, code = 200) => network.answer(NOTED, status(code, data));

beforeEach(() => show());

test.each([
  {
    name: 'everything is confirmed',
    code: 200,
    data: [{ type: 'age', value: 31, _id: 'a', is_correct: false }],
  },
  {
    name: 'only unknown facts are left',
    code: 200,
    data: [{ type: 'weight', value: 70, _id: 'a', is_correct: null }],
  },
  { name: 'the request fails', code: 500, data: [{ type: 'age', value: 31, _id: 'a', is_correct: null }] },
])('opens nothing when $name', async ({ code, data }) => {
  answer(data, code);
  await act(() => showConfirmChatInfoPopUp(7));
  expect(QVActionSheet.isShowing()).toBe(false);
});

test('offers to repeat a call once for each consultation, and never without its data', async () => {
  const dispatch = jest.fn();
  const call = {
    consultationId: 8,
    question: 'Cough',
    doctorInfo: { name: 'Samir' },
    duration: 12,
    dispatch,
  };
  await showRecallPopUp(call);
  await showRecallPopUp(call);
  expect(dispatch).toHaveBeenCalledTimes(1);

  await showRecallPopUp({ ...call, consultationId: 9, duration: 'short' });
  expect(await keyValue.get('lastRecall')).toBe('9');
  await showRecallPopUp({ ...call, consultationId: 9 });
  expect(dispatch).toHaveBeenCalledTimes(1);
});

test("the rating that follows a short call names the call's patient", async () => {
  network.answer('GET consultations/reasons', []);
  await showRecallPopUp({
    consultationId: 10,
    question: 'Headache',
    doctorInfo: { name: 'Samir' },
    duration: 12,
    info: { patient: { phr_id: 71, name: 'Yousef Haddad' } },
    dispatch: store.dispatch,
  });
  const popup = store.getState().general.modalView as ReactElement<{ onDecline(): void }>;
  act(() => popup.props.onDecline());
  expect(screen.getByText(/Yousef Haddad/)).toBeOnTheScreen();
});

test('asks an unreachable member for the reasons once for each consultation', async () => {
  await keyValue.set('lastNotResponseCall', '12');
  await showReasonsView({ consultationId: 12, mode: 'no_response' });
  expect(openScreens()).toEqual([]);
  await showReasonsView({ consultationId: 13, mode: 'no_response' });
  expect(openScreens()).toMatchObject([{ name: 'QVRejectReasons', params: { consultationId: 13 } }]);
});
