import type { ChatInfo, SendMessage } from '#/consultation/chat/chatProvider';
import { chatsWaiting, endUnsentNotice } from '#/consultation/chat/outbox';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isSameId } from '#/core/utils/ids';
import { openHostedChat } from './hostedChat';
import { openLiveChat } from './liveChat';
import { runChat } from './session';

const unseen = { onChangeState() {}, onMessagesChange() {}, onDoneLoading() {} };

/** At a start: a text that waited for a line when the app closed goes out, also when nobody opens its chat. */
export function sendLeftTexts(): void {
  // The phone may have ended the app behind another one. Its notice asks for what has been done now.
  endUnsentNotice();
  const request = Constants.store?.getState().consultation;
  for (const [key, { isHosted, isLive }] of chatsWaiting()) {
    // Only the flow knows the room of a live chat. Without one that is found to be over, and its member is told.
    const chat = isSameId(request?.id, key) ? request?.chat : undefined;
    const open = isHosted ? openHostedChat : openLiveChat;
    // No consultation can tell that a programme's is over.
    const isProgramme = key.startsWith('CDM_');
    const chatInfo = isProgramme ? { groupId: key, cdmChatService: {} } : { consultationId: key, chat };
    runChat(open, { chatInfo, offlineChat: !isLive, ...unseen }).leave();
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
