import { today } from '#/core/time/days';
import { signIn, startWith } from '#/testing/app';
import { isPregnant, pregnancyOf } from './isPregnant';

const begun = (days: number) => ({
  date_of_last_period_first_day: today().subtract(days, 'day').format('YYYY-MM-DD'),
});
const over = { ...begun(400), status: 'inactive' } as const;

test.each([
  ['the member, on whose phone somebody has counted', { phr_id: 1 }, undefined, undefined],
  ['her sister, of whom nobody has said it', { phr_id: 2 }, undefined, undefined],
  ['her sister, whose own pregnancy runs', { phr_id: 2, phrPregnancy: begun(140) }, true, 20],
  [
    'her sister, whose pregnancy is over',
    { phr_id: 2, having_pregnancy: 'yes', phrPregnancy: over },
    undefined,
    undefined,
  ],
  [
    'her husband, whose record names hers',
    { phr_id: 3, gender: 'male', phrPregnancy: begun(140) },
    undefined,
    undefined,
  ],
])('%s', async (_, person, expected, week) => {
  await signIn({ myPhr: { phr_id: 1 }, phrs: [{ phr_id: 1 }, { phr_id: 2 }] });
  startWith({ pregnancy: { pregnancyType: 'fake', ...begun(70) } });
  const one = { gender: 'female', ...person };
  expect([isPregnant(one), pregnancyOf(one)?.current_week]).toEqual([expected, week]);
});
