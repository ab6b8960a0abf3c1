import {
  AuthenticationType,
  authenticateAsync,
  getEnrolledLevelAsync,
  SecurityLevel,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';

export type Sensor = 'face' | 'fingerprint' | 'other';

/** "dismissed": the user or the phone closed the prompt. */
export type CheckResult = 'passed' | 'dismissed' | 'failed';

const DISMISSED = ['user_cancel', 'system_cancel', 'app_cancel'];

/** The phone's own check of its owner. A phone whose sensor fails takes its code instead. */
export const biometrics = {
  /** Nothing when the phone can't check its owner. */
  async sensor(): Promise<Sensor | null> {
    try {
      if ((await getEnrolledLevelAsync()) === SecurityLevel.NONE) return null;
      const types = await supportedAuthenticationTypesAsync();
      if (types.includes(AuthenticationType.FACIAL_RECOGNITION)) return 'face';
      return types.includes(AuthenticationType.FINGERPRINT) ? 'fingerprint' : 'other';
    } catch {
      return null;
    }
  },

  async check(promptMessage: string): Promise<CheckResult> {
    try {
      const result = await authenticateAsync({ promptMessage });
      if (result.success) return 'passed';
      return DISMISSED.includes(result.error) ? 'dismissed' : 'failed';
    } catch {
      return 'failed';
    }
  },
};
