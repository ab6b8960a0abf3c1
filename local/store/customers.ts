import type { Context } from 'hono';

import { Refusal } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';

/** The member whose customer token came with a request to the store. The app looks for these refusals' own words. */
export function customerOf(c: Context, sessions: Sessions): Member {
  const member = sessions.guestOrMember(c);
  if (member) return member;
  throw new Refusal(401, {
    message: "The consumer isn't authorized to access %resources.",
    parameters: { resources: 'self' },
  });
}

export function noSuchEntity(fieldName: string, fieldValue: unknown): never {
  throw new Refusal(404, {
    message: 'No such entity with %fieldName = %fieldValue',
    parameters: { fieldName, fieldValue },
  });
}
