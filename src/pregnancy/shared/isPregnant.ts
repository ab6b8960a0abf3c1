import type { PhrPerson } from '#/core/records/health';
import { type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import { Constants } from '#/core/settings/constants';
import { isoDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { asOf, isLongOverdue } from './weeks';

/** The pregnancy that nobody has ended yet, as it stands today. The member's may be an estimate of this phone. */
export function pregnancyOf(person: PhrPerson = {}): Pregnancy | undefined {
  if (person.gender === 'male') return undefined;
  const held = Constants.store?.getState().pregnancy;
  const isHers = held?.pregnancyType && isSameId(person.phr_id, ownPerson()?.phr_id);
  const running = runningPregnancy(person) ?? (isHers ? held : undefined);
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
