import { navigationReset } from '#/core/navigation';
import { updatePregnancyHomePage } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import type { PhrPerson } from '#/core/store/types';
import { keyValue } from '#/platform/keyValue';

/** Turns the pregnancy edition's first tab to a child's pages. */
export async function switchToPhr(
  child: PhrPerson,
  _navigation: unknown,
  dispatch: AppDispatch,
): Promise<void> {
  dispatch(updatePregnancyHomePage({ payload: true }));
  await keyValue.set('childSelected', JSON.stringify(child));
  navigationReset('QVChildPersonaTab', { index: 0, routes: [] });
}
