import { useEffect, useRef } from 'react';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { previewOf } from '#/consultation/chat/messages';
import { announce } from '#/ui/text/announcements';

const isOwn = ({ dir }: ChatMessage) => dir === 'left';

/**
 * Has a screen reader say what the other side writes. Of the chat's history, which has come once it `isLoaded`, that
 * is what the member has not answered yet.
 */
export function useHeardAnswers(messages: readonly ChatMessage[], isLoaded: boolean, speaker: string): void {
  /** The ids of all that has been there. */
  const known = useRef(new Set<ChatMessage['msgId']>());

  useEffect(() => {
    if (!isLoaded) return;
    for (const message of unheard(messages, known.current).reverse()) {
      const text = previewOf(message.msg ?? '');
      announce(message.dir === 'right' ? `${speaker}: ${text}` : text);
    }
    known.current = new Set(messages.map(({ msgId }) => msgId));
  }, [messages, isLoaded, speaker]);
}

/** The newest first. Older pages come in below what is known. */
function unheard(messages: readonly ChatMessage[], known: Set<ChatMessage['msgId']>): ChatMessage[] {
  const answers = messages.filter((message) => !isOwn(message));
  const newestKnown = answers.findIndex(({ msgId }) => known.has(msgId));
  if (newestKnown >= 0) return answers.slice(0, newestKnown);
  // What stands below the member's own words was answered.
  const end = messages.findIndex(isOwn);
  return end < 0 ? answers : messages.slice(0, end);
}
