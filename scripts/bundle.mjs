// The Android and iOS bundles of both editions, and their native projects made from app.config.ts.
import { once } from 'node:events';
import { cpSync, mkdirSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';

import { refuseLocalService } from './refuseLocalService.mjs';
import { installPackages, megabytes, root, run, start } from './tools.mjs';

refuseLocalService();
installPackages();
rmSync(join(root, 'build'), { recursive: true, force: true });
const nativeCheck = once(start('node', ['scripts/native/check.mjs']), 'exit');

for (const edition of ['main', 'pregnancy']) {
  const env = { EDITION: edition, CI: '1', EXPO_NO_TELEMETRY: '1', NODE_ENV: 'production' };
  const output = `build/${edition}/bundles`;
  run('npx', ['expo', 'export', '--platform', 'android', '--platform', 'ios', '--output-dir', output], env);

  run('npx', ['expo', 'prebuild', '--clean', '--no-install'], env);
  for (const platform of ['android', 'ios']) {
    const target = join(root, 'build', edition, platform);
    mkdirSync(target, { recursive: true });
    cpSync(join(root, platform), target, { recursive: true });
    rmSync(join(root, platform), { recursive: true, force: true });
  }

  for (const platform of ['android', 'ios']) {
    const folder = join(root, output, '_expo/static/js', platform);
    for (const file of readdirSync(folder)) {
      console.log(`${edition}, ${platform}: ${megabytes(join(folder, file))} MB`);
    }
  }
}

const [status] = await nativeCheck;
if (status !== 0) {
  console.error('\nnode scripts/native/check.mjs failed.');
  process.exitCode = 1;
}
