import { addPregnancy } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';

/** Takes up the pregnancy that a guest or a father entered on this phone. */
export async function restorePregnancy(dispatch: AppDispatch): Promise<void> {
  try {
    const pregnancy = JSON.parse((await keyValue.get('pregnancyInfo')) ?? 'null');
    if (pregnancy) dispatch(addPregnancy(pregnancy));
  } catch {
    // A record that can't be read is none.
  }
}
