/*
 * Checks how many testimonials and stars appear when the configuration arrives after the first
 * render but before the delay is over.
 */
import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { pass, speak } from '#/testing/app';
import { show } from '#/testing/screen';
import { QVTestimonials } from './QVTestimonials';

// Ten entries are cut to 3, and a rating of 4.7 gives 4 stars, so 12 stars are expected there.
// With no entries the title is absent too.
test.each([
  [0, 0],
  [2, 2],
  [10, 3],
])(
  'of %i testimonials that have come within a second, %i show with their whole stars',
  async (count, shown) => {
    speak('ar');
    await show(<QVTestimonials />);
    const entry = { text_ar: 'رائع', text_en: 'Great', rating: 4.7 };
    Constants.TESTIMONIALS_LIST = Object.fromEntries([...Array(count).keys()].map((place) => [place, entry]));
    await pass(1000);

    expect(screen.queryAllByText('رائع')).toHaveLength(shown);
    expect(screen.queryAllByTestId('ic_star_yellow')).toHaveLength(shown * 4);
    expect(screen.queryAllByTestId('testimonials_title')).toHaveLength(Math.min(shown, 1));
  },
);
