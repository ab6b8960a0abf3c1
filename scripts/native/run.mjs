// Builds the app for a phone and starts it there. The native project is made anew each time: it holds the edition
// and the vendors' settings of the moment it was made.
import { installPackages, run } from '../tools.mjs';

const [platform, ...options] = process.argv.slice(2);

installPackages();
run('npx', ['expo', 'prebuild', '--clean', '--no-install', '--platform', platform]);
run('npx', ['expo', `run:${platform}`, ...options]);
