import type { Pregnancy } from '#/core/records/pregnancy';
import { addPregnancy } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { storedValue } from '#/core/utils/storedValue';

/** Takes up the pregnancy that a guest or a father entered on this phone. */
export async function restorePregnancy(dispatch: AppDispatch): Promise<void> {
  const pregnancy = await storedValue<Pregnancy>('pregnancyInfo');
  if (pregnancy) dispatch(addPregnancy(pregnancy));
}
