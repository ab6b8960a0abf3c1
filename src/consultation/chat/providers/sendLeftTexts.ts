import { hostedChatsWaiting } from '#/consultation/chat/outbox';
import { openHostedChat } from './hostedChat';
import { runChat } from './session';

const unseen = { onChangeState() {}, onMessagesChange() {}, onDoneLoading() {} };

/** At a start: a text that waited for a line when the app closed goes out, also when nobody opens its chat. */
export function sendLeftTexts(): void {
  for (const consultationId of hostedChatsWaiting()) {
    runChat(openHostedChat, { chatInfo: { consultationId }, offlineChat: true, ...unseen }).leave();
  }
}
