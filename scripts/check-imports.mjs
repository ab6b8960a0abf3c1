// Holds the shape of src/: imports point down, features meet through `shared/`, no values go round in a loop, and what
// has a door of its own is reached through it.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, resolve } from 'node:path';

import { root } from './tools.mjs';

/** From the bottom up. Every folder that is not named here is a feature. */
const LEVELS = ['platform', 'bridge', 'core', 'strings', 'ui', 'feature', 'shell'];

const VENDOR_PACKAGE =
  /^(expo-|@react-native-(firebase|google-signin|async-storage|community)\/|@sendbird\/|@rnw-community\/|clevertap|opentok|pusher-js|react-native-(mmkv|fbsdk|google-mobile|maps|pdf|webview|video))/;

/** Endpoints that only one file calls: it looks before it writes, and shows what was written everywhere. */
const DOORS = { setPhrData: 'phr/shared/changePerson.ts' };

const IMPORT = /(?:^(?:import|export)\s([^;'"]*?)\sfrom\s|^import\s|\b(import|require)\()['"]([^'"]+)['"]/gm;

const source = join(root, 'src');
const nameOf = (file) => relative(root, file);
const folderOf = (file) => relative(source, file).split('/')[0];
const levelOf = (folder) => LEVELS.indexOf(LEVELS.includes(folder) ? folder : 'feature');
const isTest = (file) => /\.test\.tsx?$/.test(file) || folderOf(file) === 'testing';

function bringsOnlyTypes(clause = '') {
  const names = /^\{(.*)\}$/s.exec(clause)?.[1].split(',');
  return /^type\s/.test(clause) || Boolean(names?.every((name) => /^\s*(type\s|$)/.test(name)));
}

function targetOf(file, name) {
  const path = name.startsWith('#/') ? join(source, name.slice(2)) : resolve(dirname(file), name);
  return ['.ts', '.tsx', '/index.ts'].map((ending) => path + ending).find(existsSync) ?? path;
}

/** What a file imports. `target` is missing for packages, and `runs` is false for types and for what loads later. */
function importsOf(file) {
  return [...readFileSync(file, 'utf8').matchAll(IMPORT)].map(([, clause, call, name]) => {
    if (!/^(#\/|\.)/.test(name)) return { name };
    const target = targetOf(file, name);
    return { name, target, clause, runs: call !== 'import' && !bringsOnlyTypes(clause) };
  });
}

function faultOf(file, { name, target, clause = '' }) {
  const from = folderOf(file);
  if (!target) {
    const mayNameVendors = from === 'platform' || isTest(file);
    return VENDOR_PACKAGE.test(name) && !mayNameVendors && "only src/platform/ names a vendor's package";
  }
  const door = Object.keys(DOORS).find((endpoint) => clause.match(/\w+/g)?.includes(endpoint));
  if (door && file !== join(source, DOORS[door]) && !isTest(file))
    return `${door} is called by ${DOORS[door]} alone`;
  const to = folderOf(target);
  if (to === 'testing') return !isTest(file) && 'it is for tests only';
  if (to === from || to === 'assets' || to === '..' || from === 'testing') return false;
  if (levelOf(to) > levelOf(from)) return 'it stands above';
  const isForeign = levelOf(to) === levelOf(from) && !target.startsWith(join(source, to, 'shared/'));
  return isForeign && `other features may use only what stands in ${to}/shared/`;
}

const MOCK = /\bjest\.(?:mock|doMock)\(\s*'([#.][^']*)'/g;

/** A test replaces nothing of ours but a platform file. */
function ownMocksOf(file) {
  return [...readFileSync(file, 'utf8').matchAll(MOCK)]
    .map(([, name]) => name)
    .filter((name) => folderOf(targetOf(file, name)) !== 'platform');
}

function loopsIn(graph) {
  const loops = [];
  const done = new Set();
  const visit = (file, way) => {
    if (way.includes(file)) loops.push([...way.slice(way.indexOf(file)), file]);
    if (way.includes(file) || done.has(file)) return;
    for (const { target, runs } of graph.get(file) ?? []) if (runs) visit(target, [...way, file]);
    done.add(file);
  };
  for (const file of graph.keys()) visit(file, []);
  return loops;
}

const graph = new Map(
  readdirSync(source, { recursive: true })
    .filter((name) => /\.tsx?$/.test(name))
    .map((name) => [join(source, name), importsOf(join(source, name))]),
);

const problems = [
  ...[...graph].flatMap(([file, imports]) =>
    imports.flatMap((one) => {
      const fault = faultOf(file, one);
      return fault ? [`${nameOf(file)} imports ${one.name}: ${fault}`] : [];
    }),
  ),
  ...[...graph.keys()].flatMap((file) =>
    ownMocksOf(file).map((name) => `${nameOf(file)} mocks ${name}: use the real one, with src/testing/`),
  ),
  ...loopsIn(graph).map((loop) => `These import each other in a loop:\n  ${loop.map(nameOf).join('\n  ')}`),
];

if (problems.length > 0) {
  console.error(problems.join('\n'));
  process.exit(1);
}
