// Journeys alone, on the build that exists unless a source is newer. Other arguments go to Playwright.
//   npm run journey -- journeys/family.journey.ts -g "a child"
//   npm run journey -- --routes=QVPHRHome,QVPHRList --shots=shots
import { currentBrowserApp, installPackages, runJourneys } from './tools.mjs';

const args = process.argv.slice(2);

function takeOption(name) {
  const place = args.findIndex((arg) => arg.split('=')[0] === `--${name}`);
  if (place < 0) return undefined;
  const [option] = args.splice(place, 1);
  return option.includes('=') ? option.slice(option.indexOf('=') + 1) : args.splice(place, 1)[0];
}

const routes = takeOption('routes');
const shots = takeOption('shots');
if ((routes || shots) && !args.some((arg) => /^journeys\/|\.journey\b/.test(arg)))
  args.unshift('journeys/walk/');

installPackages();
runJourneys(currentBrowserApp(), args, { WALK_ROUTES: routes ?? '', WALK_SHOTS: shots ?? '' });
