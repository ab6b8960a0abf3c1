import type { Context } from 'hono';

import { answer, fieldsOf, refuse } from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import type { World } from '../world';

/** The route at which a member, known by the token in the query, gets the signature for a channel of their own. */
export function channelAuthorisation(
  world: World,
  sessions: Sessions,
  owns: (member: Member, channel: string) => boolean,
) {
  return async (c: Context): Promise<Response> => {
    const member = sessions.memberByToken(c.req.query('access-token') ?? '') ?? refuse(401, 'Unauthorized');
    const { socket_id, channel_name } = await fieldsOf(c);
    if (!owns(member, String(channel_name))) refuse(403, 'This channel is not yours.');
    return answer(c, { auth: world.realtime.sign(String(socket_id), String(channel_name)) });
  };
}
