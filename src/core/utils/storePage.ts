import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { pregnancyValue } from '#/core/settings/edition';
import { device } from '#/platform/device';

/** Where the running edition is installed from and updated. */
export function storePage(): string {
  const { appStorePage, appStoreId, playStorePage, packageId } = deployment;
  const main = device.os === 'ios' ? appStorePage + appStoreId : playStorePage + packageId;
  return pregnancyValue(Constants.PREGNANCY_STORE_LINK, main);
}
