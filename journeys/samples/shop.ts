import type { Samples } from './sample';

export const shopSamples = {
  QVDrugDeliveryChooseAddress: { name: 'add', params: () => ({ justCreateAddress: true }) },
} satisfies Samples;
