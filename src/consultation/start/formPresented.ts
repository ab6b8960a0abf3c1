/*
 * Reports to analytics that a consultation form was presented, adding member and subscription
 * fields only where there are any.
 */
import { trackEvent } from '#/core/analytics';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';

export const loginStatus = () => (currentMember() ? 'logged-in' : 'not-logged-in');

export function registerPresentEvent(medium: string | undefined): void {
  const member = currentMember();
  const subscription = member?.subscription;
  // Ids count from 1 and the table from 0, so id 6 reads entry 5. Without a subscription the index
  // is NaN, nothing is found, and the event goes out without a status.
  const status = Constants.statusData[Number(subscription?.qvo_subscription_status_id) - 1]?.status;
  trackEvent('Consultation Form Presented', {
    medium,
    loginStatus: loginStatus(),
    ...(member && { memberId: member.member_id, country: member.country_id }),
    ...(status && { subscription_status: status }),
    ...(subscription && { number_of_consltations: subscription.number_of_consultations }),
  });
}
