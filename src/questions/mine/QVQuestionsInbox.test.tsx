import { act, screen } from '@testing-library/react-native';

import { keepDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { openScreens, signIn, speak, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVQuestionsInbox } from './QVQuestionsInbox';

test("the member's own questions come after a lost connection, each in its state", async () => {
  speak('en');
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }], myPhr: { phr_id: 3 } });
  const activeQuestions = [
    { question_id: 1, date_added: '2024-03-05 22:07:33' },
    { question_id: 2, answers: [{ answer_id: 5 }] },
    {
      question_id: 3,
      status: 'rejected',
      title_h1: 'Knee',
      body_normalized: 'It hurts',
      date_added: '2024-03-04 09:00:00',
    },
  ];
  network.answer('GET phrs/3', { phr_id: 3 });
  network.answer('GET phrs/4', offline, { phr_id: 4, activeQuestions });
  await showScreen(QVQuestionsInbox, { phrId: 4 });
  expect(screen.queryByText('No questions asked yet')).toBeNull();
  await press(t('connectionFailedRetry'));
  for (const text of ['06-03-2024', '01:07 AM', 'Sorry! Your question was rejected'])
    expect(screen.getByText(text)).toBeTruthy();
  await press('Edit Question');
  // Whoever reads it on a later day sees of which day it is.
  const questionBody = 'Monday 4\u00A0March: It hurts';
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVAskFreeQuestion',
    params: { questionId: 3, questionTitle: 'Knee', questionBody, phr_id: 4 },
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
  for (const person of phrs) {
    const question = { question_id: person.phr_id, body_normalized: `question ${person.phr_id}` };
    network.answer(`GET phrs/${person.phr_id}`, { ...person, activeQuestions: [question] });
  }
  await showScreen(QVQuestionsInbox, params);
  expect(screen.getByText(texts[0] ?? '')).toBeVisible();
  if (texts[1]) await press('Hani');
  expect(screen.getByText('question 2')).toBeVisible();
  expect(screen.queryByRole('tab', { name: 'Hani' }) !== null).toBe(texts.length > 1);
});

test.each([
  [4, 'Your question will be answered in 1 to 5 days'],
  [36, 'The answer is taking longer than usual. You can talk to a doctor now'],
])('after %i days a question that waits promises only what can be', async (days, hint) => {
  const person = { phr_id: 3 };
  await signIn({ phrs: [person], myPhr: person });
  const date_added = momentOf(Date.now() - days * 24 * 60 * 60_000);
  network.answer('GET phrs/3', { ...person, activeQuestions: [{ question_id: 1, date_added }] });
  await showScreen(QVQuestionsInbox, {});
  expect(screen.getByText(hint)).toBeVisible();
});

test.each([
  [[{ comment_id: 1, member_type_id: 2 }], true],
  [
    [
      { comment_id: 1, member_type_id: 2 },
      { comment_id: 2, member_type_id: 1 },
    ],
    false,
  ],
])(
  'a doctor who has asked back waits for the reply, which is given on the page of the question: %j',
  async (questionComments, isAwaited) => {
    const person = { phr_id: 3 };
    await signIn({ phrs: [person], myPhr: person });
    network.answer('GET phrs/3', { ...person, activeQuestions: [{ question_id: 7, questionComments }] });
    await showScreen(QVQuestionsInbox, {});
    expect(screen.queryByText(t('newMessageFromDoctor')) !== null).toBe(isAwaited);
    if (!isAwaited) return;
    await press(t('newMessageFromDoctor'));
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVNewQuestionDetails', params: { questionId: 7 } });
  },
);

test.each([
  ['has got the latest answer', { 2: [9, 1], 3: [8, 5] }, 'Of person 2'],
  ['was asked about since', { 2: [9, 6], 3: [4] }, 'Of person 3'],
])('it opens on the person who %s, though another was deleted elsewhere', async (_, daysAgo, shown) => {
  const phrs = [1, 2, 3].map((phr_id) => ({ phr_id, name: `Person ${phr_id}` }));
  await signIn({ phrs, myPhr: phrs[0] });
  network.answer('GET phrs/1', status(404));
  for (const [id, days] of Object.entries(daysAgo)) {
    const [asked, answered] = days.map((ago) => momentOf(Date.now() - ago * 24 * 60 * 60_000));
    const answers = answered ? [{ answer_id: 1, date_added: answered }] : [];
    const question = { question_id: 1, body_normalized: `Of person ${id}`, date_added: asked, answers };
    network.answer(`GET phrs/${id}`, { phr_id: Number(id), activeQuestions: [question] });
  }
  await showScreen(QVQuestionsInbox, {});
  expect(screen.getByText(shown)).toBeVisible();
});

test.each([
  ['a daughter whose page led there begins with her', { phrId: '4' }, 4],
  ['nobody in particular asks for whom it is', {}, undefined],
])('the first question for %s', async (_, params, phr_id) => {
  speak('ar', 'pregnancy');
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }], myPhr: { phr_id: 3 } });
  network.answer('GET phrs/3', { phr_id: 3 });
  network.answer('GET phrs/4', { phr_id: 4, activeQuestions: [] });
  await showScreen(QVQuestionsInbox, params);
  await press(t('myQuestionsEmptyBtn'));
  expect(openScreens().at(-1)).toEqual({ name: 'QVAskFreeQuestion', params: { phr_id } });
});

test('a husband finds what he has asked for his wife in the pregnancy edition', async () => {
  speak('ar', 'pregnancy');
  const phrs = [5, 3].map((phr_relation_type_id, at) => ({
    phr_id: at + 3,
    phr_relation_type_id,
    name: 'سلمى',
  }));
  await signIn({ phrs, myPhr: phrs[0] });
  network.answer('GET phrs/3', { phr_id: 3, activeQuestions: [] });
  network.answer('GET phrs/4', {
    phr_id: 4,
    activeQuestions: [{ question_id: 1, body_normalized: 'هل القهوة آمنة؟' }],
  });
  await showScreen(QVQuestionsInbox, { phrId: '3' });
  await press('سلمى');
  expect(screen.getByText('هل القهوة آمنة؟')).toBeVisible();
});

test('a member without a health record is led to the family, and no lost connection is blamed', async () => {
  await signIn({ phrs: [] });
  await showScreen(QVQuestionsInbox, {});
  await press('Family members');
  expect(openScreens().at(-1)?.name).toBe('QVPHRFamilyList');
});

test('a new question that stopped before its last step is offered here, and the correction of an old one is not', async () => {
  const phrs = [{ phr_id: 3 }, { phr_id: 4 }];
  await signIn({ phrs, myPhr: phrs[0] });
  for (const phr of phrs) network.answer(`GET phrs/${phr.phr_id}`, phr);
  await showScreen(QVQuestionsInbox, {});
  const write = (key: string, question: string, later: number) =>
    act(
      async () =>
        void store.dispatch(keepDraft({ key, content: { question }, writtenAt: Date.now() + later })),
    );
  await write('freeQuestion/17/4', 'It hurts again', 2);
  expect(screen.queryByText(t('questionNotSentYet'))).toBeNull();
  await write('freeQuestion//4', 'It hurts', 1);
  expect(screen.getByText('It hurts')).toBeVisible();
  await press(t('continue'));
  expect(openScreens().at(-1)).toEqual({ name: 'QVAskFreeQuestion', params: { phr_id: 4 } });
});

test.each([
  [4, 0, false],
  [4, 60, true],
  [3, 0, true],
])(
  'a question that has reached the server for person %i, %i days ago, is no unsent one: %s',
  async (asked, days, isUnsent) => {
    const phrs = [{ phr_id: 3 }, { phr_id: 4 }];
    await signIn({ phrs, myPhr: phrs[0] });
    const date_added = momentOf(Date.now() - days * 86_400_000);
    const activeQuestions = [{ question_id: 1, title_h1: 'Knee', date_added }];
    for (const phr of phrs)
      network.answer(`GET phrs/${phr.phr_id}`, phr.phr_id === asked ? { ...phr, activeQuestions } : phr);
    const content = { title: 'Knee', question: 'It hurts', phr_id: 4 };
    store.dispatch(keepDraft({ key: 'freeQuestion//', content, writtenAt: Date.now() }));
    await showScreen(QVQuestionsInbox, {});
    expect(screen.queryByText(t('questionNotSentYet')) !== null).toBe(isUnsent);
  },
);
