import { device } from '#/platform/device';

/** The first value on iOS, whatever the model, and the second elsewhere. */
export function ifIphoneX<Ios, Other>(ios: Ios, other: Other): Ios | Other {
  return device.os === 'ios' ? ios : other;
}
