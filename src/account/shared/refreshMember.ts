import { requireMember } from '#/account/incompleteAnswer';
import { getMemberInfo } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateUserInfo } from '#/core/store/actions';

const EXPAND = 'canAccessService,subscription.subscriptionPlan.paymentType,country,myPhr,myPhr.phrPregnancy';

/** Reads the member after a change, so that the whole app shows it. */
export async function refreshMember(
  options: { expand?: string } = { expand: EXPAND },
): Promise<ApiResponse<Member>> {
  const isSameMember = rememberMember();
  const response = requireMember(await getMemberInfo(options));
  const { code, data } = response;
  if (code === 200 && data && isSameMember()) Constants.store?.dispatch(updateUserInfo(data));
  return response;
}
