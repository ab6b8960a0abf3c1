import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { updateModalView } from '#/core/store/actions';
import { QVWarnPopUp } from '../status/QVWarnPopUp';

/** For whoever is about to ask, and has broken the terms of use in their last consultation. */
export function checkSubscriptionWarning(member: Member | null): void {
  if (member?.subscription?.subscriptionPlan?.status?.toLowerCase() === 'warning')
    Constants.store?.dispatch(updateModalView(<QVWarnPopUp />));
}
