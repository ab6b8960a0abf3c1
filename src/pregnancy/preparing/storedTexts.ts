import { keyValue } from '#/platform/storage/keyValue';

/** Lists that belong to the phone and to no member, so that they outlast a logout. */
type ListName = 'LikedNamesList' | 'addedItems';

export async function readTexts(list: ListName): Promise<string[]> {
  try {
    const stored: unknown = JSON.parse((await keyValue.get(list)) ?? '[]');
    return Array.isArray(stored) ? stored.filter((text) => typeof text === 'string') : [];
  } catch {
    return [];
  }
}

export const writeTexts = (list: ListName, texts: string[]) => keyValue.set(list, JSON.stringify(texts));
