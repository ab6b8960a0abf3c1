import type { SampleName } from '../../local/data/members';
import { personRecord } from '../../local/main/personRecord';
import type { Member } from '../../local/types';
import { ownPhr, type World } from '../../local/world';

export type Edition = 'main' | 'pregnancy';
export type Visitor = SampleName | 'guest';

/** What a row can build its parameters from. */
export type Setting = {
  world: World;
  /** Who is signed in. For a guest: the edition's usual member, as somebody who has an account. */
  member: Member;
  /** The local service's address. */
  url: string;
};

/** One way to open a screen. `{}` opens it without parameters, for the edition's usual member. */
export type Sample<Params = object> = {
  /** Tells several samples of one route apart. */
  name?: string;
  as?: Visitor;
  /** Only this edition has a way to the screen. */
  edition?: Edition;
  /** Puts into the world what the screen is about, before it opens. */
  prepare?: (setting: Setting) => void;
  /** Plain data. A function among it reaches the screen as one that does nothing. */
  params?: (setting: Setting) => Params;
  /** The screen has no text of its own, on purpose. */
  isWordless?: true;
};

/** A feature's rows, by route name. */
export type Samples = Record<string, Sample | Sample[]>;

export const doNothing = () => {};

/** A person of the health record as the servers send them: the member's own unless another is named. */
export function sentPerson({ world, member }: Setting, phrId?: number) {
  const person = phrId ? world.persons.find((one) => one.phr_id === phrId) : ownPhr(world, member);
  if (!person) throw new Error(`The world has no person ${phrId ?? `of member ${member.member_id}`}.`);
  return { phr: personRecord(world, person), phrId: person.phr_id };
}
