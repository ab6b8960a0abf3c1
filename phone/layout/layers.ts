import { type View, wordsOf } from '../rig/view';
import { type Box, common, holds } from './box';
import { inDrawingOrder, type Placed } from './layOut';

/** What lies over a screen and can be used: its lowest view, all in it, and what a screen reader finds under it. */
export type Layer = { view: View; parts: Set<number>; reached: View[] };

type Around = { isHidden: boolean; holders: View[] };

/** So much of the screen makes a view a layer. The choices of a tab leave the tab bar free. */
const SHARE = 0.75;

const isPainted = (colour: unknown) => typeof colour === 'number' && colour >>> 24 > 0;

/** The layers over a phone's screen, the lowest first. */
export function layersOf(roots: Placed[], { width, height }: { width: number; height: number }): Layer[] {
  const screen: Box = { x: 0, y: 0, width, height };
  const layers: (Layer & { hasControls?: boolean })[] = [];
  let below: { view: View; box: Box; isHidden: boolean }[] = [];

  const look = (placed: Placed, around: Around) => {
    const { view, box } = placed;
    const { sent, type } = view;
    // One that still fades in is there already.
    if (sent.display === 'none') return;
    // A window of its own, in which the system holds the focus.
    if (type === 'RCTModalHostView') below = [];

    const seen = common(box, screen);
    // A spinner goes by itself.
    const isSpinner = sent.accessibilityRole === 'progressbar';
    const covers = !isSpinner && (isPainted(sent.backgroundColor) || sent.onClick);
    if (covers && seen.width * seen.height > SHARE * width * height) {
      const covered = below.filter((one) => holds(box, one.box) && !around.holders.includes(one.view));
      if (covered.length > 0) {
        const reached = covered.flatMap((one) => (one.isHidden ? [] : one.view));
        layers.push({ view, parts: new Set(), reached });
        below = below.filter((one) => !covered.includes(one));
      }
    }

    const layer = layers.at(-1);
    layer?.parts.add(view.tag);
    if (layer && sent.onClick && sent.accessible !== false) layer.hasControls = true;
    const isHidden =
      around.isHidden ||
      sent.accessibilityElementsHidden === true ||
      sent.importantForAccessibility === 'no-hide-descendants';
    const isFound = (wordsOf(view)?.trim() || sent.onClick) && sent.accessible !== false;
    if (isFound && seen.width > 0 && seen.height > 0) below.push({ view, box: seen, isHidden });
    for (const child of inDrawingOrder(placed)) look(child, { isHidden, holders: [...around.holders, view] });
  };

  for (const root of roots) look(root, { isHidden: false, holders: [] });
  return layers.filter(({ hasControls }) => hasControls);
}
