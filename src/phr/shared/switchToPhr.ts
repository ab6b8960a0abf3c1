import { navigationReset } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { updatePregnancyHomePage } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { keyValue } from '#/platform/storage/keyValue';
import { forgetChosenChild, readChosenChild } from '#/pregnancy/shared/chosenChild';

/** Turns the pregnancy edition's first tab to a child's pages. */
export async function switchToPhr(child: PhrPerson, dispatch: AppDispatch): Promise<void> {
  dispatch(updatePregnancyHomePage({ payload: true }));
  await keyValue.set('childSelected', JSON.stringify(child));
  navigationReset('QVChildPersonaTab', { index: 0, routes: [] });
}

/** Turns it back to the pregnancy. */
export function switchToPregnancyPage(navigation: { popToTop(): void }, dispatch: AppDispatch): void {
  leaveChild(dispatch);
  navigation.popToTop();
  navigationReset('QVPregnancyLifeTab', { index: 0, routes: [] });
}

/** The pages of a child who has been deleted, here or on another phone, must not go on showing. `left` are the others. */
export async function leaveDeletedChild(left: PhrPerson[], dispatch: AppDispatch): Promise<void> {
  const chosen = await readChosenChild();
  if (chosen && !left.some(({ phr_id }) => isSameId(phr_id, chosen.phr_id))) leaveChild(dispatch);
}

function leaveChild(dispatch: AppDispatch): void {
  dispatch(updatePregnancyHomePage({ payload: false }));
  forgetChosenChild();
}
