import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { leaveDeletedChild } from '#/phr/shared/switchToPhr';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { takePregnancy } from '#/pregnancy/shared/takePregnancy';
import { takeFreeSubscription } from '#/subscriptions/shared/updateSubscriptionStatus';

/** What follows a member who has just been read. */
export function followMember(member: Member): void {
  const { phone_verified, phone, phrs } = member;
  keyValue.set('memberMobile', JSON.stringify({ phone_verified, phone }));
  takeFreeSubscription(member);
  takePregnancy(member);
  if (phrs) quietly(() => Constants.store && leaveDeletedChild(phrs, Constants.store.dispatch));
}
