import { useEffect, useEffectEvent, useRef } from 'react';
import { Vibration } from 'react-native';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { previewOf } from '#/consultation/chat/messages';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { useIsInFront } from '#/ui/hooks/useIsInFront';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { announce } from '#/ui/text/announcements';

const SHORT = 200;
/** A text has arrived by then. A photo may take longer, or wait for its upload. */
const SENDING_MS = 2000;

type Chat = {
  chatKey: string;
  isLoaded: boolean;
  hasEnded: boolean;
  speaker: string;
  /** A notice over another screen names them: he may write about two of a family, with a dose for each. */
  patient?: string;
  /** Leads back to the chat from what lies over it. */
  comeBack: () => void;
};

const isOwn = ({ dir }: ChatMessage) => dir === 'left';

/**
 * Has a screen reader say what the other side writes and that the chat `hasEnded`, and the phone be felt, which may lie
 * beside its owner. Of the chat's history, which has come once it `isLoaded`, that is what the member has not answered
 * yet. Over another screen, such as that of a reading for which the doctor has asked, a notice tells it.
 */
export function useHeardAnswers(
  messages: readonly ChatMessage[],
  { chatKey, isLoaded, hasEnded, speaker, patient, comeBack }: Chat,
): void {
  /** The ids of all that has been there. */
  const known = useRef(new Set<ChatMessage['msgId']>());
  const unseen = useRef<string[]>([]);
  const isInFront = useIsInFront();

  useEffect(() => {
    if (!isInFront) return;
    unseen.current = [];
    endAlarms('chat', chatKey);
  }, [isInFront, chatKey]);

  const tell = useEffectEvent((text: string, inFront = text) => {
    if (isInFront) return announce(inFront);
    unseen.current.push(text);
    const body = unseen.current.join('\n');
    const say = () => ({ text: doseText(patient, speaker), body });
    endAlarms('chat', chatKey);
    showAlarm({ kind: 'chat', id: chatKey, say, onPress: comeBack });
  });

  useEffect(() => {
    if (!isLoaded) return;
    const news = unheard(messages, known.current);
    if (known.current.size > 0 && news.some(({ dir }) => dir === 'right')) Vibration.vibrate(SHORT);
    for (const message of news.reverse()) {
      const text = previewOf(message.msg ?? '');
      tell(text, message.dir === 'right' ? `${speaker}: ${text}` : text);
    }
    known.current = new Set(messages.map(({ msgId }) => msgId));
  }, [messages, isLoaded, speaker]);

  // Who hears nothing sends it again.
  const { msgId, sentStatus } = messages.find(isOwn) ?? {};
  const waiting = sentStatus === MSG_STATUS.SENDING ? msgId : undefined;
  const tellOfWaiting = useEffectEvent(() => isInFront && announce(t('chatMessageWaits')));
  const tellOfSent = useEffectEvent(() => {
    if (isInFront && sentStatus === MSG_STATUS.DELIVERED) announce(t('chatMessageDelivered'));
  });
  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => tellOfWaiting(), SENDING_MS);
    return () => {
      clearTimeout(timer);
      tellOfSent();
    };
  }, [waiting]);

  useEffect(() => void (hasEnded && tell(t('conversationEnded'))), [hasEnded]);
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
