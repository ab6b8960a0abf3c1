/*
 * Fetches the current member again and puts the answer into the store, provided the member is
 * still the one from before the request. The response goes back to the caller in either case.
 */
import { Constants } from '#/core/constants';
import { getMemberInfo } from '#/core/endpoints';
import { rememberMember } from '#/core/rememberMember';
import type { ApiResponse } from '#/core/serviceClient';
import { updateUserInfo } from '#/core/store/actions';
import type { Member } from '#/core/store/types';
import { requireMember } from './incompleteAnswer';

const expand = 'canAccessService,subscription.subscriptionPlan.paymentType,country,myPhr,myPhr.phrPregnancy';

/** Reads the member after a change, so that the whole app shows it. */
export async function refreshMember(): Promise<ApiResponse<Member>> {
  // Must run before the await: it captures who the member is now, so an answer that arrives after
  // a change of account is not stored.
  const isSameMember = rememberMember();
  const response = requireMember(await getMemberInfo<Member>({ expand }));
  const { code, data } = response;
  if (code === 200 && data && isSameMember()) Constants.store?.dispatch(updateUserInfo(data));
  return response;
}
