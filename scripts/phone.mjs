// Runs the Android and iOS bundles on a played phone: `npm run phone -- [road] [--project ios]`.
import { installPackages, run } from './tools.mjs';

installPackages();
run('npx', ['playwright', 'test', '--config', 'phone', ...process.argv.slice(2)]);
