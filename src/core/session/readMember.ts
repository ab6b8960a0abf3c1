import { getMemberInfo } from '#/core/endpoints/account';
import type { Member } from '#/core/records/member';
import { requireMember } from '#/core/service/incompleteAnswer';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { updateUserInfo } from '#/core/store/loggedUser';
import { upward } from '#/core/upward';
import { currentMember } from './currentMember';
import { rememberMember } from './rememberMember';

/** What a plan offers, beside what each request for the member names. */
const ALWAYS = 'subscription.subscriptionPlan.conferenceTypes';

let lastAsked = 0;
let lastTaken = 0;

/**
 * Reads the signed-in member, and the whole app shows what the answer says. Nobody else writes that down, and an older
 * answer never takes the place of a newer one. `expand` names what is wanted beside what every screen needs.
 */
export async function readMember(expand?: string): Promise<ApiResponse<Member>> {
  const isSameMember = rememberMember();
  lastAsked += 1;
  const turn = lastAsked;
  const response = requireMember(await getMemberInfo({ expand: expand ? `${ALWAYS},${expand}` : ALWAYS }));
  const { code, data } = response;
  if (code === 200 && data && isSameMember() && turn > lastTaken) {
    lastTaken = turn;
    const known = currentMember()?.phrs;
    Constants.store?.dispatch(updateUserInfo(data));
    upward.followMember(data, known);
  }
  return response;
}
