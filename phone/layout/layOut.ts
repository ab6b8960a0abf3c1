import { loadYoga, type Node, type Yoga } from 'yoga-layout/load';

import type { Untyped } from '../rig/handset';
import type { View } from '../rig/view';
import type { Box } from './box';
import { lineHeightOf } from './fonts';
import { paragraphOf, scaleOf } from './paragraph';
import { applyStyle } from './style';

export type Placed = { view: View; box: Box; children: Placed[] };

/** The views in another one, from the back to the front. */
export const inDrawingOrder = ({ children }: Placed): Placed[] =>
  children.toSorted((one, other) => (one.view.sent.zIndex ?? 0) - (other.view.sent.zIndex ?? 0));

type Frame = { width: number; height: number };
/** The window, and where a screen begins that an iPhone shows as a sheet over the one before. */
type Window = Frame & { sheetTop?: number };

const MODAL = 'RCTModalHostView';
/** A drawing's parts, and what stands only for the system. */
const NOT_LAID_OUT = /^RNSVG(?!SvgView)|^RNSScreenStackHeader|^RCTInputAccessory|^RCTRawText|^RCTVirtualText/;

/** The size that a native view has by itself, in the width that there is. */
function ownSizeOf(view: View): ((room: number) => Frame) | undefined {
  const { fontFamily, fontSize, lineHeight } = view.sent;
  const wide = (height: number) => (room: number) => ({ width: Number.isFinite(room) ? room : 0, height });
  if (view.type === 'RCTText') {
    return (room) => {
      const { width, height } = paragraphOf(view, room);
      return { width: Math.min(width, room), height };
    };
  }
  if (/TextInput/.test(view.type))
    return wide((lineHeight ?? lineHeightOf(fontFamily, fontSize)) * scaleOf(view));
  if (view.type === 'RNCSlider') return wide(40);
  if (view.type === 'AndroidSwitch') return () => ({ width: 46, height: 27 });
  if (view.type === 'Switch') return () => ({ width: 51, height: 31 });
  return undefined;
}

let yoga: Yoga;

/** The layout engine comes as a file that must be loaded first. */
export async function loadLayoutEngine(): Promise<void> {
  yoga ??= await loadYoga();
}

/** Places all views as a phone does, with the same layout engine. */
export class Layout {
  constructor(
    private frame: Window,
    private isRtl: boolean,
    private seenOf: (view: View) => View[],
  ) {}

  place(roots: View[]): Placed[] {
    return roots.map((root) => this.placeRoot(root, { x: 0, y: 0 }));
  }

  private placeRoot(view: View, at: { x: number; y: number }): Placed {
    const { frame } = this;
    const config = yoga.Config.create();
    config.setPointScaleFactor(2);
    config.setErrata(yoga.ERRATA_ALL);
    const node = this.nodeOf(view, config);
    node.setWidth(frame.width);
    node.setHeight(frame.height);
    node.calculateLayout(frame.width, frame.height, this.isRtl ? yoga.DIRECTION_RTL : yoga.DIRECTION_LTR);
    const placed = this.read(view, node, at);
    node.freeRecursive();
    yoga.Config.destroy(config);
    return placed;
  }

  private read(view: View, node: Node, at: { x: number; y: number }): Placed {
    const placed = node.getComputedLayout();
    const box = { x: at.x + placed.left, y: at.y + placed.top, width: placed.width, height: placed.height };
    // A modal is a window of its own, over the whole screen.
    if (view.type === MODAL) {
      const children = this.partsOf(view).map((child) => this.placeRoot(child, { x: 0, y: 0 }));
      const { width, height } = this.frame;
      return { view, box: { x: 0, y: 0, width, height }, children };
    }
    const parts = node.getChildCount() === 0 ? [] : this.partsOf(view);
    return { view, box, children: parts.map((child, index) => this.read(child, node.getChild(index), box)) };
  }

  private partsOf(view: View): View[] {
    return this.seenOf(view).filter(({ type }) => !NOT_LAID_OUT.test(type));
  }

  private nodeOf(view: View, config: Untyped): Node {
    const node = yoga.Node.create(config);
    applyStyle(yoga, node, view.sent);
    if (this.frame.sheetTop && view.sent.stackPresentation === 'modal') {
      node.setPosition(yoga.EDGE_TOP, this.frame.sheetTop);
    }
    const size = ownSizeOf(view);
    if (view.type === MODAL) {
      node.setPositionType(yoga.POSITION_TYPE_ABSOLUTE);
    } else if (size) {
      node.setMeasureFunc((width, mode) =>
        size(mode === yoga.MEASURE_MODE_UNDEFINED ? Number.POSITIVE_INFINITY : width),
      );
    } else {
      this.partsOf(view).forEach((part, index) => {
        node.insertChild(this.nodeOf(part, config), index);
      });
    }
    return node;
  }
}
