import type { screens } from '../rig/handset';
import { propsOf, type View, wordsOf } from '../rig/screen';
import type { Box, Placed } from './layOut';
import { paragraphOf } from './paragraph';

type Screen = (typeof screens)['usual'];
/** Which way a user can move what stands here. */
type Scrolls = { down: boolean; sideways: boolean };

/** Roundings, and the little that a picture may reach into the phone's own line. */
const SLACK = 2;
const INTO_CLOCK = 8;

/** Texts, controls and icons that a user can't read or reach where the phone places them. */
export function layoutFaults(roots: Placed[], screen: Screen): string[] {
  const faults = new Set<string>();

  const look = ({ view, box, children }: Placed, scrolls: Scrolls) => {
    const { sent, type } = view;
    if (sent.opacity === 0 || sent.display === 'none') return;
    if (wordsOf(view)?.trim() || sent.onClick || /^RNSVGSvgView/.test(type)) {
      for (const fault of faultsOf(view, box, scrolls, screen)) faults.add(`${nameOf(view)} ${fault}`);
    }
    const isScroll = type.endsWith('ScrollView');
    const isRow = isScroll && sent.flexDirection === 'row';
    const isDragged = sent.overflow === 'hidden' && sent.onMoveShouldSetResponder;
    const inside = {
      down: scrolls.down || (isScroll && !isRow),
      sideways: scrolls.sideways || isRow || isDragged,
    };
    for (const child of children) look(child, inside);
  };

  for (const root of roots) look(root, { down: false, sideways: false });
  return [...faults];
}

function faultsOf(view: View, { x, y, width, height }: Box, scrolls: Scrolls, screen: Screen): string[] {
  const faults: string[] = [];
  const [right, bottom] = [x + width, y + height];
  if (!scrolls.sideways && (x < -SLACK || right > screen.width + SLACK)) {
    faults.push(`reaches past the side: from ${x} to ${right}`);
  }
  if (!scrolls.down && bottom > screen.height + SLACK) faults.push(`ends below the screen, at ${bottom}`);
  if (height > 0 && y < screen.insets.top - INTO_CLOCK && bottom < screen.height / 2) {
    faults.push(`stands under the phone's clock, at ${y}`);
  }
  if (wordsOf(view)) {
    const words = paragraphOf(view, width);
    if (words.width > width + SLACK) faults.push(`is wider than its place: ${words.width} in ${width}`);
    if (words.height > height + SLACK) faults.push(`is higher than its place: ${words.height} in ${height}`);
  }
  return faults;
}

function nameOf(view: View): string {
  const { accessibilityLabel, testID } = propsOf(view);
  return `"${wordsOf(view) || accessibilityLabel || testID || view.type}"`;
}
