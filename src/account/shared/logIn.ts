import { loginNumber } from '#/account/phone/phoneNumber';
import { loginMember } from '#/core/endpoints';
import type { LoginAnswer } from '#/core/records/signIn';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { arabicNum, convertToArabicNum } from '#/core/utils/numbers';
import { steadyNow } from '#/platform/steadyClock';

type Credentials = { login_method: string; mobile?: string; email?: string; password: string };

const AGAIN_WITHIN = 60_000;
let refused: { mark: string; at: number } | undefined;
atLogout(() => {
  refused = undefined;
});

/**
 * Signs in by a password. Behind the dots ١٢٣ and 123 look alike, and a phone in the other language types the other. A
 * blank that the keyboard or a copy has left behind it isn't seen either. An account locks after some wrong ones, so each
 * press is one try: who enters the same again is let in without the blank, or else by the other digits.
 */
export async function logIn({ mobile, ...others }: Credentials): Promise<ApiResponse<LoginAnswer>> {
  const typed = { ...others, ...(mobile && { mobile: loginNumber(mobile) }) };
  const mark = JSON.stringify(typed);
  const isAgain = mark === refused?.mark && steadyNow() - refused.at < AGAIN_WITHIN;
  const answer = await loginMember(isAgain ? { ...typed, password: meantBy(typed.password) } : typed);
  refused = !isAgain && isRefusal(answer.code) ? { mark, at: steadyNow() } : undefined;
  return answer;
}

const meantBy = (password: string): string =>
  password.trim() !== password ? password.trim() : inOtherDigits(password);

const inOtherDigits = (password: string): string =>
  /^[^a-z]*[0-9][^a-z]*$/i.test(password) ? convertToArabicNum(password) : arabicNum(password);
