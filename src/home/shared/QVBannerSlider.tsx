/*
 * Loads the banners of one zone and shows them as a row of cards with an index below. useBanners
 * owns the request and keeps the last list that had something in it, while the component shows a
 * spinner, nothing or the slider. The first load passes through two delays, one before the request
 * and one after its answer. A press on a card goes to `follow`, which opens the banner's link.
 */
import { useState } from 'react';
import { ActivityIndicator, Image, useWindowDimensions, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { countryInfo } from '#/core/countries/countries';
import { getQelvoraMPUAds } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { followLink } from '#/core/links/followLink';
import type { AdBanner } from '#/core/records/service';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { accent, GUTTER, look } from '#/home/look';
import { isRTL } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { bannerPicture } from '#/ui/ads/bannerPicture';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAfter } from '#/ui/hooks/useAfter';
import { useReply } from '#/ui/hooks/useReply';
import { CarouselIndexView } from '#/ui/lists/CarouselIndexView';
import { SnapList } from '#/ui/lists/SnapList';
import { SectionTitle } from './SectionTitle';

/**
 * Together with the next delay this keeps the spinner up for at least four seconds, plus the time
 * the answer takes.
 */
const REQUEST_AFTER_MS = 2000;
const SHOWN_AFTER_MS = 2000;
const CARD_SHARE = 0.68;

/** The service's own banners of one ad zone, side by side. */
export function QVBannerSlider({ zone }: { zone: string }) {
  const { banners, isLoading } = useBanners(zone);
  const [position, setPosition] = useState(0);
  // On a window 400 wide a card is 272, which leaves part of the next one in sight. The list moves
  // by the card and the gap together.
  const cardWidth = Math.round(useWindowDimensions().width * CARD_SHARE);

  if (isLoading) {
    const color = pregnancyValue(themeValue('$primaryColor'), accent());
    return (
      <View style={[styles.frame, styles.waiting]}>
        <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={color} />
      </View>
    );
  }
  if (banners.length === 0) return null;

  // A new list may be shorter than the old one. With position 4 and two banners left, this gives
  // 1, the last of them.
  const index = Math.min(position, banners.length - 1);
  return (
    <View testID="banner_slider" style={styles.frame}>
      <SectionTitle style={look.inset}>{t('newAtQelvora')}</SectionTitle>
      <SnapList
        items={banners}
        index={index}
        onChange={setPosition}
        slideWidth={cardWidth + GUTTER}
        neighbourScale={1}
        inset={GUTTER}
        renderItem={(banner, place) => (
          <Pressable
            testID={`adZone_${place}`}
            accessibilityRole="link"
            accessibilityLabel={banner.caption || `${t('advertisement')} ${place + 1}`}
            onPress={() => follow(banner)}
            style={({ pressed }) => [styles.card, { width: cardWidth }, pressed && look.pressed]}
          >
            <Image
              source={{ uri: serviceUrl(bannerPicture(banner)) }}
              resizeMode="contain"
              style={{ flex: 1 }}
            />
          </Pressable>
        )}
      />
      <CarouselIndexView count={banners.length} index={index} color={accent()} />
    </View>
  );
}

/**
 * An unknown country gives an empty text, so the request is still made.
 */
const countryId = () => countryInfo(Constants.COUNTRY_CODE)?.country_id ?? '';

/** Only the first load shows as one. A later answer without banners leaves those that there are. */
function useBanners(zone_name: string) {
  // The function itself is passed, so the country is looked up on the first render only. Later
  // changes come through the event.
  const [country_id, setCountryId] = useState(countryId);
  useEvent('countryCodeChanged', () => setCountryId(countryId()));
  // Kept apart from the request's data, so that the old banners stay while a new zone or country
  // is loading.
  const [banners, setBanners] = useState<AdBanner[]>([]);
  const { data, failure } = useReply(
    async () => {
      // Part of the request itself, so a change of zone or country waits as well.
      await new Promise((resolve) => setTimeout(resolve, REQUEST_AFTER_MS));
      return getQelvoraMPUAds({ zone_name, country_id });
    },
    `${zone_name} ${country_id}`,
    { isPublic: true, onData: (all) => all.length > 0 && setBanners(all) },
  );
  // A failure counts as an answer too. Without it the spinner would never end.
  const isAnswered = Boolean(data ?? failure);
  const [isLoading, setIsLoading] = useState(true);
  // Nothing sets isLoading back to true, so later requests run without a spinner.
  useAfter(SHOWN_AFTER_MS, () => setIsLoading(false), isAnswered);
  // Filtered on each render and not when stored. Outside right-to-left languages a banner without
  // an English picture is left out, and if none remains the section disappears.
  return { banners: banners.filter((one) => isRTL() || one.mobileImageEnUrl), isLoading };
}

/**
 * A banner without a link can be pressed, but then nothing is recorded or opened.
 */
function follow({ ads_banner_id, link }: AdBanner): void {
  if (!link) return;
  trackEvent('Home Banner Clicked', { ads_banner_id });
  followLink(link);
}

const styles = createStyles({
  // As high while it loads as afterwards, so that nothing below it moves.
  frame: { minHeight: 193, justifyContent: 'space-between', gap: 10 },
  waiting: { justifyContent: 'center' },
  card: { height: 132, overflow: 'hidden', borderRadius: 16 },
});
