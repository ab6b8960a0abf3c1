import type { AdBanner } from '#/core/records/service';
import { isRTL } from '#/platform/language';

export function bannerPicture({ imageUrl = '', mobileImageUrl, mobileImageEnUrl }: AdBanner): string {
  return (!isRTL() && mobileImageEnUrl) || mobileImageUrl || imageUrl;
}
