import { incompleteAnswer } from '#/account/incompleteAnswer';
import { registerMember } from '#/core/endpoints';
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

/** Creates an account. What follows is the completion of the profile, whose parameters come with it. */
export async function register(
  registration: Registration,
): Promise<{ account: NewAccount } | { account?: undefined; refusal: ApiResponse }> {
  const response = await registerMember(registration);
  if (response.code !== 200) return { refusal: response };
  const { jwt, member_id: userId, phr_id: phrId } = response.data ?? {};
  if (!jwt || !userId) return { refusal: incompleteAnswer(response) };
  return { account: { jwt, userId, msisdn: registration.mobile, phrId } };
}
