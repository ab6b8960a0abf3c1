import type { Samples } from './sample';

export const subscriptionSamples = {
  QVSubscriptionOverview: [
    { as: 'huda' },
    { name: 'linked', as: 'huda', params: () => ({ redirectPlanID: 6 }) },
    { name: 'upgrade', params: () => ({ redirectPlanID: 6 }) },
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
