/*
 * Shows a banner that opens the mental-health chat, as a card in the feed or as an image
 * elsewhere, and nothing in countries outside the list. The country is kept in state, and `source`
 * decides both the look and the tracked event.
 */
import { useEffect, useState } from 'react';

import { FeedCard } from '#/community/banner/FeedCard';
import { ImageBanner } from '#/community/banner/ImageBanner';
import { trackEvent } from '#/core/analytics';
import { countryCode } from '#/core/countries/countries';
import { useEvent } from '#/core/events';
import { askMentalHealthDoctor } from '#/core/links/contact';
import { Constants } from '#/core/settings/constants';

const COUNTRIES_WITH_LINE = ['SA', 'KW', 'BH', 'QA', 'AE', 'OM'];

/** Leads to the mental-health line, in the countries that have one. */
export function QVMentalHealthBanner({ source }: { source: string }) {
  const [country, setCountry] = useState(Constants.COUNTRY_CODE);
  // `void` keeps the promise from being returned, since React takes what an effect returns for its
  // cleanup function.
  useEffect(() => void countryCode().then(setCountry), []);
  // The feed can be there before the service has named the country.
  useEvent('countryCodeChanged', () => countryCode().then(setCountry));
  // An unknown country hides the banner too, until one is named.
  if (!country || !COUNTRIES_WITH_LINE.includes(country)) return null;

  const isInFeed = source === 'pisHome';
  const openChat = () => {
    if (isInFeed) trackEvent('Community Banner Clicked', { source: 'mental health' });
    else trackEvent('Mental Health Banner Clicked', { source });
    askMentalHealthDoctor();
  };
  return isInFeed ? <FeedCard onPress={openChat} /> : <ImageBanner onPress={openChat} />;
}
