import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { pregnancyValue } from '#/core/settings/edition';
import { device } from '#/platform/device';
import { links } from '#/platform/links/links';

/** Where the running edition is installed from and updated. */
export function storePage(): string {
  const { appStorePage, appStoreId, playStorePage, packageId } = deployment;
  const main = device.os === 'ios' ? appStorePage + appStoreId : playStorePage + packageId;
  return pregnancyValue(Constants.PREGNANCY_STORE_LINK, main);
}

/** Opens the running edition's page in the store's app, or on the web where the phone can't say that it has that app. */
export async function openStorePage(): Promise<void> {
  const link =
    device.os === 'ios'
      ? deployment.appStoreLink + pregnancyValue(deployment.pregnancyAppStoreId, deployment.appStoreId)
      : deployment.playStoreLink + pregnancyValue(deployment.pregnancyPackageId, deployment.packageId);
  await links.open((await links.canOpen(link)) ? link : storePage());
}
