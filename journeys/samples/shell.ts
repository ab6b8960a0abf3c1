import type { Samples } from './sample';

export const shellSamples = {
  HomePage: [{}, { name: 'guest', as: 'guest' }],
  QVNotificationCenter: {},
  QVProfileVC: {},
} satisfies Samples;
