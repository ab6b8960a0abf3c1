import type { Node, Yoga } from 'yoga-layout/load';

import type { Untyped } from '../rig/handset';

/** Styles whose value is one of a few words, with the beginning of the engine's names for them. */
const words: Record<string, string> = {
  display: 'DISPLAY',
  direction: 'DIRECTION',
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  alignContent: 'ALIGN',
  overflow: 'OVERFLOW',
};
const amounts = [
  ...['flex', 'flexGrow', 'flexShrink', 'flexBasis', 'aspectRatio'],
  ...['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight'],
];
const gaps = { gap: 'ALL', rowGap: 'ROW', columnGap: 'COLUMN' };
/** On a phone whose layout is mirrored, left and right mean start and end. */
const edges = {
  '': 'ALL',
  Left: 'START',
  Right: 'END',
  Start: 'START',
  End: 'END',
  Top: 'TOP',
  Bottom: 'BOTTOM',
  Horizontal: 'HORIZONTAL',
  Vertical: 'VERTICAL',
};

/** Gives a node of the layout engine the styles that the app has sent for its view. */
export function applyStyle(yoga: Yoga, node: Node, sent: Untyped): void {
  const constant = (kind: string, name: string) => (yoga as Untyped)[`${kind}_${name}`];
  const set = (name: string, ...values: unknown[]) =>
    (node as Untyped)[`set${name[0]?.toUpperCase()}${name.slice(1)}`](...values);

  set('positionType', constant('POSITION_TYPE', (sent.position ?? 'relative').toUpperCase()));
  for (const [name, kind] of Object.entries(words)) {
    const word = sent[name] === 'nowrap' ? 'no-wrap' : sent[name];
    if (word) set(name, constant(kind, word.toUpperCase().replaceAll('-', '_')));
  }
  for (const name of amounts) {
    if (sent[name] != null) set(name, name === 'aspectRatio' ? Number(sent[name]) : sent[name]);
  }
  for (const [name, gutter] of Object.entries(gaps)) {
    if (sent[name] != null) set('gap', constant('GUTTER', gutter), sent[name]);
  }
  for (const [side, name] of Object.entries(edges)) {
    const edge = constant('EDGE', name);
    const position = sent[side.toLowerCase()];
    // Some views have a switch of that name.
    if (position != null && typeof position !== 'boolean') node.setPosition(edge, position);
    if (sent[`margin${side}`] != null) node.setMargin(edge, sent[`margin${side}`]);
    if (sent[`padding${side}`] != null) node.setPadding(edge, sent[`padding${side}`]);
    if (sent[`border${side}Width`] != null) node.setBorder(edge, sent[`border${side}Width`]);
  }
}
