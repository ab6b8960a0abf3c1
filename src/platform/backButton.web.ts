/** The state of the one entry that the app adds to the browser's history, for its Back to stay in the page. */
const OWN_ENTRY = 'holdsBack';

let listeners: (() => boolean)[] = [];
let hasOwnEntry = window.history.state === OWN_ENTRY;

window.addEventListener('popstate', onHistoryMove);
document.addEventListener('keydown', onKeyDown);

/** The browser's Back and the Escape key stand for the phone's back button. */
export function onBackButton(listener: () => boolean): () => void {
  listeners = [listener, ...listeners];
  if (!hasOwnEntry) window.history.pushState(OWN_ENTRY, '');
  hasOwnEntry = true;
  return () => {
    listeners = listeners.filter((other) => other !== listener);
  };
}

function onHistoryMove({ state }: PopStateEvent): void {
  if (state === OWN_ENTRY) {
    hasOwnEntry = true;
  } else if (hasOwnEntry) {
    onBrowserBack();
  }
}

function onBrowserBack(): void {
  if (press()) {
    // Not a new entry: the browser's Back skips a page that has added one without being touched since.
    window.history.forward();
  } else {
    hasOwnEntry = false;
    window.history.back();
  }
}

function onKeyDown(event: KeyboardEvent): void {
  if (event.key === 'Escape' && !event.defaultPrevented && !event.repeat) press();
}

function press(): boolean {
  return listeners.some((listener) => listener());
}

/** A page can't close itself: the browser's Back leaves it. */
export const exitApp: (() => void) | undefined = undefined;
