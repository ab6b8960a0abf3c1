import { planById } from '../data/plans';
import type { World } from '../world';

const LIMIT_EXCEEDED = 6;

/** Each completed consultation counts against the plan, and the last one ends the access. */
export function countConsultations(world: World): void {
  world.doctor.on('closed', ({ member_id, call_completed }) => {
    const member = world.members.find((one) => one.member_id === member_id);
    const held = member?.subscription;
    if (!member || !held || !call_completed) return;
    held.number_of_consultations += 1;
    if (
      held.number_of_consultations < (planById(held.qvo_subscription_plan_id)?.number_of_consultations ?? 0)
    )
      return;
    Object.assign(held, { qvo_subscription_status_id: LIMIT_EXCEEDED, canRenew: true, canSubscribe: true });
    member.canAccessService = false;
  });
}
