import type { Samples } from './sample';

export const subscriptionInfoSamples = {
  QVSubscriptionInfoVC: [{}, { name: 'expired', as: 'omar' }],
  QVSubscriptionDetails: [
    {},
    {
      name: 'cancelled',
      prepare: ({ member }) =>
        void Object.assign(member.subscription ?? {}, {
          qvo_subscription_status_id: 3,
          canUnsubscribe: false,
        }),
    },
  ],
  QVUnsubscribeVC: {},
} satisfies Samples;
