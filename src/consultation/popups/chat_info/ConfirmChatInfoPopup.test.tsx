import { act, screen } from '@testing-library/react-native';

import { showConfirmChatInfoPopUp } from '#/consultation/shared/popups';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { openScreens, pass, shownTab, signIn, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { press, show, showTab } from '#/testing/screen';

const ANSWER = 'PUT consultations/9/chat-history-info';

test.each([
  [
    'asked of his doctor',
    'Message the doctor',
    { name: 'QVNewChat', params: { offlineChat: { consultation_id: 9 } } },
  ],
  [
    "put right in his profile, not in his mother's",
    'View profile',
    { name: 'QVPhrProfile', params: { phrId: 4 } },
  ],
])('what is wrong about a son is %s', async (_, next, opens) => {
  const son = { phr_id: 4, phr_relation_type_id: 6, name: 'Sami' };
  const phrs = [{ phr_id: 1, phr_relation_type_id: 5, name: 'Amal' }, son];
  await signIn({ canAccessService: true, phrs });
  network.answer(ANSWER, {});
  network.answer('GET consultations/9/chat-history-info', [
    { _id: 'a', type: 'age', value: 5, is_correct: null },
  ]);
  network.answer('GET consultations/9', {
    consultation_id: 9,
    phr: son,
    status: 'closed',
    offlineChatService: { id: 1, is_active: 1 },
  });
  await showTab(() => null);
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(1000);
  expect(screen.getByText('Sami')).toBeVisible();
  await press('No');
  await pass(500);
  expect(screen.getByText(t('recordStillWrong'))).toBeVisible();
  await press(next);
  await pass(1);
  expect(openScreens()).toMatchObject([opens]);
});

test.each([
  ['the medicines that are right', ['Yes'], 'thanksForInfo'],
  ['one that was crossed out, by which the doctor went', ['Delete Glucorid', 'Yes'], 'adviceWentByThis'],
] as const)('says what became of %s', async (_, presses, said) => {
  await signIn();
  network.answer(ANSWER, {});
  network.answer('GET consultations/9', { consultation_id: 9 });
  network.answer('GET consultations/9/chat-history-info', [
    { _id: 'a', type: 'patient_medication', value: 'Glucorid', is_correct: null },
    { _id: 'b', type: 'patient_medication', value: 'Thyrocal', is_correct: null },
  ]);
  await show();
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(1000);
  for (const name of presses) await press(name);
  await pass(500);
  expect(screen.getByText(t(said))).toBeVisible();
});

test('whose age and sex are both wrong is another patient, and no record is to be corrected', async () => {
  const owner = { phr_id: 1, phr_relation_type_id: 5, name: 'Lina', gender: 'female' };
  await signIn({ phrs: [owner] });
  network.answer(ANSWER, {});
  network.answer('GET consultations/9', { consultation_id: 9, phr: owner, questionBody: 'Chest pain' });
  network.answer('GET consultations/9/chat-history-info', [
    { _id: 'a', type: 'age', value: 24, is_correct: null },
    { _id: 'b', type: 'gender', value: 'female', is_correct: null },
  ]);
  await show();
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(1000);
  for (const name of ['No', 'No']) await press(name);
  await pass(500);
  expect(screen.getByText(t('adviceWentByThis'))).toBeVisible();
  expect(screen.queryByText('My profile')).toBeNull();
  await press('Ask a doctor');
  await pass(1);
  expect(screen.getByText('Talk to a doctor via Call')).toBeVisible();
});

test.each([true, false])(
  'an age that is not her own is wrong in her record, but in the pregnancy edition (%s) it may be her mother’s',
  async (isPregnancy) => {
    Constants.forcePregnancy = isPregnancy;
    const owner = { phr_id: 1, phr_relation_type_id: 5, name: 'Lina', gender: 'female' };
    await signIn({ phrs: [owner] });
    network.answer(ANSWER, {});
    network.answer('GET consultations/9', { consultation_id: 9, phr: owner });
    network.answer('GET consultations/9/chat-history-info', [
      { _id: 'a', type: 'age', value: 24, is_correct: null },
    ]);
    await show();
    await act(() => showConfirmChatInfoPopUp(9));
    await pass(1000);
    await press(t('no'));
    await pass(500);
    expect(screen.getByText(t('adviceWentByThis'))).toBeVisible();
    expect(screen.queryByText(t('recordStillWrong')) === null).toBe(isPregnancy);
  },
);

test('a "no" to several diseases is an answer to none, and each is asked about', async () => {
  await signIn();
  network.answer(ANSWER, {});
  network.answer('GET consultations/9', { consultation_id: 9 });
  network.answer('GET consultations/9/chat-history-info', [
    ...['Asthma', 'Gout', 'Anemia'].map((value, _id) => ({
      _id,
      type: 'chronic_disease',
      value,
      is_correct: null,
    })),
    { _id: 3, type: 'is_smoker', value: 'no', is_correct: null },
  ]);
  await show();
  await act(() => showConfirmChatInfoPopUp(9));
  await pass(1000);
  for (const name of ['Delete Asthma', 'No', 'Yes', 'No']) await press(name);
  expect(network.sent(ANSWER)).toMatchObject([
    { id: 0, is_correct: false },
    { id: 1, is_correct: true },
    { id: 2, is_correct: false },
  ]);
  expect(screen.getByText('Is the patient a non-smoker as recorded?')).toBeOnTheScreen();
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
    'b false',
    'f true',
    'e false',
    'h false',
  ]);
  expect(tracked('Chat History Confirmation Showed')).toHaveLength(4);

  await pass(500);
  expect(screen.getByText(t('adviceWentByThis'))).toBeTruthy();
  await press('My profile');
  await pass(1);
  expect(shownTab()).toBe('QVMenuTab');
});
