import type { Os } from '../rig/handset';
import type { View } from '../rig/view';
import { type Box, common, grown, holds } from './box';

/** What a finger needs, by each system's own rules, and what it gets between neighbours that leave no room. */
const SIZE = { android: 48, ios: 44 };
const BETWEEN_NEIGHBOURS = 44;
/** Nearer ones leave no room. */
const CLOSE = 8;
const ROUNDING = 0.5;

type Target = { view: View; box: Box; touched: Box };

/** The room that a screen gives to fingers. */
export class Targets {
  private all: Target[] = [];

  add(view: View, box: Box): void {
    const more = view.sent.hitSlop ?? 0;
    const [left = 0, top = 0, right = 0, bottom = 0] = ['left', 'top', 'right', 'bottom'].map((side) =>
      typeof more === 'number' ? more : more[side],
    );
    this.all.push({ view, box, touched: grown(box, { left, top, right, bottom }) });
  }

  /** Those that are too small, with their size. */
  tooSmall(os: Os): { view: View; size: string }[] {
    return this.all.flatMap((target) => {
      const { width, height } = target.touched;
      const least = this.hasNeighbours(target) ? BETWEEN_NEIGHBOURS : SIZE[os];
      const isTooSmall = Math.min(width, height) < least - ROUNDING;
      return isTooSmall ? { view: target.view, size: `${width} × ${height}` } : [];
    });
  }

  private hasNeighbours({ view, box }: Target): boolean {
    const around = grown(box, { left: CLOSE, top: CLOSE, right: CLOSE, bottom: CLOSE });
    return this.all.some((other) => {
      const { width, height } = common(other.box, around);
      return other.view !== view && width * height > 0 && !holds(other.box, box) && !holds(box, other.box);
    });
  }
}
