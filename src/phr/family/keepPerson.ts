import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { updateUserField } from '#/core/store/actions';
import { quietly } from '#/platform/quietly';
import { keyValue } from '#/platform/storage/keyValue';
import { readChosenChild } from '#/pregnancy/shared/chosenChild';

/**
 * Shows a saved person everywhere at once. The member's record is read afresh after each change as well, but that
 * can fail, and a form opened with the old values would save them again.
 */
export function keepPerson(saved: PhrPerson | undefined): void {
  const { store } = Constants;
  const member = store?.getState().loggedUser;
  if (!member || !saved?.phr_id) return;

  const isSaved = (person?: PhrPerson | null) => person?.phr_id === saved.phr_id;
  const persons = member.phrs ?? [];
  const phrs = persons.some(isSaved)
    ? persons.map((person) => (isSaved(person) ? { ...person, ...saved } : person))
    : [...persons, saved];
  store?.dispatch(
    updateUserField({ phrs, ...(isSaved(member.myPhr) && { myPhr: { ...member.myPhr, ...saved } }) }),
  );

  // The pregnancy edition keeps a copy of the child whose pages it shows.
  quietly(async () => {
    const chosen = await readChosenChild();
    if (isSaved(chosen)) await keyValue.set('childSelected', JSON.stringify({ ...chosen, ...saved }));
  });
}
