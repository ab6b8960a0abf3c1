import type { ChatInfo, SendMessage } from '#/consultation/chat/chatProvider';
import { hostedChatsWaiting } from '#/consultation/chat/outbox';
import { currentMember } from '#/core/session/currentMember';
import { openHostedChat } from './hostedChat';
import { openLiveChat } from './liveChat';
import { runChat } from './session';

const unseen = { onChangeState() {}, onMessagesChange() {}, onDoneLoading() {} };

/** At a start: a text that waited for a line when the app closed goes out, also when nobody opens its chat. */
export function sendLeftTexts(): void {
  for (const consultationId of hostedChatsWaiting()) {
    runChat(openHostedChat, { chatInfo: { consultationId }, offlineChat: true, ...unseen }).leave();
  }
}

/** For a photo that was picked in a chat, and is ready only after that was left. */
export function sendUnseen(chatInfo: ChatInfo, isLive: boolean, ...message: Parameters<SendMessage>): void {
  if (!currentMember()) return;
  const open = isLive ? openLiveChat : openHostedChat;
  const { chat, leave } = runChat(open, { chatInfo, offlineChat: !isLive, ...unseen });
  chat.sendMessage?.(...message);
  leave();
}
