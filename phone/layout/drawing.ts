import type { Untyped } from '../rig/handset';
import type { View } from '../rig/view';
import type { Box } from './box';
import { colourOf, escaped } from './webText';

const shapes: Record<string, { tag: string; names: string[] }> = {
  RNSVGPath: { tag: 'path', names: ['d'] },
  RNSVGCircle: { tag: 'circle', names: ['cx', 'cy', 'r'] },
  RNSVGEllipse: { tag: 'ellipse', names: ['cx', 'cy', 'rx', 'ry'] },
  RNSVGRect: { tag: 'rect', names: ['x', 'y', 'width', 'height', 'rx', 'ry'] },
  RNSVGLine: { tag: 'line', names: ['x1', 'y1', 'x2', 'y2'] },
};
const GROUP = { tag: 'g', names: [] };
const CURRENT_COLOUR = 2;
const EVEN_ODD = 0;
const ROUND = 1;

/** An icon or a picture that the app draws itself, from the parts that its native half gets. */
export function drawingOf({ sent, children }: View, { width, height }: Box): string {
  const window = [sent.minX ?? 0, sent.minY ?? 0, sent.vbWidth || width, sent.vbHeight || height];
  const fit = `${sent.align ?? 'xMidYMid'} ${sent.meetOrSlice === 1 ? 'slice' : 'meet'}`;
  const colour = colourOf(sent.color ?? sent.tintColor) ?? 'black';
  return `<svg width="100%" height="100%" viewBox="${window.join(' ')}" preserveAspectRatio="${fit}" color="${colour}">${children.map((part) => partOf(part, false)).join('')}</svg>`;
}

function partOf({ type, sent, children }: View, isInGroup: boolean): string {
  const { tag, names } = shapes[type] ?? GROUP;
  /** A group gives its paint to those that don't name their own. */
  const own = (name: string, value: unknown) =>
    !isInGroup || sent.propList?.includes(name) ? value : undefined;
  const attributes: Record<string, unknown> = {
    ...Object.fromEntries(names.map((name) => [name, sent[name]])),
    fill: own('fill', paintOf(sent.fill)),
    stroke: own('stroke', paintOf(sent.stroke)),
    'stroke-width': own('strokeWidth', sent.strokeWidth),
    'stroke-linecap': own('strokeLinecap', sent.strokeLinecap === ROUND ? 'round' : 'butt'),
    'stroke-linejoin': own('strokeLinejoin', sent.strokeLinejoin === ROUND ? 'round' : 'miter'),
    'fill-rule': own('fillRule', sent.fillRule === EVEN_ODD ? 'evenodd' : 'nonzero'),
    opacity: sent.opacity,
    transform: sent.matrix && `matrix(${Array.from(sent.matrix)})`,
  };
  const written = Object.entries(attributes)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${name}="${escaped(String(value))}"`);
  return `<${tag} ${written.join(' ')}>${children.map((part) => partOf(part, true)).join('')}</${tag}>`;
}

const paintOf = (paint: Untyped) =>
  paint?.type === CURRENT_COLOUR ? 'currentColor' : (colourOf(paint?.payload) ?? 'none');
