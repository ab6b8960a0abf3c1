import { storedTexts } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

const KEY = 'SearchHistory';
const LONGEST = 3;

/** Saves wait for each other, or the later of two would write over the earlier. */
let saving = Promise.resolve();

/** The texts that were searched last, the newest first. */
export function getHistory(): Promise<string[]> {
  return saving.then(() => storedTexts(KEY));
}

export function saveHistory(text?: string | null): void {
  if (!text) return;
  saving = saving.then(async () => {
    const history = await storedTexts(KEY);
    if (history.includes(text)) replaceInArray(history, history.indexOf(text), 0);
    else history.unshift(text);
    await keyValue.set(KEY, JSON.stringify(history.slice(0, LONGEST)));
  });
}

function replaceInArray<Item>(list: Item[], from: number, to: number): void {
  list.splice(to, 0, ...list.splice(from, 1));
}
