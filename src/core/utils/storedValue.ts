import type { Entry } from '#/platform/storage/entries';
import { keyValue } from '#/platform/storage/keyValue';

/** What a text of JSON says; nothing for one that can't be read. */
export function readJson<Value>(text: string | null | undefined): Value | undefined {
  try {
    return JSON.parse(text ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}

/** An entry of the general store that was written as JSON. A damaged one is as good as none. */
export const storedValue = async <Value>(entry: Entry): Promise<Value | undefined> =>
  readJson(await keyValue.get(entry));

/** The same of a list of texts. */
export async function storedTexts(entry: Entry): Promise<string[]> {
  const texts = await storedValue<unknown[]>(entry);
  return Array.isArray(texts) ? texts.filter((text) => typeof text === 'string') : [];
}

/** Whether something was stored less than so long ago. What a phone's clock dates ahead is as good as old. */
export const isRecent = (storedAt: unknown, life: number): boolean =>
  Math.abs(Date.now() - Number(storedAt)) < life;
