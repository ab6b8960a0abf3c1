import { act, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import type { RejectReasonsParams } from '#/consultation/popups/reasons/QVRejectReasons';
import { goBack, navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { permissions } from '#/platform/permissions';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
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

test('what was put away does not come back over the advice, but over that of another consultation', async () => {
  await signIn();
  answer([{ type: 'age', value: 31, _id: 'a', is_correct: null }]);
  network.answer('GET consultations/{id}', { consultation_id: 8 });
  await act(() => showConfirmChatInfoPopUp(8));
  for (const [id, comes] of [
    ['8', false],
    ['9', true],
    ['8', false],
  ] as const) {
    act(() => QVActionSheet.hide(true));
    await pass(1000);
    await act(() => showConfirmChatInfoPopUp(id, () => true));
    expect(QVActionSheet.isShowing()).toBe(comes);
  }
});

test('takes the place of no sheet that is in use over the advice', async () => {
  await signIn();
  answer([{ type: 'age', value: 31, _id: 'a', is_correct: null }]);
  network.answer('GET consultations/{id}', { consultation_id: 12 });
  act(() => QVActionSheet.show({ customView: <Text>Confirm the cancellation</Text> }));
  act(() => void showConfirmChatInfoPopUp(12, () => true));
  await pass(5000);
  expect(screen.getByText('Confirm the cancellation')).toBeOnTheScreen();
  act(() => QVActionSheet.hide(true));
  await pass(2000);
  expect(QVActionSheet.isShowing()).toBe(true);
});

test('who reads of a missed call days later learns whose it was, and when', () => {
  const date_added = momentOf(new Date(2024, 2, 5, 14, 5));
  showReasonsView({ consultation_id: 7, date_added, info: { patient: { name: 'Yousef Haddad' } } });
  expect(openScreens().at(-1)?.params).toMatchObject({ details: 'Yousef, Tuesday 5\u00A0March' });
});

test.each([
  ['GSM', null, "Yousef\nThe doctor's calls go to \u200E+962\u00A0791\u00A0112\u00A0223\u200E"],
  ['GSM', 'opentok', 'Yousef'],
  ['chat', null, 'Yousef'],
])(
  'who missed the doctor by %s over %s reads on which number the phone rang: %s',
  (medium, service_provider, details) => {
    const patient = { phr_id: 71, name: 'Yousef Haddad', phr: { phone: '+962791112223' } };
    showReasonsView({ consultation_id: 7, medium, service_provider, info: { patient } });
    expect(openScreens().at(-1)?.params).toMatchObject({ details });
  },
);

test('whoever missed the doctor is offered to ask again once the reasons are closed, and learns if the phone could not ring', async () => {
  await signIn();
  jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  act(() => showReasonsView({ consultation_id: 7 }));
  const reasons = openScreens().at(-1)?.params as RejectReasonsParams | undefined;
  await act(async () => reasons?.onClosed?.());
  expect(alertText()).toContain(t('doctorIsNotHeard'));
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
  await signIn({
    phrs: [
      { phr_id: 70, name: 'Amal Haddad' },
      { phr_id: 71, name: 'Yousef Haddad' },
    ],
  });
  network.answer('GET consultations/reasons', []);
  network.answer('GET consultations/10', {});
  showRecallPopUp(call('Headache', 12));
  const popup = store.getState().general.modalView as ReactElement<{ onDecline(): void }>;
  act(() => popup.props.onDecline());
  expect(screen.getByText(/Yousef/)).toBeOnTheScreen();
});
