/*
 * Runs the whole inbox against a faked network and checks what a member sees and where the buttons
 * lead. Each test signs a member in first, and those that expect a record set the reply before the
 * screen is shown, because the inbox sends its request as soon as it knows the person. They then
 * press by visible text and read the topmost open screen.
 */
import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { openScreens, signIn, speak } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVQuestionsInbox } from './QVQuestionsInbox';

// One question for each state: 1 has neither answers nor a status and so waits, 2 has an answer,
// and 3 is rejected.
test("the member's own questions come after a lost connection, each in its state", async () => {
  speak('en');
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }], myPhr: { phr_id: 3 } });
  const activeQuestions = [
    { question_id: 1, date_added: '2024-03-05 22:07:33' },
    { question_id: 2, answers: [{ answer_id: 5 }] },
    { question_id: 3, status: 'rejected', title_h1: 'Knee', body_normalized: 'It hurts' },
  ];
  // The replies are used in order: the first request fails, and the one after the retry brings the
  // record.
  network.answer('GET phrs/4', offline, { phr_id: 4, activeQuestions });
  await showScreen(QVQuestionsInbox, { phrId: 4 });
  // A failed request must not pass for an empty list.
  expect(screen.queryByText('No questions asked yet')).toBeNull();
  await press(t('connectionFailedRetry'));
  // The time 22:07 on 5 March is shown as 01:07 on 6 March, so the date is checked along with the
  // hour: a row that converted only the clock would still say 05-03-2024.
  for (const text of ['06-03-2024', '01:07', 'Sorry! Your question was rejected'])
    expect(screen.getByText(text)).toBeTruthy();
  await press('Edit Question');
  // The form gets person 4, whose list is open, although the member's own person is 3.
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

// Without params the inbox opens on the mother's own questions, and the tab brings her son's. With
// filterPhr there is one text, so no tab is pressed and none may be found.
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

// The two cases lie on either side of the five days after which the row changes its hint.
test.each([
  [4, 'Your question will be answered in 1 to 5 days'],
  [36, 'The answer is taking longer than usual. You can talk to a doctor now'],
])('after %i days a question that waits promises only what can be', async (days, hint) => {
  const person = { phr_id: 3 };
  await signIn({ phrs: [person], myPhr: person });
  // Counted back from the present, so the question stays 4 or 36 days old whenever the test runs.
  const date_added = momentOf(Date.now() - days * 24 * 60 * 60_000);
  network.answer('GET phrs/3', { ...person, activeQuestions: [{ question_id: 1, date_added }] });
  await showScreen(QVQuestionsInbox, {});
  expect(screen.getByText(hint)).toBeVisible();
});

// The comment with the highest id decides. A single one of type 2 still awaits a reply, while a
// later one of type 1 is that reply and hides the button.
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
  ["a daughter's page begins with her", { phr_id: 4, phr_relation_type_id: 6 }, { phr_id: 4 }],
  ["the member's own page begins with nobody", { phr_id: 3, phr_relation_type_id: 5 }, {}],
])('the first question from %s', async (_, person, params) => {
  // This edition opens the form at once, without the timer of the other branch, so the topmost
  // screen can be read right after the press.
  speak('ar', 'pregnancy');
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }], myPhr: { phr_id: 3 } });
  network.answer(`GET phrs/${person.phr_id}`, { ...person, activeQuestions: [] });
  await showScreen(QVQuestionsInbox, { phrId: String(person.phr_id) });
  await press(t('myQuestionsEmptyBtn'));
  // For the member's own page phr_id is passed as undefined, which toEqual treats like a missing
  // key, so the empty params match.
  expect(openScreens().at(-1)).toEqual({ name: 'QVAskFreeQuestion', params });
});

// With no person there is no id to ask for, so no reply is set up here and the screen must do
// without a request.
test('a member without a health record is led to the family, and no lost connection is blamed', async () => {
  await signIn({ phrs: [] });
  await showScreen(QVQuestionsInbox, {});
  await press('Family members');
  expect(openScreens().at(-1)?.name).toBe('QVPHRFamilyList');
});
