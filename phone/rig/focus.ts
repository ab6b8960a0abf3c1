import { nameOf } from '../layout/faults';
import type { Layer } from '../layout/layers';
import type { Screen } from './screen';
import type { View } from './view';

export const topOf = (layers: Layer[]): number | undefined => layers.at(-1)?.view.tag;

/** Follows a screen reader's focus into what opens over a screen, and back to what has opened it. */
export class Focus {
  /** What was pressed to open a layer, by the layer's tag. */
  private openers = new Map<number, View>();

  constructor(private screen: Screen) {}

  /** What is wrong while a layer is open. The focus is on the view with this tag. */
  faultsIn({ reached, parts }: Layer, focused: number): string[] {
    const faults = reached.map((view) => `${nameOf(view)} is covered, and can still be reached`);
    return parts.has(focused) ? faults : [...faults, 'A layer is open, and the focus is not in it'];
  }

  /** What is wrong after a press that has opened or closed a layer. */
  faultsAfter(pressed: View, before: Layer[], focused: number): string[] {
    const after = this.screen.layers();
    const closed = before.find(({ view }) => !after.some((layer) => layer.view.tag === view.tag));
    const opened = closed ? undefined : after.at(-1);
    if (opened) {
      this.openers.set(opened.view.tag, pressed);
      return this.faultsIn(opened, focused);
    }
    const opener = closed && after.length === 0 && this.openers.get(closed.view.tag);
    if (!opener || !this.screen.shown().some(({ tag }) => tag === opener.tag)) return [];
    return this.screen.isWithin(opener.tag, focused) ? [] : [`The focus did not return to ${nameOf(opener)}`];
  }
}
