import { events } from '#/core/events';
import { noteChange, noteMessage } from '#/core/service/ledger';

export const isOfChat = ({ sendbird, notificationType }: Record<string, string>): boolean =>
  Boolean(sendbird) || notificationType === 'rocket_chat_msg';

/** An appointment may have been moved, or a doctor be there. What is written in a chat changes nothing else. */
export function followMessage(payload: Record<string, string>): void {
  events.emit('messageCame');
  if (isOfChat(payload)) noteChange(['notifications']);
  else noteMessage();
}
