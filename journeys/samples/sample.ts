import type { SampleName } from '../../local/data/members';
import { personRecord } from '../../local/main/personRecord';
import type { Member } from '../../local/types';
import { ownPhr, type World } from '../../local/world';
import type { PhrPerson } from '../../src/core/records/health';
import type { PlainRouteName, RouteName, RouteParams } from '../../src/core/routes';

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
export type Sample<Params = object | undefined> = {
  /** Tells several samples of one route apart. */
  name?: string;
  as?: Visitor;
  /** Only this edition has a way to the screen. */
  edition?: Edition;
  /** Puts into the world what the screen is about, before it opens. */
  prepare?: (setting: Setting) => void;
  /** Puts into the app's store what the screen before it would have left there. */
  action?: { type: string; payload?: unknown };
  /** The screen that reads what this one shows. It is opened first, with the same parameters. */
  after?: RouteName;
  /** Plain data. A function among it reaches the screen as one that does nothing. */
  params?: (setting: Setting) => Params;
  /** The screen has no text of its own, on purpose. */
  isWordless?: true;
  /** The screen shows a spinner until something else happens. */
  isWaiting?: true;
  /** The screen offers no way back, on purpose. */
  isOneWay?: true;
  /** Two of its controls side by side lead to the same place, and have one name. */
  repeats?: true;
  /** It only ever stands in a sheet, which keeps it clear of the phone's clock. */
  isPanel?: true;
};

type SampleOf<Name extends RouteName> = Sample<RouteParams[Name]> &
  (Name extends PlainRouteName ? unknown : { params: unknown });

/** A feature's rows, by route name. */
export type Samples = { [Name in RouteName]?: SampleOf<Name> | SampleOf<Name>[] };

/** Stands for any function among the parameters. It is never called here. */
export const doNothing = (() => {}) as () => never;

/** A person of the health record as the servers send them: the member's own unless another is named. */
export function sentPerson({ world, member }: Setting, phrId?: number) {
  const person = phrId ? world.persons.find((one) => one.phr_id === phrId) : ownPhr(world, member);
  if (!person) throw new Error(`The world has no person ${phrId ?? `of member ${member.member_id}`}.`);
  return { phr: personRecord(world, person) as PhrPerson, phrId: person.phr_id };
}
