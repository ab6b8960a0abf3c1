import type { Samples } from './sample';

export const shellSamples: Samples = {
  HomePage: [{}, { name: 'guest', as: 'guest' }],
  QVNotificationCenter: {},
  QVProfileVC: {},
};
