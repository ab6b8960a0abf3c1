import type { PhrPerson } from '#/core/records/health';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { isoDay } from '#/core/time/dates';
import { asOf, isLongOverdue } from './weeks';

/** The pregnancy that nobody has ended yet, as it stands today. What this phone has estimated is in nobody's record. */
export function pregnancyOf(person: PhrPerson = {}): Pregnancy | undefined {
  if (person.gender === 'male') return undefined;
  const running = runningPregnancy(person);
  return running && asOf(isoDay(), running);
}

/**
 * Whether somebody expects a child; undefined where nobody has said. The record has two fields for it, and either may be
 * behind the other: only this function weighs them.
 */
export function isPregnant(person: PhrPerson = {}): boolean | undefined {
  const pregnancy = pregnancyOf(person);
  if (pregnancy && !isLongOverdue(pregnancy)) return true;
  if (person.having_pregnancy === 'no') return false;
  // A "yes" beside a pregnancy that is over was said of that one.
  return person.having_pregnancy === 'yes' && !person.phrPregnancy ? true : undefined;
}
