import type { SubscriptionPlan } from '#/core/records/subscriptions';

type Plan = Partial<SubscriptionPlan> | undefined;

/** Links name a plan by the text of its id. */
export const isPlan = (plan: Plan, id: number | string | null | undefined): boolean =>
  Boolean(id) && String(plan?.qvo_subscription_plan_id) === String(id);

export const coversMedium = (plan: Plan, medium: string): boolean =>
  plan?.conferenceTypes?.some(({ name }) => name.toLowerCase() === medium.toLowerCase()) ?? false;
