import { device } from '#/platform/device';
import { biometrics } from '#/platform/signIn/biometrics';

/** Whether signing in by a biometric check is offered on this phone. On iPhones that is Face ID. */
export async function checkAuthSettings(): Promise<boolean> {
  const sensor = await biometrics.sensor();
  return sensor !== null && !(device.os === 'ios' && sensor === 'fingerprint');
}
