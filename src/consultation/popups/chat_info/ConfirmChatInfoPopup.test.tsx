import { act, screen } from '@testing-library/react-native';

import { showConfirmChatInfoPopUp } from '#/consultation/shared/popups';
import { openScreens, pass, shownTab, signIn, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { press, show, showTab } from '#/testing/screen';

const ANSWER = 'PUT consultations/9/chat-history-info';

test("what is wrong about a son is put right in his profile, not in his mother's", async () => {
  const son = { phr_id: 4, phr_relation_type_id: 6, name: 'Sami' };
  await signIn({ phrs: [{ phr_id: 1, phr_relation_type_id: 5, name: 'Amal' }, son] });
  network.answer(ANSWER, {});
  network.answer('GET consultations/9/chat-history-info', [
    { _id: 'a', type: 'age', value: 5, is_correct: null },
  ]);
  network.answer('GET consultations/9', { consultation_id: 9, phr: son });
  await showTab(() => null);
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(1000);
  expect(screen.getByText('Sami')).toBeVisible();
  await press('No');
  await pass(500);
  await press('View profile');
  await pass(1);
  expect(openScreens()).toMatchObject([{ name: 'QVPhrProfile', params: { phrId: 4 } }]);
});

test('asks for each unanswered kind of fact in turn, then leads to the profile', async () => {
  const fact = (_id: string, type: string, value: unknown, is_correct: boolean | null = null) => ({
    _id,
    type,
    value,
    is_correct,
  });
  await signIn();
  network.answer(ANSWER, {});
  network.answer('GET consultations/9', { consultation_id: 9 });
  network.answer('GET consultations/9/chat-history-info', [
    fact('a', 'gender', 'female'),
    fact('b', 'chronic_disease', 'Asthma'),
    fact('c', 'gender', 'male'),
    fact('d', 'age', 31, true),
    fact('e', 'patient_medication', 'Glucorid'),
    fact('f', 'chronic_disease', 'Gout'),
    fact('g', 'weight', 70),
    fact('h', 'patient_medication', 'Thyrocal'),
  ]);
  await show();
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(999);
  expect(screen.queryByText('Yes')).toBeNull();
  await pass(1);
  expect(screen.getByText('Is the patient female as recorded?')).toBeTruthy();

  for (const name of ['No', 'Delete Asthma', 'Yes', 'Delete Glucorid', 'Delete Thyrocal']) await press(name);
  expect(network.sent(ANSWER).map((body) => `${body?.id} ${body?.is_correct}`)).toEqual([
    'a false',
    'f true',
    'e false',
    'h false',
  ]);
  expect(tracked('Chat History Confirmation Showed')).toHaveLength(4);

  await pass(500);
  expect(screen.getByText('Thank you for confirming your information')).toBeTruthy();
  await press('My profile');
  await pass(1);
  expect(shownTab()).toBe('QVMenuTab');
});
