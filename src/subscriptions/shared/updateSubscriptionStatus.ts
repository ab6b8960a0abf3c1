import { getMemberInfo, subscribeUser } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { updateUserInfo } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';

type Options = { previouslyCalled?: boolean };
type Answer = { response: ApiResponse<Member>; opts?: Options; dispatch: AppDispatch };

/** Reads the member again, after anything that may have changed the subscription. */
export function updateSubscriptionStatus(opts: Options = {}) {
  return async (dispatch: AppDispatch): Promise<void> => {
    const isSameMember = rememberMember();
    const response = await getMemberInfo({});
    if (isSameMember()) await handleUpdateSubscriptionStatus({ response, opts, dispatch });
  };
}

/** Takes over a member record that was just read, and takes up a free subscription that waits for the member. */
export async function handleUpdateSubscriptionStatus({ response, opts, dispatch }: Answer): Promise<void> {
  const member = response.data;
  if (response.code !== 200 || !member?.member_id) return;
  dispatch(updateUserInfo(member));
  if (!member.pendingFreeSubscription || opts?.previouslyCalled) return;

  const { plan_id, payment_type_id, partner_id } = member.pendingFreeSubscription;
  await subscribeUser({ plan_id, payment_type_id, partner_id });
  await dispatch(updateSubscriptionStatus({ ...opts, previouslyCalled: true }));
}
