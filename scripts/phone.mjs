// Runs the Android and iOS bundles on a played phone: `npm run phone -- [road] [--project ios]`.
// `npm run phone -- every-route --shots=folder` also takes pictures of the screens as a phone lays them out.
import { resolve } from 'node:path';

import { findChromium, installPackages, run, takeOption } from './tools.mjs';

const args = process.argv.slice(2);
const shots = takeOption(args, 'shots');

installPackages();
run('npx', ['playwright', 'test', '--config', 'phone', ...args], {
  ...(shots && { PHONE_SHOTS: resolve(shots), CHROMIUM: findChromium() }),
});
