import type { ChatProviderProps } from '#/consultation/chat/chatProvider';
import { openLiveChat } from './liveChat';
import { useChatSession } from './session';

/** Carries a running consultation over the live-chat server. It draws nothing. */
export function QVRocketChat(props: ChatProviderProps) {
  useChatSession(openLiveChat, props);
  return null;
}
