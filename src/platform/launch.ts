/** Starts the app at once: a phone may have run its script only to hand over a push message. */
export function launch(start: () => void): void {
  start();
}
