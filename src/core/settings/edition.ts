import { device } from '#/platform/device';
import { packageIds } from '#/platform/packageIds';

/** Set through `Constants.forcePregnancy`. It stands here since the settings themselves ask for the edition. */
export const forcedEdition = { pregnancy: false };

/** The edition that the build itself is, whatever the settings force. */
export function isPregnancyBuild(): boolean {
  return device.packageId === packageIds.pregnancy;
}

export function isPregnancyApp(): boolean {
  return isPregnancyBuild() || forcedEdition.pregnancy;
}

export function pregnancyValue<const Value>(pregnancy: Value, main: Value): Value {
  return isPregnancyApp() ? pregnancy : main;
}

export function deviceUniqueId(): string {
  return device.uniqueId();
}
