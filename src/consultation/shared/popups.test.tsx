import { act, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { goBack, navigate } from '#/core/navigation';
import { pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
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

test('never comes over a form that was opened while the server was slow', async () => {
  await signIn();
  network.answer(NOTED, after(5000, [{ type: 'age', value: 31, _id: 'a', is_correct: null }]));
  network.answer('GET consultations/7', { consultation_id: 7 });
  act(() => void showConfirmChatInfoPopUp(7));
  act(() => navigate('QVDrugsAddEdit', {} as never));
  await pass(10_000);
  expect(QVActionSheet.isShowing()).toBe(false);
  act(goBack);
  await pass(1000);
  expect(QVActionSheet.isShowing()).toBe(true);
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
