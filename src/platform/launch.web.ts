/**
 * Starts the app when its script has been run to the end. The first style makes a browser throw, and to say where,
 * it would read every function anew that is still running: under the script itself, that is the whole app.
 */
export function launch(start: () => void): void {
  queueMicrotask(start);
}
