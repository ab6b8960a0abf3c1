import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { openScreens, signIn, speak } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVQuestionsInbox } from './QVQuestionsInbox';

test("the member's own questions come after a lost connection, each in its state", async () => {
  speak('en');
  await signIn({ myPhr: { phr_id: 3 } });
  const activeQuestions = [
    { question_id: 1, date_added: '2024-03-05 22:07:33' },
    { question_id: 2, answers: [{ answer_id: 5 }] },
    { question_id: 3, status: 'rejected', title_h1: 'Knee', body_normalized: 'It hurts' },
  ];
  network.answer('GET phrs', offline, [{ phr_id: 3 }, { phr_id: 4, activeQuestions }]);
  await showScreen(QVQuestionsInbox, { phrId: 4 });
  expect(screen.queryByText('No questions asked yet')).toBeNull();
  await press(t('connectionFailedRetry'));
  for (const text of ['06-03-2024', '01:07', 'Sorry! Your question was rejected'])
    expect(screen.getByText(text)).toBeTruthy();
  await press('Edit Question');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVAskFreeQuestion',
    params: { questionId: 3, questionTitle: 'Knee', questionBody: 'It hurts', phr_id: 4 },
  });
  await pressBack();
  await press('Show the answer');
  expect(openScreens().at(-1)).toEqual({
    name: 'QVNewQuestionDetails',
    params: { questionId: 2, myQuestionMode: true },
  });
});

test.each([
  [{}, ['question 1', 'question 2']],
  [{ phrId: 2, filterPhr: true }, ['question 2']],
])("a son's questions are beside the mother's own, and alone on his page: %j", async (params, texts) => {
  const phrs = [
    { phr_id: 1, phr_relation_type_id: 5, name: 'Amal' },
    { phr_id: 2, phr_relation_type_id: 6, name: 'Hani' },
  ];
  await signIn({ phrs, myPhr: phrs[0] });
  const asked = ({ phr_id }: { phr_id: number }) => [
    { question_id: phr_id, body_normalized: `question ${phr_id}` },
  ];
  network.answer(
    'GET phrs',
    phrs.map((person) => ({ ...person, activeQuestions: asked(person) })),
  );
  await showScreen(QVQuestionsInbox, params);
  expect(screen.getByText(texts[0] ?? '')).toBeVisible();
  if (texts[1]) await press('Hani');
  expect(screen.getByText('question 2')).toBeVisible();
  expect(screen.queryByRole('tab', { name: 'Hani' }) !== null).toBe(texts.length > 1);
});

test('it opens on the person who has got the latest answer', async () => {
  const phrs = [1, 2, 3].map((phr_id) => ({ phr_id, name: `Person ${phr_id}` }));
  const answered = (answer_id: number) => [
    { question_id: 1, body_normalized: `Answer ${answer_id}`, answers: [{ answer_id }] },
  ];
  await signIn({ phrs, myPhr: phrs[0] });
  network.answer('GET phrs', [
    { phr_id: 1, activeQuestions: [{ question_id: 9 }] },
    { phr_id: 2, activeQuestions: answered(8) },
    { phr_id: 3, activeQuestions: answered(7) },
  ]);
  await showScreen(QVQuestionsInbox, {});
  expect(screen.getByText('Answer 8')).toBeVisible();
});

test('the first question for a daughter begins with her', async () => {
  speak('ar', 'pregnancy');
  await signIn({ myPhr: { phr_id: 3 } });
  network.answer('GET phrs', [{ phr_id: 3 }, { phr_id: 4, activeQuestions: [] }]);
  await showScreen(QVQuestionsInbox, { phrId: '4' });
  await press(t('myQuestionsEmptyBtn'));
  expect(openScreens().at(-1)).toEqual({ name: 'QVAskFreeQuestion', params: { phr_id: 4 } });
});

test('a member without a health record is led to the family, and no lost connection is blamed', async () => {
  await signIn({ phrs: [] });
  network.answer('GET phrs', []);
  await showScreen(QVQuestionsInbox, {});
  await press('Family members');
  expect(openScreens().at(-1)?.name).toBe('QVPHRFamilyList');
});
