import { Constants } from '#/core/constants';
import { getMemberInfo } from '#/core/endpoints';
import type { ApiResponse } from '#/core/serviceClient';
import { updateUserInfo } from '#/core/store/actions';
import type { Member } from '#/core/store/types';

const expand = 'canAccessService,subscription.subscriptionPlan.paymentType,country,myPhr,myPhr.phrPregnancy';

/** Reads the member after a change, so that the whole app shows it. */
export async function refreshMember(): Promise<ApiResponse<Member>> {
  const response = await getMemberInfo<Member>({ expand });
  if (response.code === 200 && response.data) takeMember(response.data);
  return response;
}

/** A record that comes after its member has left would sign them in again. */
export function takeMember(member: Member): void {
  if (Constants.store?.getState().loggedUser) Constants.store.dispatch(updateUserInfo(member));
}
