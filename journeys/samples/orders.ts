import type { Samples } from './sample';

export const orderSamples = {
  QVConfirmOrder: { isWordless: true },
} satisfies Samples;
