import { AppState } from 'react-native';

let departures = 0;
AppState.addEventListener('change', (state) => {
  if (state === 'background') departures += 1;
});

const back = () =>
  new Promise<void>((resolve) => {
    if (AppState.currentState !== 'background') return resolve();
    const subscription = AppState.addEventListener('change', () => {
      subscription.remove();
      resolve();
    });
  });

function isLost(reply: unknown): boolean {
  const { code, data } = Object(reply);
  return (code ?? Object(data).code) === 408;
}

/**
 * Reads again what was lost while the member was away: a phone stops what an app does in the background, so that the
 * line seems broken to whoever comes back.
 */
export async function readThroughAbsence<Reply>(read: () => Promise<Reply>): Promise<Reply> {
  const before = departures;
  const reply = await read();
  if (departures === before || !isLost(reply)) return reply;
  await back();
  return readThroughAbsence(read);
}
