import { View } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { GUTTER } from '#/home/look';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { isRTL } from '#/platform/language';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';

const TESTIMONIALS_HEIGHT = 176;

/** The medical content is Arabic, and belongs to the main edition. */
export const hasContent = (): boolean => isRTL() && !isPregnancyApp();

export function FoodEstimationAd() {
  const name = Constants.FOOD_ESTIMATION_BANNERS;
  if (!name) return null;
  return (
    <QVQelvoraMPU
      zone_name={`FOOD_ESTIMATION_${name.toUpperCase()}`}
      loggedUser={null}
      style={{ margin: 0 }}
    />
  );
}

/** They come a second late, so their place is kept. */
export function Testimonials() {
  const areComing = Object.keys(Constants.TESTIMONIALS_LIST ?? {}).length > 0;
  return (
    <View style={areComing && { minHeight: TESTIMONIALS_HEIGHT }}>
      <QVTestimonials leftSpace={GUTTER} />
    </View>
  );
}
