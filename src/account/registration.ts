import { registerMember } from '#/core/endpoints';
import type { ApiResponse } from '#/core/serviceClient';
import type { TokenPair } from '#/core/tokens';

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

type Registered = {
  jwt: TokenPair;
  member_id: number;
  /** The member's own person in the health record. */
  phr_id: number;
};

/** Creates an account. What follows is the completion of the profile, whose parameters come with it. */
export async function register(registration: Registration) {
  const response = await registerMember<Registered>(registration);
  const { code, data } = response;
  const account = code === 200 &&
    data && {
      jwt: data.jwt,
      userId: data.member_id,
      msisdn: registration.mobile,
      phrId: data.phr_id,
    };
  return { response, account };
}

/** The first thing that a refusal says. */
export function firstMessage({ data }: ApiResponse): string {
  const message: unknown = Array.isArray(data) ? data[0]?.message : undefined;
  return typeof message === 'string' ? message : '';
}
