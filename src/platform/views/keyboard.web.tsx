/** Smaller changes are the browser's own bars. */
const LOWEST_KEYBOARD = 120;

/** On a phone the keyboard covers a part of the page, which the browser then leaves out of the visible part. */
export function onKeyboardHeight(listener: (height: number) => void): () => void {
  const visible = window.visualViewport;
  let known = 0;
  const measure = () => {
    const covered = visible ? window.innerHeight - visible.height * visible.scale : 0;
    const height = covered < LOWEST_KEYBOARD ? 0 : Math.round(covered);
    if (height === known) return;
    known = height;
    listener(height);
  };
  visible?.addEventListener('resize', measure);
  return () => visible?.removeEventListener('resize', measure);
}

export function measureFocusedField(_listener: (top: number, bottom: number) => void): void {}

/** A browser's keyboard closes by itself. */
export function KeyboardBar(_: { id: string; doneLabel: string }) {
  return null;
}
