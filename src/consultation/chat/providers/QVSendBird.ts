import type { ChatProviderProps } from '#/consultation/chat/chatProvider';
import { openHostedChat } from './hostedChat';
import { useChatSession } from './session';

/** Carries a live, offline or programme chat over the hosted chat service. It draws nothing. */
export function QVSendBird(props: ChatProviderProps) {
  useChatSession(openHostedChat, props);
  return null;
}
