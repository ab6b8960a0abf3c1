/*
 * Lists a member's notifications, marks them as seen and opens single ones. Every route starts
 * from `mine` and sends rows through `shown`, which turns the stored `seen` and `opened` flags
 * into one `status`. The flags are set on the stored objects, so the next list reflects them.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { asText, meets, sorted } from '../query';
import { answer, paged, queryOf, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Notification } from '../types';
import type { World } from '../world';

/** The notification centre of the signed-in member; a guest has none. */
export function notificationRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context): Notification[] => {
    const member = sessions.guestOrMember(c);
    return world.notifications.filter((one) => one.member_id === member?.member_id);
  };

  // To count the unseen, the app asks for status 0. A row, though, says 1 until it is opened.
  const shown = ({ seen: _seen, opened, ...notification }: Notification) => ({
    ...notification,
    status: opened ? 2 : 1,
  });

  routes.get('/notifications', (c) => {
    const { filter, status, type, sort } = queryOf(c);
    // The nested `status` is taken out here so that `meets` does not compare it with the rows; of
    // its values only 0 has an effect.
    const { status: nested, ...conditions } = typeof filter === 'object' ? filter : {};
    const unseenOnly = asText(status) === '0' || asText(nested) === '0';
    const rows = mine(c)
      .filter((one) => !unseenOnly || !one.seen)
      .filter((one) => meets(one, { ...conditions, ...(type && { type }) }));
    return paged(c, sorted(rows.map(shown), asText(sort)));
  });

  routes.post('/notifications/seen', (c) => {
    for (const notification of mine(c)) notification.seen = true;
    return answer(c, { success: true });
  });

  routes.get('/notifications/:id', (c) => {
    const notification = mine(c).find((one) => one._id === c.req.param('id'));
    if (!notification) refuse(404, text('هذا الإشعار غير موجود.', 'There is no such notification.'));
    // Both flags are set before `shown` runs, so this very answer already says status 2.
    Object.assign(notification, { seen: true, opened: true });
    return answer(c, shown(notification));
  });

  return routes;
}
