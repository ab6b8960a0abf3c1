import { cleverTapLogin, cleverTapProfileSet } from '#/core/analytics';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';

/** Tells the engagement service who the member is. It knows these fields by exactly these names. */
export function addMemberToCleverTap(member: Member): void {
  const { member_id, subscription, canAccessService } = member;
  const paymentType = subscription?.subscriptionPlan?.paymentType?.name ?? '';
  if (subscription) {
    cleverTapProfileSet({
      planType: paymentType,
      mob_qvo_subscription_status_id: subscription.qvo_subscription_status_id,
      mob_can_access_service: canAccessService,
    });
  }
  cleverTapLogin({
    Identity: member_id ?? '',
    Name: member.name ?? '',
    Phone: member.phone ?? '',
    MemeberId: member_id ?? '',
    Gender: member.gender ?? '',
    QVOGender: member.gender ?? '',
    DOB: member.date_of_birth ?? '',
    AcquistionType: 'Mobile App',
    Platform: device.os,
    Country: member.country?.name ?? '',
    City: member.city?.name ?? '',
    Email: member.email ?? '',
    PreferredLanguage: isRTL() ? 'Arabic' : 'English',
    QVOCountry: Constants.COUNTRY_CODE ?? '',
    ...(subscription && {
      PaymentMethod: paymentType,
      RecentSupscreiptionEndDate: subscription.next_payment_date ?? '',
      PlanType: subscription.subscriptionPlan?.name ?? '',
      qvo_subscription_status_id: subscription.qvo_subscription_status_id,
      mob_can_access_service: canAccessService,
    }),
  });
}
