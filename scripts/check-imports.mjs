// Imports point down: a folder may use what stands below it in this list, never what stands above.
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';

import { root } from './tools.mjs';

const levels = ['platform', 'core', 'bridge', 'strings', 'ui', 'feature', 'shell'];
const source = join(root, 'src');

const files = (folder) =>
  readdirSync(folder).flatMap((name) => {
    const path = join(folder, name);
    return statSync(path).isDirectory() ? files(path) : [path];
  });

const folderOf = (path) => relative(source, path).split('/')[0];
const levelOf = (folder) => (levels.includes(folder) ? levels.indexOf(folder) : levels.indexOf('feature'));

const vendorPackage =
  /^(expo-|@react-native-(firebase|google-signin|async-storage|community)\/|clevertap|pusher-js|react-native-(mmkv|fbsdk|google-mobile|maps|webview|video))/;

const problems = [];
for (const file of files(source)) {
  if (!/\.tsx?$/.test(file)) continue;
  const from = folderOf(file);
  const text = readFileSync(file, 'utf8');
  for (const [, name] of text.matchAll(/(?:from|import|require|import\()\s*\(?['"]([^'"]+)['"]/g)) {
    const place = relative(root, file);
    if (!name.startsWith('#/') && !name.startsWith('.')) {
      if (from !== 'platform' && vendorPackage.test(name) && !/\.test\.tsx?$/.test(file)) {
        problems.push(`${place} imports ${name}: only src/platform/ names a vendor's package`);
      }
      continue;
    }
    const target = name.startsWith('#/') ? join(source, name.slice(2)) : resolve(file, '..', name);
    const to = folderOf(target);
    if (to === 'assets' || to === from || to.startsWith('..')) continue;
    if (levelOf(to) > levelOf(from)) problems.push(`${place} imports ${name}, which stands above it`);
  }
}

if (problems.length > 0) {
  console.error(problems.join('\n'));
  process.exit(1);
}
