import { trackEvent } from '#/core/analytics';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';

export const loginStatusOf = (member: Member | null) => (member ? 'logged-in' : 'not-logged-in');

export function registerPresentEvent(
  medium: string | undefined,
  member: Member | null,
  questionBody?: string,
): void {
  const subscription = member?.subscription;
  const status = Constants.statusData[Number(subscription?.qvo_subscription_status_id) - 1]?.status;
  trackEvent('Consultation Form Presented', {
    medium,
    loginStatus: loginStatusOf(member),
    ...(member && { memberId: member.member_id, country: member.country_id }),
    ...(status && { subscription_status: status }),
    ...(subscription && { number_of_consltations: subscription.number_of_consultations }),
    ...(questionBody && { questionBody }),
  });
}
