// Types, lint, unit tests, then journeys through the running app in a real browser.
import { buildBrowserApp, installPackages, run, runJourneys } from './tools.mjs';

installPackages();
run('npx', ['tsc', '--noEmit']);
run('npx', ['biome', 'ci', '--error-on-warnings', '.']);
run('node', ['scripts/check-imports.mjs']);
run('npx', ['jest', '--silent']);
runJourneys(buildBrowserApp({ gallery: true }), process.argv.slice(2));
