import type { Samples } from './sample';

export const shellSamples = {
  HomePage: [{}, { name: 'guest', as: 'guest' }, { name: 'member', as: 'huda' }],
  QVNotificationCenter: {},
} satisfies Samples;
