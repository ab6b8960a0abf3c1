import { loginNumber } from '#/account/phone/phoneNumber';
import { loginMember, registerMember } from '#/core/endpoints';
import { once } from '#/core/endpoints/once';
import type { LoginAnswer, Registered } from '#/core/records/signIn';
import { incompleteAnswer } from '#/core/service/incompleteAnswer';
import { firstMessage } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import type { NewAccount } from './saveNewProfile';

/** What the service says in every language when an account has the phone already. */
export const MOBILE_TAKEN = 'Mobile Already Registered';

type Registration = {
  mobile: string;
  password?: string;
  /** The vendor's account that the new member signs in with. */
  method?: string;
  access_token?: string;
  user_id?: string;
  email?: string;
};

const signInTo = ({ mobile, password, method, access_token }: Registration) =>
  loginMember(
    password
      ? { login_method: 'mobile', mobile: loginNumber(mobile), password }
      : { login_method: method, access_token },
  );

const accountOf = ({ user }: LoginAnswer): Registered | undefined =>
  user?.jwt && { jwt: user.jwt, member_id: Number(user.id), phr_id: user.phr_id };

/** An account that was made although the answer was lost is found by signing in to it. */
const createMember = once(registerMember, signInTo, accountOf, { name: 'createMember' });

/** Who was called away before they could say who they are signs up again, and goes on there. */
async function begunAccount(
  registration: Registration,
  refusal: ApiResponse,
): Promise<Registered | undefined> {
  if (!registration.password || !firstMessage(refusal).includes(MOBILE_TAKEN)) return undefined;
  const { code, data } = await signInTo(registration);
  return code === 200 && data?.user && !data.user.gender ? accountOf(data) : undefined;
}

/**
 * Creates an account. What follows is the completion of the profile, whose parameters come with it. `msisdn` is empty
 * while the account has the number of an earlier try.
 */
export async function register(
  registration: Registration,
): Promise<{ account: NewAccount } | { account?: undefined; refusal: ApiResponse }> {
  const response = await createMember(registration);
  const isEarlier = 'earlier' in response;
  // That account holds nothing yet that could be looked at. Another number gets one of its own, but a vendor's user
  // has only one.
  if (isEarlier && !registration.access_token) return register(registration);
  const isMade = response.code === 200 || isEarlier;
  const begun = isMade ? undefined : await begunAccount(registration, response);
  if (!isMade && !begun) return { refusal: response };
  const account = begun ?? ('earlier' in response ? response.earlier : response.data);
  const { jwt, member_id: userId, phr_id: phrId } = account ?? {};
  if (!jwt || !userId) return { refusal: incompleteAnswer(response) };
  return { account: { jwt, userId, msisdn: isEarlier ? '' : registration.mobile, phrId } };
}
