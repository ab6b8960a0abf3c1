import { speak } from '#/testing/app';
import { comparedThing } from './comparedThing';

test.each([
  ['في هذا الأسبوع يعادل حجم الجنين حجم حبة تين تقريباً.', 'حبة تين'],
  ['في هذا الأسبوع، يعادل طول الجنين موزة.', 'موزة'],
  ['لم يتكون الجنين بعد.', undefined],
])('%s', (sentence, thing) => {
  speak('ar', 'pregnancy');
  expect(comparedThing(sentence)).toBe(thing);
});
