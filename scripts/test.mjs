// Types, lint, unit tests, then journeys through the running app in a real browser.
import { buildBrowserApp, findChromium, installPackages, run } from './tools.mjs';

installPackages();
run('npx', ['tsc', '--noEmit']);
run('npx', ['biome', 'ci', '--error-on-warnings', '.']);
run('node', ['scripts/check-imports.mjs']);
run('npx', ['jest', '--silent']);
const folder = buildBrowserApp({ gallery: true });
run('npx', ['playwright', 'test', ...process.argv.slice(2)], {
  APP_FOLDER: folder,
  CHROMIUM: findChromium(),
});
