import { trackEvent } from '#/core/analytics';
import { validateToken, verifyPincodeNew } from '#/core/endpoints';
import type { PinCodeAnswer } from '#/core/records/signIn';
import type { TokenPair } from '#/core/session/tokens';
import { refusalDetails, refusalText } from '../codes/refusal';

/** What shows whose account it is: a code from the phone, or the token of the reset mail. */
export type Proof = { phone: string; pinCode: string } | { token: string };

/** An account that has been proven. */
export type Proven = { jwt: TokenPair; member?: PinCodeAnswer['member'] };

/**
 * The service takes a number without its country, so it may have found the account of somebody abroad. Nobody's
 * password but the caller's own may change.
 */
export function isOfAnother(result: Proven | { refusal: string }, typed: string): boolean {
  const found = 'member' in result && result.member?.mobile?.replace(/\D/g, '').replace(/^0+/, '');
  return Boolean(found) && !typed.replace(/\D/g, '').endsWith(String(found));
}

/** Shared by every event of the reset. */
export const source = 'reset password';

/** The account, "unknown" when nobody has that number, or why the proof was refused. */
export async function checkProof(proof: Proof): Promise<Proven | 'unknown' | { refusal: string }> {
  const response = await ('token' in proof ? validateToken(proof) : verifyPincodeNew(proof));
  const { code, data } = response;

  if (code !== 200 || data?.validPinCode === false) {
    // The code may have been right, and something behind it gone wrong.
    const event = data?.validPinCode ? 'Email Verification Finished' : 'PIN Verification Finished';
    trackEvent(event, { Status: 'Failed', ...refusalDetails(response), source });
    return { refusal: refusalText(response) };
  }
  trackEvent('PIN Verification Finished', { Status: 'Success', source });
  return data?.jwt?.accessToken ? { jwt: data.jwt, member: data.member } : 'unknown';
}
