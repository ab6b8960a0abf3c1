import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { updateCurrentPhr, updateUserField } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';

/**
 * Shows what the server has of a person wherever that person is shown. The member's record is read afresh after each
 * change as well, but that can fail, and a form opened with the old values would save them again. Only somebody new
 * is added to the list: the pregnancy edition's holds the children alone.
 */
export function keepPerson(saved: PhrPerson, isNew = false): void {
  const { store } = Constants;
  const state = store?.getState();
  const member = state?.loggedUser;
  if (!store || !state || !member || !saved.phr_id) return;

  const isSaved = (person?: PhrPerson | null) => isSameId(person?.phr_id, saved.phr_id);
  // An id that came with a link is a text, and the lists compare numbers.
  const merged = (person: PhrPerson) => ({ ...person, ...saved, phr_id: person.phr_id });
  const { phrs = [], myPhr } = member;
  store.dispatch(
    updateUserField({
      ...(phrs.some(isSaved) && { phrs: phrs.map((one) => (isSaved(one) ? merged(one) : one)) }),
      ...(isNew && !phrs.some(isSaved) && { phrs: [...phrs, saved] }),
      ...(myPhr && isSaved(myPhr) && { myPhr: merged(myPhr) }),
    }),
  );
  const { inProgressPHR } = state.phrData;
  if (inProgressPHR && isSaved(inProgressPHR)) store.dispatch(updateCurrentPhr(merged(inProgressPHR)));

  // The pregnancy edition keeps a copy of the child whose pages it shows.
  quietly(async () => {
    const chosen = await readChosenChild();
    if (chosen && isSaved(chosen)) await keyValue.set('childSelected', JSON.stringify(merged(chosen)));
  });
}
