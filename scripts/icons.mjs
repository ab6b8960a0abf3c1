// Picks the drawings that the icon registry names out of the icon packages and out of our own SVG files, and
// writes them to one file. Runs after every install; does nothing while that file is up to date.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename, dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { isDeepStrictEqual } from 'node:util';

import { parseDocument } from 'htmlparser2';

const require = createRequire(import.meta.url);
const icons = join(dirname(fileURLToPath(import.meta.url)), '../src/ui/icons');
const output = join(icons, 'generated/glyphs.json');
const stamp = join(icons, 'generated/made-from');

/** Line widths, in units of each package's own box, at which the packages look like one family. */
const TABLER_LINE = 1.75;
const HEALTHICONS_EXTRA_LINE = 1.1;

const registry = readFileSync(join(icons, 'registry.ts'), 'utf8');
const names = [...new Set(registry.match(/(?<=')(own|tabler|healthicons|simple-icons):[^']+(?=')/g))];

/** Our own files by name, in whichever folder they stand. */
const drawings = new Map(
  readdirSync(join(icons, 'drawings'), { recursive: true })
    .filter((file) => file.endsWith('.svg'))
    .map((file) => [basename(file, '.svg'), join(icons, 'drawings', file)]),
);

const sources = [fileURLToPath(import.meta.url), ...drawings.values()];
const hash = createHash('sha256').update(registry);
for (const file of sources) hash.update(file.slice(icons.length)).update(readFileSync(file));
for (const name of ['tabler', 'healthicons', 'simple-icons']) {
  hash.update(require(`@iconify-json/${name}/package.json`).version);
}
const madeFrom = hash.digest('hex');
if (existsSync(output) && existsSync(stamp) && readFileSync(stamp, 'utf8') === madeFrom) process.exit();

const problems = [];
/** Each a text, which the app parses when it first shows the glyph. */
const glyphs = {};
for (const name of names) {
  try {
    const { box, shapes } = readGlyph(name);
    glyphs[name] = JSON.stringify({ box, shapes: joined(shapes) });
  } catch (error) {
    problems.push(`${name}: ${error.message}`);
  }
}
if (problems.length > 0) {
  throw new Error(`The icon registry names drawings that can't be made:\n${problems.join('\n')}`);
}
mkdirSync(dirname(output), { recursive: true });
writeFileSync(output, JSON.stringify(glyphs));
writeFileSync(stamp, madeFrom);

/** A glyph is the width and height of its box and the shapes in it, each a path and how it is painted. */
function readGlyph(name) {
  const [family, icon] = name.split(':');
  if (family === 'own') {
    const file = drawings.get(icon);
    if (!file) throw new Error('there is no such file in src/ui/icons/drawings');
    const svg = parseDocument(readFileSync(file, 'utf8'), { xmlMode: true }).children.find(isElement);
    return { box: svg.attribs.viewBox.split(' ').slice(2).map(Number), shapes: shapesIn(svg, svg.attribs) };
  }
  const set = require(`@iconify-json/${family}/icons.json`);
  const found = set.icons[icon] ?? set.icons[set.aliases?.[icon]?.parent];
  if (!found) throw new Error(`@iconify-json/${family} has no such icon`);
  const root = parseDocument(found.body, { xmlMode: true });
  const paint =
    family === 'healthicons' ? { stroke: 'currentColor', 'stroke-width': HEALTHICONS_EXTRA_LINE } : {};
  const shapes = shapesIn(root, paint);
  if (family === 'tabler') for (const shape of shapes) if (shape.stroke) shape.width = TABLER_LINE;
  return { box: [found.width ?? set.width, found.height ?? set.height], shapes };
}

/**
 * Lines that are painted alike become one path, since each path is a native view. Areas don't: where two overlap, one
 * path may leave a hole.
 */
function joined(shapes) {
  const paths = [];
  for (const { d, ...paint } of shapes) {
    const last = paths.at(-1);
    // A small "m" would go on from where the line before it ends.
    if (last && !paint.fill && isDeepStrictEqual(last.paint, paint)) last.d += d.replace(/^m/, 'M0 0m');
    else paths.push({ d, paint });
  }
  return paths.map(({ d, paint }) => ({ d, ...paint }));
}

function isElement(node) {
  return node.type === 'tag';
}

function shapesIn(parent, inherited) {
  return parent.children.filter(isElement).flatMap((element) => {
    const { transform, opacity, ...own } = element.attribs;
    const attributes = {
      ...inherited,
      ...own,
      opacity: (inherited.opacity ?? 1) * (opacity ?? 1),
      matrix: multiply(inherited.matrix, matrixOf(transform)),
    };
    if (element.name === 'defs' || element.name === 'title') return [];
    if (element.name === 'g') return shapesIn(element, attributes);
    if (element.name === 'use') return placedGlyph(attributes);
    return [shapeOf(element.name, attributes)];
  });
}

/**
 * `<use href="tabler:heart" x="4" y="4" width="16" color="#fff"/>`: another glyph inside a drawing of ours. Its
 * lines become as thick as the drawing's own.
 */
function placedGlyph({ href, x = 0, y = 0, width, color = 'tint', matrix, opacity, ...attributes }) {
  if (!/^[a-z-]+:/.test(href ?? '')) throw new Error('a <use> without the name of a glyph');
  const { box, shapes } = readGlyph(href);
  const scale = width / box[0];
  const place = multiply(matrix, [scale, 0, 0, scale, Number(x), Number(y)]);
  const lineWidth = attributes['stroke-width'];
  const painted = (paint) => (paint === 'tint' ? color : paint);
  return shapes.map((shape) => ({
    ...shape,
    ...(shape.fill && { fill: painted(shape.fill) }),
    ...(shape.stroke && { stroke: painted(shape.stroke) }),
    ...(lineWidth && shape.stroke && !shape.fill && { width: lineWidth / scale }),
    ...(opacity < 1 && { opacity: opacity * (shape.opacity ?? 1) }),
    matrix: multiply(place, shape.matrix),
  }));
}

function shapeOf(element, attributes) {
  const shape = { d: pathOf(element, attributes) };
  const fill = paintOf(attributes.fill ?? 'black', attributes);
  const stroke = paintOf(attributes.stroke ?? 'none', attributes);
  if (fill) shape.fill = fill;
  if (fill && attributes['fill-rule'] === 'evenodd') shape.evenOdd = true;
  if (stroke) shape.stroke = stroke;
  if (stroke) shape.width = Number(attributes['stroke-width'] ?? 1);
  if (attributes.opacity < 1) shape.opacity = attributes.opacity;
  if (attributes.matrix) shape.matrix = attributes.matrix;
  return shape;
}

function paintOf(paint, { color = 'tint' }) {
  if (paint === 'none') return undefined;
  return paint === 'currentColor' ? color : paint;
}

function pathOf(element, a) {
  const number = (name) => Number(a[name] ?? 0);
  switch (element) {
    case 'path':
      return a.d;
    case 'circle':
    case 'ellipse': {
      const rx = number(element === 'circle' ? 'r' : 'rx');
      const ry = number(element === 'circle' ? 'r' : 'ry');
      return `M${number('cx') - rx} ${number('cy')}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0z`;
    }
    case 'rect': {
      const [x, y, w, h, r] = ['x', 'y', 'width', 'height', 'rx'].map(number);
      if (r === 0) return `M${x} ${y}h${w}v${h}h${-w}z`;
      const corner = (dx, dy) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
      return `M${x + r} ${y}h${w - 2 * r}${corner(r, r)}v${h - 2 * r}${corner(-r, r)}h${2 * r - w}${corner(-r, -r)}v${2 * r - h}${corner(r, -r)}z`;
    }
    default:
      throw new Error(`<${element}> is not a shape that icons can use`);
  }
}

function matrixOf(transform = '') {
  let matrix;
  for (const [, name, list] of transform.matchAll(/(\w+)\(([^)]*)\)/g)) {
    const [a, b, c, ...rest] = list.split(/[\s,]+/).map(Number);
    const turn = (a * Math.PI) / 180;
    const step = {
      matrix: () => [a, b, c, ...rest],
      translate: () => [1, 0, 0, 1, a, b ?? 0],
      scale: () => [a, 0, 0, b ?? a, 0, 0],
      rotate: () => {
        const [cos, sin, x, y] = [Math.cos(turn), Math.sin(turn), b ?? 0, c ?? 0];
        return [cos, sin, -sin, cos, x - x * cos + y * sin, y - x * sin - y * cos];
      },
    }[name];
    if (!step) throw new Error(`${name}() is not a transform that icons can use`);
    matrix = multiply(matrix, step());
  }
  return matrix;
}

function multiply(m, n) {
  if (!m || !n) return m ?? n;
  const product = [
    m[0] * n[0] + m[2] * n[1],
    m[1] * n[0] + m[3] * n[1],
    m[0] * n[2] + m[2] * n[3],
    m[1] * n[2] + m[3] * n[3],
    m[0] * n[4] + m[2] * n[5] + m[4],
    m[1] * n[4] + m[3] * n[5] + m[5],
  ];
  return product.map((value) => Math.round(value * 1e4) / 1e4);
}
