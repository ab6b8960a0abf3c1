import type { Samples } from './sample';

export const subscriptionSamples = {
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
