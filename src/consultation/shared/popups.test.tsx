import { act, screen } from '@testing-library/react-native';
import { ConfirmChatInfoPopup } from '#/consultation/waiting_room/ConfirmChatInfoPopup';
import { QVRatingView } from '#/consultation/waiting_room/QVRatingView';
import { keyValue } from '#/platform/keyValue';
import { openScreens } from '#/testing/app';
import { network, status } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showConfirmChatInfoPopUp, showRatingView, showReasonsView, showRecallPopUp } from './popups';

const NOTED = 'GET consultations/{consultation_id}/chat-history-info';
const answer = (data: unknown, code = 200) => network.answer(NOTED, status(code, data));

beforeEach(() => show());

test('asks about what the doctor noted once the rating sheet has closed', async () => {
  answer([
    { type: 'age', value: 31, _id: 'a', is_correct: null },
    { type: 'gender', value: 'male', _id: 'b', is_correct: true },
    { type: 'chronic_disease', value: 'x', _id: 'c', is_correct: null },
    { type: 'chronic_disease', value: 'y', _id: 'd', is_correct: null },
    { type: 'is_smoker', value: 1, _id: 'e' },
  ]);
  act(() => showRatingView({ consultationId: 7, doctorInfo: {} }));
  expect(screen.UNSAFE_getByType(QVRatingView).props.consultationId).toBe(7);
  expect(network.requests).toEqual([]);

  await act(async () => QVActionSheet.hide());
  expect(network.sent(NOTED)).toEqual([{ consultation_id: '7' }]);
  const groups = {
    age: [{ value: 31, id: 'a' }],
    chronic_disease: [
      { value: 'x', id: 'c' },
      { value: 'y', id: 'd' },
    ],
  };
  expect(screen.UNSAFE_getByType(ConfirmChatInfoPopup).props.data).toEqual(groups);
});

test.each([
  {
    name: 'everything is confirmed',
    code: 200,
    data: [{ type: 'age', value: 31, _id: 'a', is_correct: false }],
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

test('asks an unreachable member for the reasons once for each consultation', async () => {
  await keyValue.set('lastNotResponseCall', '12');
  await showReasonsView({ consultationId: 12, mode: 'no_response' });
  expect(openScreens()).toEqual([]);
  await showReasonsView({ consultationId: 13, mode: 'no_response' });
  expect(openScreens()).toMatchObject([{ name: 'QVRejectReasons', params: { consultationId: 13 } }]);
});
