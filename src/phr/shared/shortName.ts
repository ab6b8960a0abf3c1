import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { inOwnDirection } from '#/core/text/asWritten';
import { beginsWith, isSameName } from '#/core/text/matchesTyped';
import { writtenDay } from '#/core/utils/dates';
import { givenName } from '#/core/utils/people';
import { ageText } from './age';
import { accountOwner, isOwnPerson } from './relations';

type Named = { phr_id?: PhrId | null; name?: string | null };

/** A person's whole name, to be shown. */
export const personName = (person: Named = {}) => shownAs(person.name?.trim(), person);

/** A person's given name, and as much of the rest as tells them from everybody else of the account. */
export function shortName(person: Named = {}): string | undefined {
  const whole = person.name?.trim() ?? '';
  const others = wholeFamily().filter(({ name }) => !isSameName(name, whole));
  let short = givenName(whole);
  while (short && others.some(({ name }) => beginsWith(name, short ?? ''))) {
    const next = givenName(whole.slice(short.length));
    if (!next) break;
    short = `${short} ${next}`;
  }
  return shownAs(short, person);
}

/**
 * Who signed up by phone has told no name, and is called the owner of the account. Many a boy is named after his
 * grandfather: two of one whole name are told by their ages, and by their birthdays where those are the same.
 */
function shownAs(text: string | undefined, { phr_id, name }: Named): string | undefined {
  const person = personOf(phr_id);
  if (!text) return person && isOwnPerson(person) ? accountOwner(person.gender) : undefined;
  const birth = person?.date_of_birth;
  const namesakes = wholeFamily().filter((one) => isSameName(one.name, name));
  const ofOneAge = namesakes.filter((one) => ageText(one.date_of_birth) === ageText(birth));
  const told = ofOneAge.length > 1 ? writtenDay(birth) : namesakes.length > 1 && ageText(birth);
  return told ? inOwnDirection(`${text} (${told})`) : text;
}

const ownerName = (phrId?: PhrId) => shortName(personOf(phrId));

/** Says of something whose it is. What is the member's own is named without. */
export function otherName(phrId?: PhrId): string | undefined {
  const person = personOf(phrId);
  return person && !isOwnPerson(person) ? shortName(person) : undefined;
}

/** Says who takes a medicine. The phones of one account ring for all of its persons, so that its owner is named as well. */
export function takerName(phrId?: PhrId): string | undefined {
  return wholeFamily().length > 1 ? ownerName(phrId) : otherName(phrId);
}

/** For what may be deleted: the name of its owner stands there always, since families share an account. */
export function withOwner(what: string, phrId?: PhrId): string {
  const owner = ownerName(phrId);
  return owner ? inOwnDirection(`${what} (${owner})`) : what;
}
