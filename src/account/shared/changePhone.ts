import { refusalText } from '#/account/codes/refusal';
import { updateMemberInfo, updatePhrPhone, verifyPincodeNew } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { readMember } from '#/core/session/readMember';
import { readPerson } from '#/phr/shared/changePerson';
import { renewDeliveryPhone } from '#/store/shared/deliveryPhone';
import { isSamePhone } from './phones';

/** Gives a person of the health record a number whose code was typed back. The answer is why that failed. */
export async function changePhoneOfPerson(
  { phr_id }: PhrPerson,
  phone: string,
  pincode: string,
): Promise<string | undefined> {
  const saved = await updatePhrPhone({ phone, pincode }, phr_id);
  const isSaved = saved.code === 200 || (await isThere(saved, phone, () => readPerson(phr_id)));
  return isSaved ? undefined : refusalText(saved, phone);
}

/** The same for the member's own number. Where their record has one too, a doctor calls that: one code changes both. */
export async function changePhoneOfMember(
  { userId, member_id, myPhr, phone: former }: Member,
  phone: string,
  pinCode: string,
): Promise<string | undefined> {
  const isOnRecord = myPhr?.phone && !isSamePhone(myPhr.phone, phone);
  const refusal = await (isOnRecord ? changePhoneOfPerson(myPhr, phone, pinCode) : prove(phone, pinCode));
  if (refusal !== undefined) return refusal;
  const saved = await updateMemberInfo({ phone }, userId ?? member_id);
  if (saved.code === 200) await readMember();
  else if (!(await isThere(saved, phone, readMember))) return refusalText(saved);
  if (former) void renewDeliveryPhone(former, phone);
  return undefined;
}

async function prove(phone: string, pinCode: string): Promise<string | undefined> {
  const verified = await verifyPincodeNew({ phone, pinCode });
  const isRight = verified.code === 200 && verified.data?.validPinCode;
  return isRight ? undefined : refusalText(verified, phone);
}

/** An answer may be lost, and nobody can type the same code again: the record tells whether the number is there. */
const isThere = async (
  saved: ApiResponse,
  phone: string,
  read: () => Promise<ApiResponse<Member | PhrPerson>>,
): Promise<boolean> => !isRefusal(saved.code) && isSamePhone((await read()).data?.phone, phone);
