import type { Untyped } from './handset';

/** A native view, as the app's renderer made it. */
export type View = {
  tag: number;
  type: string;
  sent: Untyped;
  fiber: Untyped;
  children: View[];
  /** How much larger than usual the phone's owner wants texts. */
  textScale: number;
};

/** All that the app gave a view, its event handlers too. */
export const propsOf = (view: View): Untyped => view.fiber.stateNode?.canonical?.currentProps ?? view.sent;

export const within = (views: View[], inside = (view: View) => view.children): View[] =>
  views.flatMap((view) => [view, ...within(inside(view), inside)]);

export const textOf = (view: View): string =>
  view.type === 'RCTRawText' ? view.sent.text : view.children.map(textOf).join('');

/** The text of a view that is a paragraph. */
export const wordsOf = (view: View) => (view.type === 'RCTText' ? textOf(view) : undefined);
