// What the commands of package.json share.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { homedir } from 'node:os';
import { delimiter, dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

import { mendPackages } from './native/mendPackages.mjs';

export const root = join(dirname(fileURLToPath(import.meta.url)), '..');

/** Windows finds npm's commands by its shell only, which takes quoted words. */
const shell = process.platform === 'win32';
const words = (args) => (shell ? args.map((arg) => `"${arg}"`) : args);

/** Runs a command in the project and ends this process when it fails. A quiet one is heard only then. */
export function run(command, args, env = {}, { quiet = false } = {}) {
  const result = spawnSync(command, words(args), {
    cwd: root,
    shell,
    stdio: quiet ? 'pipe' : 'inherit',
    maxBuffer: Number.POSITIVE_INFINITY,
    env: { ...process.env, ...env },
  });
  if (result.status !== 0) {
    if (quiet) console.error(`${result.stdout}${result.stderr}`);
    console.error(`\n${[command, ...args].join(' ')} failed.`);
    process.exit(result.status ?? 1);
  }
}

export function start(command, args, env = {}, output = 'inherit') {
  return spawn(command, words(args), {
    cwd: root,
    shell,
    stdio: ['inherit', output, 'inherit'],
    env: { ...process.env, ...env },
  });
}

/** Takes `--name=value` or `--name value` out of a command's arguments. */
export function takeOption(args, name) {
  const place = args.findIndex((arg) => arg.split('=')[0] === `--${name}`);
  if (place < 0) return undefined;
  const [option] = args.splice(place, 1);
  return option.includes('=') ? option.slice(option.indexOf('=') + 1) : args.splice(place, 1)[0];
}

/** Installs the packages when the lock file has changed since the last install. */
export function installPackages() {
  const stamp = join(root, 'node_modules', '.installed');
  const lock = readFileSync(join(root, 'package-lock.json'), 'utf8');
  if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== lock) {
    run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
    writeFileSync(stamp, lock);
  }
  mendPackages(root);
  run('node', ['scripts/icons.mjs']);
}

/** The first has no window of its own to keep up, and runs a journey with a third less work. */
const browserNames = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/** Where Macs and Windows keep browsers, which are on no PATH there. */
const browserHomes = {
  darwin: ['/Applications', join(homedir(), 'Applications')].flatMap((folder) => [
    join(folder, 'Google Chrome.app/Contents/MacOS/Google Chrome'),
    join(folder, 'Chromium.app/Contents/MacOS/Chromium'),
    join(folder, 'Microsoft Edge.app/Contents/MacOS/Microsoft Edge'),
  ]),
  win32: ['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA']
    .map((name) => process.env[name])
    .filter(Boolean)
    .flatMap((folder) => [
      join(folder, 'Google/Chrome/Application/chrome.exe'),
      join(folder, 'Microsoft/Edge/Application/msedge.exe'),
    ]),
};

function installedBrowser() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  // It can be asked only once the packages are installed.
  const { chromium } = createRequire(import.meta.url)('@playwright/test');
  const onPath = browserNames.flatMap((name) => folders.map((folder) => join(folder, name)));
  return [...onPath, ...(browserHomes[process.platform] ?? []), chromium.executablePath()].find(existsSync);
}

/** The path of a Chromium or Chrome. A bare Debian, as a build server has it, gets one from its packages. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const found = installedBrowser();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', ['update', '-qq']);
    run('apt-get', ['install', '-y', '-qq', 'chromium-headless-shell', 'fonts-noto-core']);
    return installedBrowser();
  }
  console.error('No Chrome or Chromium found: install Chrome, or run "npx playwright install chromium".');
  process.exit(1);
}

const usualFolder = process.env.OUT ?? 'dist';
/** Stands in a build that has the gallery, and holds the time at which the build began. */
const GALLERY_STAMP = '.gallery';

/**
 * Builds the browser app into a folder and returns that folder. With the gallery, `?gallery` shows every control,
 * and journeys get their handle on the app.
 */
export function buildBrowserApp({ folder = usualFolder, gallery = false, quiet = false } = {}) {
  const begun = Date.now();
  run(
    'npx',
    ['expo', 'export', '--platform', 'web', '--output-dir', folder],
    {
      CI: '1',
      EXPO_NO_TELEMETRY: '1',
      NODE_ENV: 'production',
      ...(gallery && { EXPO_PUBLIC_GALLERY: '1' }),
    },
    { quiet },
  );
  if (gallery) writeFileSync(resolve(root, folder, GALLERY_STAMP), String(begun));
  return folder;
}

/** The folder of a build for journeys: the one that exists, unless a source has changed since. */
export function currentBrowserApp() {
  const stamp = resolve(root, usualFolder, GALLERY_STAMP);
  if (existsSync(stamp) && Number(readFileSync(stamp, 'utf8')) > lastChange()) return usualFolder;
  return buildBrowserApp({ gallery: true });
}

function lastChange() {
  const within = (folder) =>
    readdirSync(join(root, folder), { recursive: true }).map((name) => join(folder, name));
  const settings = ['index.ts', 'app.config.ts', 'babel.config.js', 'metro.config.js', 'package-lock.json'];
  // The generated icons are written anew by every command.
  const sources = [...within('src'), ...within('public')].filter((path) => !/\.test\.|generated/.test(path));
  return Math.max(
    ...[...settings, 'scripts/icons.mjs', ...sources].map((path) => statSync(join(root, path)).mtimeMs),
  );
}

export function runJourneys(folder, args, env = {}) {
  run('npx', ['playwright', 'test', ...args], { APP_FOLDER: folder, CHROMIUM: findChromium(), ...env });
}

export function megabytes(path) {
  return (statSync(path).size / 1024 / 1024).toFixed(1);
}
