import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { DeliveryWay } from '#/core/records/signIn';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';

/** Where a code is typed. No token is kept: whoever has the code needs none. */
type CodeScreen =
  | { screen: 'QVForgetPassword'; params: { email: string } }
  | {
      screen: 'QVForgetPassword' | 'QVChangeMobile';
      params: { phone: string; typed?: string; phrInfo?: PhrPerson };
    }
  | { screen: 'QVMobileVerify'; params: { mobile: string; way: DeliveryWay } }
  | {
      screen: 'QVVerifyTPayPinCodeVC';
      params: { plan: PlanPaymentOption; operator?: PlanPaymentOption['operator']; coupon?: string | null };
    };

type AwaitedCode = CodeScreen & {
  /** By the phone's clock. */
  sentAt: number;
  /** Seconds for which the code holds. */
  life: number;
};

/** Comes after each code that was sent, also by mail: Android may close the app while its user reads it. */
export const noteCode = (code: CodeScreen & Pick<AwaitedCode, 'life'>): void =>
  storage.set('awaitedCode', JSON.stringify({ ...code, sentAt: Date.now() }));

/** The code has done its work, or its screen was left. */
export const forgetCode = (): void => storage.delete('awaitedCode');

/** Nothing once the code has run out. Whoever has one in hand types it before anything else goes on. */
export function awaitedCode(): { screen: CodeScreen['screen']; params: object } | undefined {
  const code = readJson<AwaitedCode>(storage.getString('awaitedCode'));
  if (!code) return undefined;
  const { screen, params, sentAt, life } = code;
  const age = (Date.now() - sentAt) / 1000;
  return age >= 0 && age < life ? { screen, params: { ...params, wait: Math.ceil(life - age) } } : undefined;
}

/** The next start leads back to where the code is typed. */
export function goBackToCode(): void {
  const code = awaitedCode();
  if (code) (navigate as (screen: string, params: object) => void)(code.screen, code.params);
  else forgetCode();
}
