import type { ChatProviderProps } from '#/consultation/chat/chatProvider';
import { pending } from '#/core/pending';

export function QVOpenTok(_props: ChatProviderProps) {
  pending('QVOpenTok');
  return null;
}
