import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';

type AwaitedCode = {
  screen: 'QVForgetPassword' | 'QVChangeMobile';
  params: { phone: string; typed?: string; phrInfo?: PhrPerson };
  /** By the phone's clock. */
  sentAt: number;
  /** Seconds for which the code holds. */
  life: number;
};

/** Comes after each code that was sent: Android may close the app while its user reads the message. */
export const noteCode = (code: Omit<AwaitedCode, 'sentAt'>): void =>
  storage.set('awaitedCode', JSON.stringify({ ...code, sentAt: Date.now() }));

/** The code has done its work, or its screen was left. */
export const forgetCode = (): void => storage.delete('awaitedCode');

/** The next start leads back to where the code is typed, while it holds. */
export function goBackToCode(): void {
  const code = readJson<AwaitedCode>(storage.getString('awaitedCode'));
  if (!code) return;
  const age = (Date.now() - code.sentAt) / 1000;
  if (age >= 0 && age < code.life)
    navigate(code.screen, { ...code.params, wait: Math.ceil(code.life - age) });
  else forgetCode();
}
