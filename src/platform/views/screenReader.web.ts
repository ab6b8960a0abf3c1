import type { HostInstance } from 'react-native';

let region: HTMLElement | undefined;

document.addEventListener('keydown', pressBySpace);

/** A browser's own boxes and choices take the space key as well as Enter. Those of the app would scroll the page. */
function pressBySpace(event: KeyboardEvent): void {
  const { key, repeat, target } = event;
  const isChoice =
    target instanceof HTMLElement &&
    target.matches('div:is([role=checkbox], [role=radio], [role=switch], [role=tab])');
  if (key !== ' ' || !isChoice) return;
  event.preventDefault();
  if (!repeat) target.click();
}

export function say(text: string): void {
  region ??= liveRegion();
  // A line of its own, or a browser would keep silent about a text that is the same as the last.
  const line = document.createElement('p');
  line.textContent = text;
  region.replaceChildren(line);
}

/** No browser tells. */
export const useIsScreenReaderOn = () => false;

export const useIsMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** Closed, so that nothing but a screen reader finds what stands on the page a second time. */
function liveRegion(): HTMLElement {
  const host = document.createElement('div');
  host.style.cssText = 'position: absolute; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
  const live = document.createElement('div');
  live.ariaLive = 'polite';
  host.attachShadow({ mode: 'closed' }).append(live);
  document.body.append(host);
  return live;
}

export const SCREEN_SETTLES_MS = 0;

/** A browser knows where its focus is. */
export function notePress(): void {}

export function whereFocusIs(): () => void {
  const before = document.activeElement;
  return () => {
    // A choice in the layer may have sent the focus to a field behind it.
    const now = document.activeElement;
    if (now?.matches('input, textarea') && !now.closest('[aria-modal]')) return;
    if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
  };
}

export function focusOn(view: HostInstance, whole: HostInstance | null = view): void {
  const element = view as unknown as HTMLElement;
  // A field inside may have taken the focus as the layer opened.
  if ((whole as unknown as HTMLElement).contains(document.activeElement)) return;
  if (!element.hasAttribute('tabindex')) element.tabIndex = -1;
  element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

/** A click moves the focus too. */
export const isFocusByKeyboard = (view: HostInstance) =>
  (view as unknown as HTMLElement).matches(':focus-visible');

export const outOfReach = (isCovered: boolean) => ({ 'aria-hidden': isCovered, inert: isCovered });
