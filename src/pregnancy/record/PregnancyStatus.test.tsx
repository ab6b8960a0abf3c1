import { render, screen } from '@testing-library/react-native';

import { speak } from '#/testing/app';
import { PregnancyStatus } from './PregnancyStatus';

test.each([
  [24, 3, '24 أسبوعاً و3 أيام', '24 weeks and 3 days'],
  [24, 0, '24 أسبوعاً', '24 weeks'],
  [0, 1, 'يوم واحد', '1 day'],
  [0, 0, '0 يوم', '0 days'],
])('after %i weeks and %i days it says only what there is', async (weeks, days, arabic, english) => {
  for (const [language, text] of [
    ['ar', arabic],
    ['en', english],
  ] as const) {
    speak(language);
    await render(
      <PregnancyStatus pregnancy={{ approximate_age_of_pregnancy: { weeks, days, months: 6 } }} />,
    );
    expect(screen.getByText(text)).toBeTruthy();
  }
});
