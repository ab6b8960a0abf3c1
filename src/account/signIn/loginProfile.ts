import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';

/** What the engagement service knows of every member. */
export const engagementProfile = (member: Member) => ({
  Name: member.name || member.username || '',
  Phone: member.phone || '',
  Gender: member.gender || '',
  DOB: member.date_of_birth || '',
  Country: member.country?.name || '',
  City: member.city?.name || '',
  RegistrationStartDate: member.registrationStatus || '',
  Email: member.email || '',
});

/** What it learns of one who signs in. */
export function loginProfile(member: Member) {
  const { subscription } = member;
  const id = member.member_id ?? member.userId;
  return {
    ...engagementProfile(member),
    Identity: id,
    MemberId: id,
    QVOGender: member.gender || '',
    AcquistionType: 'Mobile App',
    Platform: device.os,
    PreferredLanguage: isRTL() ? 'Arabic' : 'English',
    QVOCountry: Constants.COUNTRY_CODE,
    ...(subscription && {
      qvo_subscription_plan_id: subscription.qvo_subscription_plan_id || '',
      next_payment_date: subscription.next_payment_date || '',
      qvo_subscription_status_id: subscription.qvo_subscription_status_id || '',
    }),
  };
}
