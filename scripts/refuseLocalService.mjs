import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { root } from './tools.mjs';

const SETTING = 'EXPO_PUBLIC_LOCAL_SERVICE';
/** Expo reads these for a release as well. */
const ENV_FILES = ['.env', '.env.local', '.env.production', '.env.production.local'];
const assignment = new RegExp(`^\\s*(export\\s+)?${SETTING}[ \\t]*[=:][ \\t]*["']?[^\\s"'#]`, 'm');

/** A release made with this setting would send every request, tokens included, to that address, and over http. */
export function refuseLocalService() {
  const place = process.env[SETTING] ? 'the environment' : ENV_FILES.find(setsIt);
  if (!place) return;
  console.error(`${SETTING} is set in ${place}. It is for development only: remove it to make a release.`);
  process.exit(1);
}

function setsIt(file) {
  const path = join(root, file);
  return existsSync(path) && assignment.test(readFileSync(path, 'utf8'));
}
