// Journeys alone, on the build that exists unless a source is newer. Other arguments go to Playwright.
//   npm run journey -- journeys/health/family.journey.ts -g "a child"
//   npm run journey -- --routes=QVPHRHome,QVPHRList --shots=shots
import { currentBrowserApp, installPackages, runJourneys, takeOption } from './tools.mjs';

const args = process.argv.slice(2);

const routes = takeOption(args, 'routes');
const shots = takeOption(args, 'shots');
if ((routes || shots) && !args.some((arg) => /^journeys\/|\.journey\b/.test(arg)))
  args.unshift('journeys/walk/');

installPackages();
runJourneys(currentBrowserApp(), args, { WALK_ROUTES: routes ?? '', WALK_SHOTS: shots ?? '' });
