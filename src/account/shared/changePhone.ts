import { refusalText } from '#/account/codes/refusal';
import { updateMemberInfo, updatePhrPhone, verifyPincodeNew } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { readMember } from '#/core/session/readMember';

/** Gives a person of the health record a number whose code was typed back. The answer is why that failed. */
export async function changePhoneOfPerson(
  { phr_id }: PhrPerson,
  phone: string,
  pincode: string,
): Promise<string | undefined> {
  return refusalOf(await updatePhrPhone({ phone, pincode }, phr_id));
}

/** The same for the member's own number. */
export async function changePhoneOfMember(
  { userId, member_id }: Member,
  phone: string,
  pinCode: string,
): Promise<string | undefined> {
  const verified = await verifyPincodeNew({ phone, pinCode });
  if (verified.code !== 200 || !verified.data?.validPinCode) return refusalText(verified);
  const refusal = refusalOf(await updateMemberInfo({ phone }, userId ?? member_id));
  // What is saved stays so, whether or not the member can be read just now.
  if (!refusal) await readMember();
  return refusal;
}

const refusalOf = (response: ApiResponse): string | undefined =>
  response.code === 200 ? undefined : refusalText(response);
