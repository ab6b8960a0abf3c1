import { currentMember } from '#/core/session/currentMember';
import { givenName } from '#/core/utils/people';

/** A person's given name, and as much of the rest as tells them from everybody else of the account. */
export function shortName(name?: string | null): string | undefined {
  const whole = name?.trim() ?? '';
  const others = currentMember()?.phrs?.filter((person) => person.name?.trim() !== whole) ?? [];
  let short = givenName(whole);
  while (short && others.some((person) => `${person.name?.trim()} `.startsWith(`${short} `))) {
    const next = givenName(whole.slice(short.length));
    if (!next) break;
    short = `${short} ${next}`;
  }
  return short;
}
