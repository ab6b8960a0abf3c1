import { useEffect, useState } from 'react';
import mobileAds, { BannerAdSize, GAMBannerAd } from 'react-native-google-mobile-ads';

export type AdBannerProps = {
  /** The path of the ad unit at the network. */
  unit: string;
  /** The page that the ad stands in. */
  contentUrl?: string;
  onFail: () => void;
};

const sizes = [BannerAdSize.MEDIUM_RECTANGLE];
/** The vendor's code throws at any other address. */
const PAGE_ADDRESS = /^https?:\/\/[^ "]+$/;
let started: Promise<unknown> | undefined;

/** The ad network's banner, 300 points wide and 250 high. */
export function AdBanner({ unit, contentUrl, onFail }: AdBannerProps) {
  const [ready, setReady] = useState(false);

  useEffect(() => {
    started ??= mobileAds().initialize();
    started.finally(() => setReady(true)).catch(() => {});
  }, []);

  if (!ready) return null;
  return (
    <GAMBannerAd
      unitId={unit}
      sizes={sizes}
      requestOptions={contentUrl && PAGE_ADDRESS.test(contentUrl) ? { contentUrl } : undefined}
      onAdFailedToLoad={onFail}
    />
  );
}
