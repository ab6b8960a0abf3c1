import { setPregnancy, updateMemberInfo } from '#/core/endpoints';
import { isRefusal, isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { saveJWT, type TokenPair } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { addPregnancy } from '#/core/store/actions';
import { changePerson } from '#/phr/shared/changePerson';
import { asMarried } from '#/pregnancy/shared/asMarried';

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

export type PregnancyAnswer = 'yes' | 'maybe' | 'no';

type NewProfile = {
  gender: string;
  birthDate: string;
  /** Only the pregnancy edition asks, and only a woman. */
  isPregnant?: PregnancyAnswer;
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
  if (!isTaken(member)) return member;
  // Who doesn't know yet has said neither, and no doctor may read a "no".
  if (!profile.isPregnant || profile.isPregnant === 'maybe') return undefined;

  const { isPregnant: having_pregnancy, lastPeriod: date_of_last_period_first_day } = profile;
  if (having_pregnancy === 'no' || !date_of_last_period_first_day) {
    const person = await changePerson(phrId, { having_pregnancy });
    return isTaken(person) ? undefined : person;
  }
  const pregnancy = await asMarried({ phr_id: phrId }, { having_pregnancy }, () =>
    setPregnancy({ date_of_last_period_first_day, phr_id: phrId }),
  );
  if (!isTaken(pregnancy)) return pregnancy;
  const record = pregnancy.data?.phrPregnancy;
  if (record) Constants.store?.dispatch(addPregnancy(record));
  return undefined;
}
