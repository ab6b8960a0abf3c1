import { test as base } from '@playwright/test';

import { setClockAhead } from '../local/clock';
import { startService } from '../local/service';
import { Camera } from './layout/camera';
import { loadLayoutEngine } from './layout/layOut';
import type { Os } from './rig/handset';
import { Phone } from './rig/phone';

export { expect } from '@playwright/test';

/** Long enough for what the app does a while after a step, such as registering for push messages. */
const AFTERMATH = 15_000;

/** Each road gets a new phone with the app installed, and a local service of its own in `phone.service`. */
export const test = base.extend<{ phone: Phone }, { os: Os; camera: Camera }>({
  os: ['android', { option: true, scope: 'worker' }],

  camera: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads what a fixture needs from its first parameter
    async ({}, use) => {
      const camera = new Camera();
      await use(camera);
      await camera.close();
    },
    { scope: 'worker' },
  ],

  phone: async ({ os }, use, info) => {
    await loadLayoutEngine();
    setClockAhead(0);
    const service = await startService();
    const phone = new Phone(os, service);
    // The runner would take a rejection for its own, and tell nothing of where in the app it came from.
    const ofRunner = process.listeners('unhandledRejection');
    process.removeAllListeners('unhandledRejection');
    process.on('unhandledRejection', (error) => phone.faults.add('Unhandled rejection', error));
    try {
      await use(phone);
      if (info.status === 'passed') await phone.pass(AFTERMATH);
    } finally {
      phone.close();
      await service.close();
      process.removeAllListeners('unhandledRejection');
      for (const listener of ofRunner) process.on('unhandledRejection', listener);
    }
  },
});
