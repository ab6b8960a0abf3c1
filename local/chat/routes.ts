/*
 * Serves the parts of the chats that go through the main server: the accounts for both chat
 * servers, the list of consultations with an offline chat, a consultation's history and the
 * closing of its offline chat. The routes look up the signed-in member's consultation first and
 * reach the room by its id. The offline state is kept on the consultation row, which the room
 * shares, so a change here also counts on the chat servers.
 */
import { type Context, Hono } from 'hono';

import { momentText } from '../dates';
import { consultationsOf, ownConsultation } from '../owned';
import type { Row } from '../query';
import { answer, listed, paged, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { HOSTED_APP_ID } from './hostedServer';
import { hasOfflineChat } from './rooms';
import { setOfflineChat } from './samples';

/** A doctor's own member id in a chat's history. */
const DOCTOR = 7002;

/** A member's accounts on the chat servers. */
export function chatAccounts({ chats }: World, memberId: number): Row {
  // One token serves both chat servers. It is made at the first call and stays the same, so
  // signing in again doesn't shut out an open connection.
  const authToken = chats.tokenOf(memberId);
  return {
    sendBirdToken: { userId: String(memberId), authToken, appId: HOSTED_APP_ID },
    rocketChatToken: { authToken },
  };
}

/** What the main server knows of chats: their history, and those that go on after a consultation. */
export function chatRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => consultationsOf(world, sessions.member(c));
  const byId = (c: Context) => ownConsultation(world, sessions.member(c), c.req.param('id'));
  const roomOf = ({ consultation_id }: Row) => world.chats.rooms.get(String(consultation_id));

  routes.get('/consultations', async (c, next) => {
    // The presence of the value decides, so even `0` selects this list. Without it the request
    // passes on to the next handler for the path.
    if (!c.req.query('has_offline_chat_service')) return next();
    const rows = mine(c)
      .filter((one) => one.offlineChatService)
      .map((one) => ({ ...one, offline_chat_service_is_active: Number(hasOfflineChat(one)) }));
    return listed(c, rows);
  });

  routes.get('/consultations/:id/chat-history', (c) => {
    const consultation = byId(c);
    const senders = { member: consultation.member_id, doctor: DOCTOR, system: null };
    // A consultation that had no chat has no room, and its history is an empty page.
    const lines = roomOf(consultation)?.lines ?? [];
    return paged(
      c,
      lines.map(({ text, at, from }) => ({
        message: text,
        sent_time: momentText(at),
        member_id: senders[from],
      })),
    );
  });

  routes.put('/offline-chats/:id/close', (c) => {
    const consultation = byId(c);
    // A second closing ends here, because the first has set `is_active` to 0.
    if (!hasOfflineChat(consultation)) refuse(403, text('انتهت هذه المحادثة.', 'This chat is over.'));
    // From now on `isOpen` is false for a consultation that isn't in progress, and the hosted chat
    // refuses further messages. The lines stay readable.
    setOfflineChat(consultation, false);
    return answer(c, { success: true });
  });

  return routes;
}
