// The Android and iOS bundles, and the native projects of both editions made from app.config.ts.
import { once } from 'node:events';
import { mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { join } from 'node:path';

import { installPackages, megabytes, root, run, start } from './tools.mjs';

const platforms = ['android', 'ios'];
const release = join(root, 'build/release');
const bundles = join(release, 'bundles');
const env = { CI: '1', EXPO_NO_TELEMETRY: '1', NODE_ENV: 'production' };

installPackages();
rmSync(release, { recursive: true, force: true });
const nativeCheck = once(start('node', ['scripts/native/check.mjs']), 'exit');

// Both editions run the same code, which learns its edition from the native project.
run('npx', ['expo', 'export', '--platform', 'android', '--platform', 'ios', '--output-dir', bundles], env);
for (const platform of platforms) {
  const folder = join(bundles, '_expo/static/js', platform);
  for (const file of readdirSync(folder)) console.log(`${platform}: ${megabytes(join(folder, file))} MB`);
}

for (const edition of ['main', 'pregnancy']) {
  run('npx', ['expo', 'prebuild', '--clean', '--no-install'], { ...env, EDITION: edition });
  mkdirSync(join(release, edition));
  for (const platform of platforms) renameSync(join(root, platform), join(release, edition, platform));
}

const [status] = await nativeCheck;
if (status !== 0) {
  console.error('\nnode scripts/native/check.mjs failed.');
  process.exitCode = 1;
}
