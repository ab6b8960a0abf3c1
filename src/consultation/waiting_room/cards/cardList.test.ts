import { keyValue } from '#/platform/storage/keyValue';
import { speak } from '#/testing/app';
import { type CardType, markAnswered, pushQuestions } from './cardList';

const HOUR = 3_600_000;
const waiting = { consultationId: 9, memberId: 7, lacksGender: true };

test.each([
  ['ar', 'main', 'gender tag interest insurance video advice similarArticle'],
  ['ar', 'pregnancy', 'gender tag insurance video advice similarArticle'],
  ['en', 'main', 'gender insurance'],
] as const)('the cards in %s, %s edition', async (language, edition, order) => {
  speak(language, edition);
  expect((await pushQuestions(waiting)).join(' ')).toBe(order);
});

test("an answered card stays away from its consultation, and a member's card from the next one too", async () => {
  speak('ar');
  const answered: CardType[] = ['gender', 'tag', 'video', 'advice', 'interest', 'insurance'];
  for (const type of answered) await markAnswered(type, waiting);
  expect(await pushQuestions(waiting)).toEqual(['similarArticle']);
  expect((await pushQuestions({ ...waiting, consultationId: 10 })).join(' ')).toBe(
    'gender tag video advice similarArticle',
  );
});

test.each([
  { type: 'interest', key: 'Interest_Question_7', hours: 13 * 24 + 11, isBack: false },
  { type: 'interest', key: 'Interest_Question_7', hours: 13 * 24 + 12, isBack: true },
  { type: 'insurance', key: 'Insurance_Question_7', hours: 119 * 24 + 11, isBack: false },
  { type: 'insurance', key: 'Insurance_Question_7', hours: 119 * 24 + 12, isBack: true },
] as const)('$type after $hours hours is back: $isBack', async ({ type, key, hours, isBack }) => {
  speak('ar');
  await keyValue.set(key, String(Date.now() - hours * HOUR));
  expect((await pushQuestions(waiting)).includes(type)).toBe(isBack);
});
