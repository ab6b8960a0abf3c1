/*
 * Runs the reasons screen in the test app against a network with prepared answers, and checks what
 * is sent, tracked and shown. Each test opens the screen with its own mode and parameters, ticks
 * reasons by their text and presses Submit. The cases cover cancelling, refusals, lists with
 * nothing to tick, an unanswered call and leaving a health programme.
 */
import { screen } from '@testing-library/react-native';

import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVRejectReasons, type RejectReasonsParams } from './QVRejectReasons';

const SEND = 'POST consultations/add-reasons';
const RATE = 'POST consultations/rate';

/**
 * The params come last, so a test can replace consultation 9.
 */
const open = (params: RejectReasonsParams) => showScreen(QVRejectReasons, { consultationId: 9, ...params });
/**
 * The thanks are recognised by a modal view in the store, not by their text.
 */
const isThanked = () => Boolean(store.getState().general.modalView);

/**
 * Ticks stay between calls, and pressing a reason again would untick it; a second try therefore
 * calls submit() without reasons.
 */
async function submit(...reasons: string[]) {
  for (const reason of reasons) await press(reason);
  await press('Submit');
  await pass(1);
}

beforeEach(async () => {
  await signIn();
  // The entry without an id must not appear in the list. The last one, with id 3, is shown as
  // 'Other reason'.
  network.answer('GET {service}/reasons', [
    { reason_id: 1, reason_text: 'Too slow', text: 'بطيء' },
    { reason_text: 'Has no id', text: 'بلا رقم' },
    { reason_id: 2, reason_text: 'Feeling better', text: 'تحسنت' },
    { reason_id: 3, reason_text: 'أسباب أخرى' },
  ]);
  network.answer(SEND, {});
  network.answer(RATE, {});
});

test('sends the reasons in the order of ticking, and asks for the words of "other"', async () => {
  const trackReasons = jest.fn();
  await open({ mode: 'cancel', action: 'closed consultation', trackReasons });
  expect(screen.queryByText('Has no id')).toBeNull();
  // Nothing is ticked yet, so the button is disabled and this press sends nothing.
  await submit();
  await submit('Other reason', 'Too slow');
  expect(screen.getByText('This field is required')).toBeTruthy();
  expect(network.sent(SEND)).toEqual([]);

  await fill('otherReasonText', 'No time');
  await submit();
  expect(network.sent('GET consultations/reasons')).toEqual([
    { action: 'closed consultation', screen_resolution: '2X', service_type_id: '20' },
  ]);
  // 'Other reason' (3) was ticked before 'Too slow' (1), hence [3, 1].
  expect(network.sent(SEND)).toEqual([
    {
      action: 'closed consultation',
      service_type_id: '20',
      reason_ids: [3, 1],
      service_id: 9,
      other_reason_text: 'No time',
    },
  ]);
  expect(tracked('Consultation Cancelling Submitted')).toMatchObject([
    { Reason: '["Other reason","Too slow"]' },
  ]);
  expect(trackReasons).toHaveBeenCalledWith([3, 1]);
  expect(network.sent(RATE)).toEqual([]);
});

test('stays when the cancel is refused, and leaves once it is taken, even without the reasons', async () => {
  // Sending the reasons fails throughout, which must not keep the screen open once onConfirm has
  // given 200.
  network.answer(SEND, status(500));
  const onConfirm = jest
    .fn()
    .mockResolvedValueOnce({ code: 403, message: 'Too late' })
    .mockResolvedValue({ code: 200 });
  await open({ mode: 'cancel', onConfirm });
  await submit('Too slow');
  expect([alertText(), isThanked(), openScreens().length]).toEqual(['Too late', false, 1]);

  await press('OK');
  await submit();
  expect([isThanked(), openScreens().length]).toEqual([true, 0]);
});

// The fetch fails in the first case and gives an empty list in the second; either way Submit must
// work and no reasons be sent.
test.each([status(500), []])(
  'a consultation can be cancelled without any reason to tick (%#)',
  async (reasons) => {
    network.answer('GET {service}/reasons', reasons);
    const onConfirm = jest.fn().mockResolvedValue({ code: 200 });
    await open({ mode: 'cancel', onConfirm });
    expect(alertText()).toBeUndefined();
    await submit();
    expect([onConfirm.mock.calls.length, network.sent(SEND), openScreens()]).toEqual([1, [], []]);
  },
);

test('an unanswered call is rated with -1 and thanked for, and the next question stays', async () => {
  startWith({ consultation: { medium: 'Chat' } });
  await open({ mode: 'no_response' });
  await submit('Too slow');
  expect(network.sent(RATE)).toEqual([{ consultation_id: 9, reason_ids: [1], score: '-1' }]);
  // The medium set at the start must still be there, which shows that the stored consultation was
  // left alone.
  expect([isThanked(), openScreens(), store.getState().consultation?.medium]).toEqual([true, [], 'Chat']);
});

test('a cancelled appointment goes back to its opener without thanks', async () => {
  await open({ mode: 'cancel', stopAutoRedirect: true });
  await submit('Too slow');
  expect([isThanked(), openScreens().length]).toEqual([false, 0]);
});

test('leaves a programme and its appointment, but not after a refusal', async () => {
  const LEAVE = 'POST cdm-user/unsubscribe';
  // The answers are used in turn: the first try is refused, the second succeeds.
  network.answer(LEAVE, status(422, [{ message: 'Not enrolled' }]), { success: true });
  network.answer('GET cdm-user', [{ phr_id: 4 }]);
  network.answer('POST cdm-user/cancel-refill', { code: 200 });
  await open({
    mode: 'cancel_cdm',
    isCdm: true,
    phrId: 4,
    patientCategory: 2,
    phrRefill: { tw_user_refill_id: 6 },
  });
  expect(screen.queryByText('Other reason')).toBeNull();
  await submit('Feeling better');
  expect([alertText(), openScreens().length]).toEqual(['Not enrolled', 1]);

  await press('OK');
  await submit();
  expect(network.sent(LEAVE)[1]).toEqual({ phr_id: 4, reason_ids: [2], tw_patient_category_id: 2 });
  // One call, not two: the refused first try must leave the refill as it is.
  expect(network.sent('POST cdm-user/cancel-refill')).toEqual([{ refill_id: 6 }]);
  expect(tracked('CDM Cancel Diabetes Appointment')).toHaveLength(1);
  expect([alertText(), openScreens().length]).toEqual(['Submitted Successfully', 0]);
});
