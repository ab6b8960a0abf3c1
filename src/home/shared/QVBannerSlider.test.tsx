/*
 * Checks which banners each language shows, that they wait for both delays, and that an empty
 * answer for another zone doesn't remove them.
 */
import { screen } from '@testing-library/react-native';

import { pass, speak } from '#/testing/app';
import { network } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVBannerSlider } from './QVBannerSlider';

/**
 * The second alone has an English picture, which is why English shows one and Arabic two.
 */
const banners = [
  { ads_banner_id: 1, imageUrl: 'https://cdn.example.com/1.png' },
  {
    ads_banner_id: 2,
    imageUrl: 'https://cdn.example.com/2.png',
    mobileImageEnUrl: 'https://cdn.example.com/en.png',
  },
];
const shown = () => screen.queryAllByTestId(/^adZone_/).length;

test.each([
  ['ar', 2],
  ['en', 1],
] as const)('in %s, %d banners show, and stay when another zone has none', async (language, count) => {
  speak(language);
  // The first request gets the banners, the one after the change of zone an empty list.
  network.answer('GET banners', banners, []);
  await show(<QVBannerSlider zone="first" />);
  await pass(2000);
  expect(shown()).toBe(0);
  await pass(2000);
  expect(shown()).toBe(count);

  screen.rerender(<QVBannerSlider zone="second" />);
  await pass(4000);
  expect(network.sent('GET banners').at(-1)).toMatchObject({ zone_name: 'second' });
  expect(shown()).toBe(count);
});
