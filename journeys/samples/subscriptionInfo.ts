import { doNothing, type Samples } from './sample';

const info = {
  planTitle: 'activeSubscription',
  planStatus: 'renewsOn',
  renewalDate: '2027-01-14',
  planName: 'اشتراك شهري',
  price: 9,
  currency: 'JOD',
  frequency: 'monthly',
} as const;

export const subscriptionInfoSamples = {
  QVSubscriptionInfoVC: [{}, { name: 'expired', as: 'omar' }],
  QVSubscriptionDetails: [
    {
      params: () => ({
        info,
        subscribedUser: true,
        isCancelled: false,
        showUnsubscribe: true,
        onCancel: doNothing,
      }),
    },
    {
      name: 'cancelled',
      params: () => ({
        info: { ...info, planStatus: 'expiresOn' },
        subscribedUser: true,
        isCancelled: true,
        showUnsubscribe: false,
        onCancel: doNothing,
      }),
    },
  ],
  QVUnsubscribeVC: {},
} satisfies Samples;
