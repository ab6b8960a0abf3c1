import { setPregnancy, updateMemberInfo } from '#/core/endpoints';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { saveJWT, type TokenPair } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy, removePregnancy } from '#/core/store/actions';
import { changePerson } from '#/phr/shared/changePerson';

/** A member who has an account, and still has to say who they are. */
export type NewAccount = {
  /** Missing when a sign-in led here: it has stored the tokens itself. */
  jwt?: TokenPair;
  userId: number | string;
  msisdn: string;
  /** The member's own person in the health record. */
  phrId?: number;
  first_name?: string;
  last_name?: string;
  email?: string;
};

type NewProfile = {
  gender: string;
  birthDate: string;
  /** Asked in the pregnancy edition alone. */
  isPregnant?: 'yes' | 'no';
  lastPeriod?: string;
};

/**
 * Saves what a new member has told, one request after the other. The first that is refused ends it and is the
 * answer; each can be sent again.
 */
export async function saveNewProfile(
  account: NewAccount,
  profile: NewProfile,
): Promise<ApiResponse | undefined> {
  await saveJWT(account.jwt);
  const { first_name, last_name, email, phrId } = account;
  const told = {
    date_of_birth: profile.birthDate,
    gender: profile.gender,
    ...(first_name && { first_name }),
    ...(last_name && { last_name }),
  };
  let member = await updateMemberInfo({ ...told, ...(email && { email }) }, account.userId);
  // The address may be another account's. It can't be changed here, and nobody needs one to go on.
  if (email && isRefusal(member.code)) member = await updateMemberInfo(told, account.userId);
  if (isRefused(member)) return member;
  if (!isPregnancyApp()) return undefined;

  const person = await changePerson(phrId, {
    marital_status: 'married',
    having_pregnancy: profile.isPregnant,
  });
  if (isRefused(person)) return person;
  if (profile.isPregnant !== 'yes') {
    // An estimate of this phone, which her record would take over.
    Constants.store?.dispatch(removePregnancy());
    return undefined;
  }

  const pregnancy = await setPregnancy({
    date_of_last_period_first_day: profile.lastPeriod,
    phr_id: phrId,
  });
  if (isRefused(pregnancy)) return pregnancy;
  const record = pregnancy.data?.phrPregnancy;
  if (record) Constants.store?.dispatch(addPregnancy(record));
  return undefined;
}

function isRefused({ code = 0 }: ApiResponse): boolean {
  return code < 200 || code > 299;
}
