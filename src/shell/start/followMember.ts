import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { isSameId } from '#/core/utils/ids';
import { leavePerson } from '#/phr/shared/leavePerson';
import { leaveDeletedChild } from '#/phr/shared/switchToPhr';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { takePregnancy } from '#/pregnancy/shared/takePregnancy';
import { takeFreeSubscription } from '#/subscriptions/shared/updateSubscriptionStatus';

/** What follows a member who has just been read. */
export function followMember(member: Member, known: PhrPerson[] = []): void {
  const { phone_verified, phone, phrs } = member;
  keyValue.set('memberMobile', JSON.stringify({ phone_verified, phone }));
  takeFreeSubscription(member);
  takePregnancy(member);
  if (!phrs) return;
  for (const { phr_id } of known) if (!phrs.some((one) => isSameId(one.phr_id, phr_id))) leavePerson(phr_id);
  quietly(() => Constants.store && leaveDeletedChild(phrs, Constants.store.dispatch));
}
