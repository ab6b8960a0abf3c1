import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { beginsWith, isSameName } from '#/core/text/matchesTyped';
import { isSameId } from '#/core/utils/ids';
import { givenName } from '#/core/utils/people';
import { ageText } from './age';
import { accountOwner, isOwnPerson } from './relations';

type Named = { phr_id?: PhrId | null; name?: string | null };

/** Who signed up by phone has told no name: they are called the owner of the account. */
function unnamed({ phr_id }: Named): string | undefined {
  const person = personOf(phr_id);
  return person && isOwnPerson(person) ? accountOwner(person.gender) : undefined;
}

/** Many a boy is named after his grandfather: two of one whole name are told by their ages. */
function shownAs(text: string | undefined, { phr_id, name }: Named): string | undefined {
  if (!text) return unnamed({ phr_id });
  const isNamesake = (other: Named) =>
    !isSameId(other.phr_id ?? undefined, phr_id ?? undefined) && isSameName(other.name, name);
  const age = wholeFamily().some(isNamesake) && ageText(personOf(phr_id)?.date_of_birth);
  return age ? `${text} (${age})` : text;
}

/** A person's whole name, to be shown. */
export const personName = (person: Named = {}) => shownAs(person.name?.trim(), person);

/** The same by `shortName`. */
export const shortPersonName = (person: Named = {}) => shownAs(shortName(person.name), person);

/** A person's given name, and as much of the rest as tells them from everybody else of the account. */
export function shortName(name?: string | null): string | undefined {
  const whole = name?.trim() ?? '';
  const others = wholeFamily().filter(({ name: other }) => !isSameName(other, whole));
  let short = givenName(whole);
  while (short && others.some((person) => beginsWith(person.name, short ?? ''))) {
    const next = givenName(whole.slice(short.length));
    if (!next) break;
    short = `${short} ${next}`;
  }
  return short;
}

const ownerName = (phrId?: PhrId) => shortPersonName(personOf(phrId));

/** Says of something whose it is. What is the member's own is named without. */
export function otherName(phrId?: PhrId): string | undefined {
  const person = personOf(phrId);
  return person && !isOwnPerson(person) ? shortPersonName(person) : undefined;
}

/** Says who takes a medicine. The phones of one account ring for all of its persons, so that its owner is named as well. */
export function takerName(phrId?: PhrId): string | undefined {
  return wholeFamily().length > 1 ? ownerName(phrId) : otherName(phrId);
}

/** For what may be deleted: the name of its owner stands there always, since families share an account. */
export function withOwner(what: string, phrId?: PhrId): string {
  const owner = ownerName(phrId);
  return owner ? `${what} (${owner})` : what;
}
