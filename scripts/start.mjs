// Builds the browser app and serves it together with the local service.
import { buildBrowserApp, installPackages, start } from './tools.mjs';

installPackages();
const folder = buildBrowserApp({ gallery: true });
start('npx', ['tsx', 'local/serve.ts'], { APP_FOLDER: folder });
