import { planById } from '../../local/data/plans';
import type { Samples } from './sample';

const CASH = 26;

export const subscriptionSamples = {
  QVSubscriptionOverview: [
    { as: 'huda' },
    { name: 'linked', as: 'huda', params: () => ({ redirectPlanID: 6 }) },
    { name: 'upgrade', params: () => ({ redirectPlanID: 6 }) },
    {
      name: 'renewed',
      as: 'omar',
      prepare: ({ member }) =>
        void Object.assign(member.subscription ?? {}, {
          qvo_subscription_plan_id: CASH,
          subscriptionPlan: planById(CASH),
        }),
    },
  ],
  QVCouponView: { as: 'huda' },
  QVNewCoupon: { as: 'huda' },
  QVCompleteSubscriptionPopUp: [
    { isOneWay: true, params: () => ({ isSuccess: true }) },
    {
      name: 'failed',
      as: 'huda',
      isOneWay: true,
      params: () => ({ isSuccess: false, methodType: 'credit_card_checkout_1' }),
    },
  ],
} satisfies Samples;
