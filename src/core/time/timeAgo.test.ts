/*
 * Checks the wording of `timeAgo` in both languages against a clock fixed at noon UTC. The moment
 * at 12:10 lies ahead of it, so the present is taken instead and reads as a few seconds ago.
 */
import { languageCode } from '#/platform/language';
import { timeAgo } from './timeAgo';

jest.mock('#/platform/language', () => ({ languageCode: jest.fn() }));

test.each`
  moment                   | english                | arabic
  ${'2024-05-20 11:59:50'} | ${'a few seconds ago'} | ${'منذ لحظات'}
  ${'2024-05-20 11:59:00'} | ${'a minute ago'}      | ${'منذ دقيقة'}
  ${'2024-05-20 10:00:00'} | ${'2 hours ago'}       | ${'منذ ساعتين'}
  ${'2024-05-17 12:00:00'} | ${'3 days ago'}        | ${'منذ 3 أيام'}
  ${'2024-05-05 12:00:00'} | ${'15 days ago'}       | ${'منذ 15 يوماً'}
  ${'2024-05-20 12:10:00'} | ${'a few seconds ago'} | ${'منذ لحظات'}
  ${'no date'}             | ${''}                  | ${''}
`('$moment is "$english" or "$arabic"', ({ moment, english, arabic }) => {
  jest.useFakeTimers({ now: new Date('2024-05-20T12:00:00Z') });
  // `timeAgo` asks for the language at each call, so one test can switch it midway.
  jest.mocked(languageCode).mockReturnValue('en');
  expect(timeAgo(moment)).toBe(english);
  jest.mocked(languageCode).mockReturnValue('ar');
  expect(timeAgo(moment)).toBe(arabic);
});
