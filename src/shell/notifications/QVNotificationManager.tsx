import { useEffect } from 'react';

import { stackRoutes } from '#/core/navigation';
import { notices } from '#/platform/notices';
import { keyValue } from '#/platform/storage/keyValue';
import { type PushMessage, push } from '#/platform/vendors/push';
import { showToast } from '#/ui/overlays/toast';
import { followMessage, isOfChat } from './followMessage';
import { handleNotification } from './handleNotification';
import { trackReceived } from './trackReceived';

/** The first screen comes before the messages. */
const BEFORE_LISTENING = 500;

/** Opens what a tapped push message names, and shows the messages that come while the app is open. */
export function QVNotificationManager() {
  useEffect(() => {
    push.initial().then((message) => message && openMessage(message));

    const ends: (() => void)[] = [];
    const timer = setTimeout(() => {
      ends.push(
        push.register((token) => void keyValue.set('deviceToken', token)),
        push.onMessage(showMessage),
        push.onTap(openMessage),
        notices.onTap((data) => openMessage({ data })),
      );
    }, BEFORE_LISTENING);
    return () => {
      clearTimeout(timer);
      for (const end of ends) end();
    };
  }, []);

  return null;
}

function openMessage(message: PushMessage): void {
  const payload = payloadOf(message);
  followMessage(payload);
  handleNotification(payload);
}

function showMessage(message: PushMessage): void {
  const payload = payloadOf(message);
  followMessage(payload);
  if (isOfOpenChat(payload)) return;
  trackReceived(payload);

  // What the phone itself would have shown comes first.
  const title = message.title || payload.title || payload.message;
  const body = message.body || payload.body;
  // Some messages carry data alone.
  if (!title && !body) return;
  showToast(title ?? '', { body, onPress: () => handleNotification(payload) });
}

/** The user reads these where they are. */
const isOfOpenChat = (payload: Record<string, string>): boolean =>
  isOfChat(payload) && stackRoutes().some(({ name }) => name === 'QVNewChat');

/** The texts that the phone would show, under the message's own fields. */
function payloadOf({ title, body, data }: PushMessage): Record<string, string> {
  return { ...(title && { title }), ...(body && { body }), ...data };
}
