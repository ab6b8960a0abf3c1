import { changePhoneOfPerson } from '#/account/shared/changePhone';
import type { SignInAttempt } from '#/account/signIn/signInAttempt';
import { trackEvent } from '#/core/analytics';
import { getMemberInfo, mergeAccount, verifyPincodeNew } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { requireMember } from '#/core/service/incompleteAnswer';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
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
  const isRight = response.code === 200 && response.data?.validPinCode;
  // The answer to the same code may have been lost, and it is refused afterwards.
  if (!isRight && !(member && (await isProven(phone)))) {
    trackEvent('PIN Verification Finished', { Status: 'Failed', ...refusalDetails(response), source });
    return refusalText(response);
  }
  trackEvent('PIN Verification Finished', { Status: 'Success', source });
  if (!attempt.isLeft()) await attempt.keep(response.data?.jwt);
  return undefined;
}

async function isProven(phone: string): Promise<boolean> {
  const { data } = await getMemberInfo({});
  return Boolean(data?.phone_verified) && isSamePhone(data?.phone, phone);
}

/** Has the member go on with what waited for their proven phone, also when the record can't be read just now. */
export async function goOnProven(): Promise<void> {
  Constants.store?.dispatch(updateUserField({ phone_verified: 1 }));
  await readMember();
  setTimeout(() => {
    const step = Constants.postVerifyAction;
    Constants.postVerifyAction = null;
    step?.();
  }, POST_VERIFY_DELAY);
}

/** Reads the member whose phone a guest has proven. `isMerging` puts the account of that token into theirs. */
export async function provenMember(
  attempt: SignInAttempt,
  isMerging: boolean,
  accessToken?: string,
): Promise<Member | undefined> {
  if (attempt.isLeft()) return undefined;
  const response = requireMember(
    isMerging ? await mergeAccount({ access_token: accessToken }) : await getMemberInfo({}),
  );
  if (attempt.isLeft()) {
    attempt.drop();
    return undefined;
  }
  const { code, data } = response;
  if (code === 200 && data) return { ...data, userId: data.userId ?? data.member_id };
  showAllResponseMessage(response);
  return undefined;
}
