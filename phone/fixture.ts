import { test as base } from '@playwright/test';

import { setClockAhead } from '../local/clock';
import { startService } from '../local/service';
import type { Os } from './rig/handset';
import { Phone } from './rig/phone';

export { expect } from '@playwright/test';

/** Long enough for what the app does a while after a step, such as registering for push messages. */
const AFTERMATH = 15_000;

/** Each road gets a new phone with the app installed, and a local service of its own in `phone.service`. */
export const test = base.extend<{ phone: Phone }, { os: Os }>({
  os: ['android', { option: true, scope: 'worker' }],

  phone: async ({ os }, use, info) => {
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
