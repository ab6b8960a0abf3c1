// What can be known of the native half without compiling it: React Native can generate the code of every package,
// and the projects of both editions, with and without the vendors' settings, hold what `expectations.mjs` lists.
import { execFile } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

import { root } from '../tools.mjs';
import { editions, expectations, vendorSettings } from './expectations.mjs';

const scratch = mkdtempSync(join(tmpdir(), 'native-'));
process.on('exit', () => rmSync(scratch, { recursive: true, force: true }));

const checks = [
  ['generated code', generateCode()],
  ...editions.flatMap((edition) => [
    [`${edition.id} with vendors`, checkProjects(edition, true)],
    [`${edition.id} without vendors`, checkProjects(edition, false)],
  ]),
].map(async ([name, check]) => {
  const faults = await check.catch((error) => [`${error.message}${error.stdout ?? ''}`]);
  return faults.map((fault) => `${name}: ${fault}`);
});

const faults = (await Promise.all(checks)).flat();
console.log(faults.join('\n') || `The native projects meet ${expectations.length} expectations.`);
process.exitCode = faults.length > 0 ? 1 : 0;

async function generateCode() {
  const script = 'react-native/scripts/generate-codegen-artifacts.js';
  await node(root, {}, script, '-p', root, '-t', 'all', '-o', join(scratch, 'code'), '--forceOutputPath');
  return [];
}

async function checkProjects(edition, hasVendors) {
  const project = await generateProjects(edition, hasVendors);
  return expectations.flatMap(([subject, expectation]) => {
    try {
      expectation(project);
      return [];
    } catch (error) {
      return [`${subject}\n  ${error.message}`];
    }
  });
}

/** In a folder of its own, so that all are made at once and the developer's projects stay as they are. */
async function generateProjects(edition, hasVendors) {
  const folder = join(scratch, `${edition.id}-${hasVendors}`);
  mkdirSync(folder);
  for (const name of ['node_modules', 'src', 'modules']) symlinkSync(join(root, name), join(folder, name));
  for (const name of ['package.json', 'app.config.ts', 'react-native.config.js', 'firebase.json']) {
    cpSync(join(root, name), join(folder, name));
  }
  const settings = { EDITION: edition.id, ...(hasVendors && vendorSettings) };
  await node(folder, settings, 'expo/bin/cli', 'prebuild', '--no-install');
  const linking = ['react-native-config', '--json', '--platform', 'ios'];
  const { dependencies } = JSON.parse(await node(folder, settings, 'expo/bin/autolinking', ...linking));
  const resolving = ['resolve', '--json', '--platform', 'android'];
  const { modules } = JSON.parse(await node(folder, settings, 'expo/bin/autolinking', ...resolving));

  // A file that is not there reads as empty.
  const read = (path) => (existsSync(join(folder, path)) ? readFileSync(join(folder, path), 'utf8') : '');
  return {
    edition,
    hasVendors,
    read,
    readIos: (path) => read(`ios/${edition.name}/${path}`),
    manifest: read('android/app/src/main/AndroidManifest.xml'),
    infoPlist: read(`ios/${edition.name}/Info.plist`),
    pods: dependencies,
    androidModules: modules.flatMap(({ projects }) => projects.flatMap((project) => project.modules)),
  };
}

/** Runs a package's script with these settings and none of the developer's own. */
async function node(cwd, settings, script, ...args) {
  const { PATH, HOME } = process.env;
  const env = {
    PATH,
    HOME,
    TMPDIR: scratch,
    CI: '1',
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    ...settings,
  };
  const command = [join(root, 'node_modules', script), ...args];
  return (await promisify(execFile)(process.execPath, command, { cwd, env })).stdout;
}
