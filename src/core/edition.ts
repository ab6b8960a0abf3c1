/*
 * Tells which edition is running by the package id, and picks between two values accordingly.
 */
import { Constants } from '#/core/constants';
import { device } from '#/platform/device';
import { packageIds } from '#/platform/packageIds';

/** The edition that the build itself is, whatever the settings force. */
export function isPregnancyBuild(): boolean {
  return device.packageId === packageIds.pregnancy;
}

/**
 * The setting can turn the pregnancy edition on, but can't turn it off in a pregnancy build.
 */
export function isPregnancyApp(): boolean {
  return isPregnancyBuild() || Constants.forcePregnancy;
}

export function pregnancyValue<Value>(pregnancy: Value, main: Value): Value {
  return isPregnancyApp() ? pregnancy : main;
}

export function deviceUniqueId(): string {
  return device.uniqueId();
}
