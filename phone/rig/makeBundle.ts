import { execFile } from 'node:child_process';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { SourceMap, type SourceMapping } from 'node:module';
import { dirname, join, parse } from 'node:path';
import { promisify } from 'node:util';

import type { Os } from './handset';

/** Where the bundle expects the local service. The network's half leads it to the road's own. */
export const BUILT_IN_SERVICE = 'http://localhost:8090';

const root = join(__dirname, '../..');
/** Where the app begins. */
const APP = 'index.ts';
const SOURCES = ['package-lock.json', 'babel.config.js', 'metro.config.js', 'phone/rig/makeBundle.ts'];

export const bundleFile = (os: Os, entry = APP) => join(root, 'build/phone', `${parse(entry).name}.${os}.js`);
export const sourceMapOf = (os: Os, entry?: string) =>
  new SourceMap(JSON.parse(readFileSync(`${bundleFile(os, entry)}.map`, 'utf8')));

/** The file and line that a line of the bundle came from. Both lines count from 1. */
export function originOf(map: SourceMap, line: number, column: number): { file: string; line: number } {
  const { originalSource = '', originalLine = 0 } = map.findEntry(line - 1, column) as Partial<SourceMapping>;
  return { file: originalSource.replace(/^\//, ''), line: originalLine + 1 };
}

/** The release bundle, not minified, unless the last one is still good. Both editions run the same one. */
export async function makeBundle(os: Os, entry = APP): Promise<void> {
  const file = bundleFile(os, entry);
  if (existsSync(file) && statSync(file).mtimeMs > lastChange(entry)) return;
  mkdirSync(dirname(file), { recursive: true });
  const plain = `${file}.plain`;
  const options = ['--platform', os, '--dev', 'false', '--minify', 'false', '--entry-file', entry];
  await promisify(execFile)(
    'npx',
    ['expo', 'export:embed', ...options, '--bundle-output', plain, '--sourcemap-output', `${file}.map`],
    {
      cwd: root,
      env: {
        ...process.env,
        EXPO_NO_TELEMETRY: '1',
        EXPO_PUBLIC_LOCAL_SERVICE: BUILT_IN_SERVICE,
        PLAYED_PHONE: '1',
      },
    },
  );
  writeFileSync(plain, opened(readFileSync(plain, 'utf8'), sourceMapOf(os, entry)));
  renameSync(plain, file);
}

function lastChange(entry: string): number {
  const files = readdirSync(join(root, 'src'), { recursive: true })
    .map((name) => `src/${name}`)
    .filter((name) => /\.\w+$/.test(name) && !/\.(test|web)\./.test(name));
  return Math.max(...[entry, ...files, ...SOURCES].map((name) => statSync(join(root, name)).mtimeMs));
}

/** Makes the app's own files tell what they catch, and findable by their names. Every line keeps its number. */
function opened(code: string, map: SourceMap): string {
  const ids: Record<string, number> = {};
  let lastLine = 0;
  const modules = code.split(/^(?=__d\(function)/m).map((text) => {
    lastLine += text.split('\n').length - 1;
    const { file } = originOf(map, lastLine - 1, Number.MAX_SAFE_INTEGER);
    if (!/^src\/.*\.tsx?$/.test(file)) return text;
    ids[file] ??= Number(/^\},(\d+),[[{]/m.exec(text)?.[1]);
    return text
      .replaceAll('} catch {', '} catch (_caught) {')
      .replace(/\} catch \((\w+)\) \{/g, `$& __caught($1, '${file}');`)
      .replaceAll('.catch(', `.catch((error) => { __caught(error, '${file}'); throw error; }).catch(`);
  });
  return `${modules.join('')}\n__moduleIds = ${JSON.stringify(ids)};`;
}
