import { changePhoneOfPerson } from '#/account/shared/changePhone';
import type { SignInAttempt } from '#/account/signIn/signInAttempt';
import { trackEvent } from '#/core/analytics';
import { getMemberInfo, mergeAccount, verifyPincodeNew } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { requireMember } from '#/core/service/incompleteAnswer';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { isSamePhone } from './phones';
import { refusalDetails, refusalText } from './refusal';

const POST_VERIFY_DELAY = 500;

/** Has a phone proven by its code. The answer is why that failed, or nothing. */
export async function verifyPinCode(
  phone: string,
  pinCode: string,
  source: string,
  attempt: SignInAttempt,
): Promise<string | undefined> {
  const member = currentMember();
  // Another number becomes that of the member's own person, for which the server checks the code itself.
  if (member && !isSamePhone(phone, member.phone))
    return changePhoneOfPerson(member.myPhr ?? {}, phone, pinCode);

  const response = await verifyPincodeNew({ phone, pinCode });
  if (response.code !== 200 || !response.data?.validPinCode) {
    trackEvent('PIN Verification Finished', { Status: 'Failed', ...refusalDetails(response), source });
    return refusalText(response);
  }
  trackEvent('PIN Verification Finished', { Status: 'Success', source });
  if (!attempt.isLeft()) await attempt.keep(response.data.jwt);
  return undefined;
}

/**
 * Reads the member whose phone has been proven. Who has come by a vendor's account is known by it from now on. Should
 * the service refuse that, they can sign in all the same.
 */
export async function updateMember(
  attempt: SignInAttempt,
  vendorToken?: string,
): Promise<Member | undefined> {
  if (attempt.isLeft()) return undefined;
  if (vendorToken) await mergeAccount({ access_token: vendorToken });
  const member = provenMember(attempt, await getMemberInfo({}));
  setTimeout(() => {
    const step = Constants.postVerifyAction;
    Constants.postVerifyAction = null;
    step?.();
  }, POST_VERIFY_DELAY);
  return member;
}

/** Puts the account of that token into the one whose phone has been proven. */
export const mergeAccounts = async (
  attempt: SignInAttempt,
  accessToken?: string,
): Promise<Member | undefined> =>
  attempt.isLeft() ? undefined : provenMember(attempt, await mergeAccount({ access_token: accessToken }));

function provenMember(attempt: SignInAttempt, answer: ApiResponse<Member>): Member | undefined {
  if (attempt.isLeft()) {
    attempt.drop();
    return undefined;
  }
  const response = requireMember(answer);
  const { code, data } = response;
  if (code === 200 && data) return { ...data, userId: data.userId ?? data.member_id };
  showAllResponseMessage(response);
  return undefined;
}
