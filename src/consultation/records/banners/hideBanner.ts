import { storedTexts } from '#/core/utils/storedValue';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';

export type BannerName = 'Follow Up' | 'Call Completion' | 'Labs' | 'Drugs';
/** A "not now" to an advice whose day has not come ends with that day. */
export type Dismissal = BannerName | 'Follow Up Before Its Day';

type Id = number | string;

const keyOf = (consultationId: Id) => `consultationStoredBanners_${consultationId}` as const;

/** One write after the other, or the second of two would undo the first. */
let writing = Promise.resolve();

/** Remembers that the member has dealt with this banner of a consultation. */
export function hideBanner(consultationId: Id, name: Dismissal): void {
  const append = async () =>
    keyValue.set(
      keyOf(consultationId),
      JSON.stringify([...(await storedTexts(keyOf(consultationId))), name]),
    );
  writing = writing.then(() => quietly(append));
}

export async function hiddenBanners(consultationId: Id): Promise<string[]> {
  await writing;
  return storedTexts(keyOf(consultationId));
}
