/*
 * Shares between the home's bodies the condition for medical content and an advertisement whose
 * zone comes from the settings.
 */
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';

/** The medical content is Arabic, and belongs to the main edition. */
export const hasContent = (): boolean => isRTL() && !isPregnancyApp();

export function FoodEstimationAd() {
  // An empty or missing name leaves the advertisement out; `summer` would give the zone
  // `FOOD_ESTIMATION_SUMMER`.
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
