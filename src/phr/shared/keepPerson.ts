import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { awaitChild, updateCurrentPhr, updateUserField } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { isChild } from '#/phr/shared/relations';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';

/**
 * Shows what the server has of a person wherever that person is shown. Only somebody new is added to the list: the
 * pregnancy edition's leaves others out.
 */
export function keepPerson(saved: PhrPerson, isNew = false): void {
  const { store } = Constants;
  const state = store?.getState();
  const member = state?.loggedUser;
  if (!store || !state || !member || !saved.phr_id) return;

  if (isNew && isChild(saved)) store.dispatch(awaitChild(false));
  const isSaved = (person?: PhrPerson | null) => isSameId(person?.phr_id, saved.phr_id);
  // An id that came with a link is a text, and the lists compare numbers.
  const merged = (person: PhrPerson) => ({ ...person, ...saved, phr_id: person.phr_id });
  const withSaved = (persons: PhrPerson[]) => persons.map((one) => (isSaved(one) ? merged(one) : one));
  const { phrs = [], unlisted = [], myPhr } = member;
  store.dispatch(
    updateUserField({
      ...(phrs.some(isSaved) && { phrs: withSaved(phrs) }),
      ...(unlisted.some(isSaved) && { unlisted: withSaved(unlisted) }),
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
