import type { PhrId } from '#/core/records/health';
import { personOf, wholeFamily } from '#/core/session/family';
import { givenName } from '#/core/utils/people';
import { accountOwner, isOwnPerson } from './relations';

type Named = { phr_id?: PhrId | null; name?: string | null };

/** Who signed up by phone has told no name: they are called the owner of the account. */
function unnamed({ phr_id }: Named): string | undefined {
  const person = personOf(phr_id);
  return person && isOwnPerson(person) ? accountOwner(person.gender) : undefined;
}

/** A person's whole name, to be shown. */
export const personName = (person: Named = {}): string | undefined => person.name?.trim() || unnamed(person);

/** The same by `shortName`. */
export const shortPersonName = (person: Named = {}): string | undefined =>
  shortName(person.name) ?? unnamed(person);

/** A person's given name, and as much of the rest as tells them from everybody else of the account. */
export function shortName(name?: string | null): string | undefined {
  const whole = name?.trim() ?? '';
  const others = wholeFamily().filter((person) => person.name?.trim() !== whole);
  let short = givenName(whole);
  while (short && others.some((person) => `${person.name?.trim()} `.startsWith(`${short} `))) {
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
  return person && !isOwnPerson(person) ? shortName(person.name) : undefined;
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
