import { useState } from 'react';
import { Image, type StyleProp, View, type ViewStyle } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { countryInfo } from '#/core/countries/countries';
import { getQelvoraMPUAds } from '#/core/endpoints';
import { followLink } from '#/core/links/followLink';
import type { Member } from '#/core/records/member';
import type { AdBanner } from '#/core/records/service';
import { Constants, deployment } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { AdBanner as NetworkBanner } from '#/platform/views/ads';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { Text } from '#/ui/text/Text';
import { bannerPicture } from './bannerPicture';

type Props = {
  zone_name?: string;
  /** More fields for the request. `contentMappingUrl` also tells the ad network which page it is. */
  params?: { contentMappingUrl?: string } & Record<string, unknown>;
  /** In place of the signed-in member; null sees what a guest sees. */
  loggedUser?: Member | null;
  style?: StyleProp<ViewStyle>;
  /** Only banners of the service's own. */
  disableGoogleAds?: boolean;
  showCaption?: boolean;
  /** Called with true once a banner of the service's own shows. */
  callback?: (isShown: boolean) => void;
  /** Called when there is nothing to show. Not for a plan without ads. */
  onFailureFN?: () => void;
};

type Choice = AdBanner | 'network' | 'nothing';

/** The ad network takes no longer address. */
const LONGEST_CONTENT_URL = 499;

/** An ad: the service's own banner for this place, or else one of the ad network. */
export function QVQelvoraMPU(props: Props) {
  const { zone_name = '', params = {}, disableGoogleAds = false, style, callback, onFailureFN } = props;
  const storedUser = useAppSelector((state) => state.loggedUser);
  const { loggedUser = storedUser } = props;
  const [shown, setShown] = useState<Choice>('nothing');

  const choose = (banners: AdBanner[]) => {
    const [banner] = bannersFor(loggedUser, banners);
    if (banner) {
      setShown(banner);
      callback?.(true);
      trackEvent('Banner Viewed', { 'Banner Id': banner.ads_banner_id });
    } else if (disableGoogleAds) {
      onFailureFN?.();
    } else if (!hasPlanWithoutAds(loggedUser)) {
      setShown('network');
    }
  };
  const countryId = () => countryInfo(Constants.COUNTRY_CODE)?.country_id ?? '';
  useReply(() => getQelvoraMPUAds({ ...params, zone_name, country_id: countryId() }), '', {
    isPublic: true,
    isAskedByHand: true,
    onData: choose,
    onFailure: () => choose([]),
  });

  if (shown === 'nothing') return null;
  if (shown === 'network') {
    const { contentMappingUrl = '' } = params;
    // One that fails keeps later articles free of ads.
    const fail = () => {
      Constants.showMPU = false;
      setShown('nothing');
      onFailureFN?.();
    };
    return (
      <View style={[styles.box, styles.network, style]}>
        <NetworkBanner
          unit={pregnancyValue(deployment.pregnancyAdUnit, deployment.adUnit)}
          contentUrl={contentMappingUrl.length <= LONGEST_CONTENT_URL ? contentMappingUrl : undefined}
          onFail={fail}
        />
      </View>
    );
  }

  const caption = props.showCaption && shown.caption;
  return (
    <>
      <Pressable
        accessibilityRole="link"
        accessibilityLabel={shown.caption || t('advertisement')}
        onPress={() => follow(shown)}
        style={({ pressed }) => [styles.box, style, pressed && styles.pressed]}
      >
        <Image
          source={{ uri: serviceUrl(bannerPicture(shown)) }}
          resizeMode="contain"
          style={styles.picture}
        />
      </Pressable>
      {caption ? <Text style={styles.caption}>{caption}</Text> : null}
    </>
  );
}

/** Members who pay see only what is meant for them too. */
function bannersFor(member: Member | null, banners: AdBanner[]): AdBanner[] {
  return member?.canAccessService ? banners.filter((banner) => banner.hide_for_subscribers === 0) : banners;
}

function hasPlanWithoutAds(member: Member | null): boolean {
  return Boolean(member?.canAccessService && member.subscription?.subscriptionPlan?.no_ads);
}

function follow({ ads_banner_id, link }: AdBanner): void {
  trackEvent('Banner Clicked', { 'Banner Id': ads_banner_id });
  if (link) followLink(link);
}

const styles = createStyles({
  box: { width: 300, height: 250, maxWidth: '100%', margin: 16, alignSelf: 'center', overflow: 'hidden' },
  network: { alignItems: 'center' },
  picture: { width: '100%', height: '100%' },
  pressed: { opacity: 0.8 },
  caption: {
    marginHorizontal: 20,
    marginVertical: 10,
    color: '$gray2',
    fontFamily: '$fontRegularNew',
    fontSize: '$16n',
  },
});
