import { act, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showConfirmChatInfoPopUp, showRecallPopUp } from './popups';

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

const call = (question_body: string, duration?: number) => ({
  consultation_id: 10,
  serviceQuestion: { question_body },
  doctorConference: { duration },
  info: { patient: { phr_id: 71, name: 'Yousef Haddad' } },
});

test.each([
  [call('Cough', 12), true],
  [call('', 12), false],
  [call('Cough'), false],
])('offers to repeat a call, but never without its data: %j', (record, isOffered) => {
  showRecallPopUp(record);
  expect(Boolean(store.getState().general.modalView)).toBe(isOffered);
});

test("the rating that follows a short call names the call's patient", async () => {
  network.answer('GET consultations/reasons', []);
  showRecallPopUp(call('Headache', 12));
  const popup = store.getState().general.modalView as ReactElement<{ onDecline(): void }>;
  act(() => popup.props.onDecline());
  expect(screen.getByText(/Yousef Haddad/)).toBeOnTheScreen();
});
