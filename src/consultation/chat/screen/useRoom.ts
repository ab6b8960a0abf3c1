import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { QVBridge } from '#/bridge/QVBridge';
import type {
  ChatInfo,
  ChatMessage,
  ChatProvider,
  ChatStateChange,
  SendMessage,
} from '#/consultation/chat/chatProvider';
import { sendUnseen } from '#/consultation/chat/providers/sendLeftTexts';
import { closeRooms } from '#/consultation/flow/steps';
import { idOf, stageOf } from '#/consultation/shared/consultationRecord';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { look, truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { announce } from '#/ui/text/announcements';

/** A chat as its provider tells it, what the member writes there, and its end: by whichever word that comes. */
export function useRoom(chatInfo: ChatInfo, offlineChat: boolean) {
  const { consultationId, cdmChatService } = chatInfo;
  const provider = useRef<ChatProvider>(null);
  const isMemberTyping = useRef(false);
  const [messages, setMessages] = useState<ChatMessage[]>([]);
  const [loadingMessages, setLoadingMessages] = useState(true);
  const [isAlive, setIsAlive] = useState(true);
  const [isTyping, setIsTyping] = useState(false);
  const [chatEnded, setChatEnded] = useState(false);

  const kind = offlineChat ? 'sendbird' : chatInfo.serviceProvider;
  const hasRoom = Boolean(chatInfo.chat || cdmChatService);
  // A video carries no messages, so an input under it would send nowhere.
  const isWritten = hasRoom && kind !== 'opentok';

  const isFollowed = useAppSelector(({ consultation }) => isSameId(consultation?.id, consultationId));
  const { latest } = useTinyStore(truth);
  const isEndKnown =
    !offlineChat && latest && stageOf(latest) === 'over' && isSameId(idOf(latest), consultationId);

  const stopChat = () => {
    QVBridge.chatClose?.();
    setChatEnded(true);
    provider.current?.disconnect?.();
  };
  const endChat = () => {
    stopChat();
    // The member may be waiting for another doctor while an offline chat ends, or an old push opens an ended one.
    closeIfCurrent(consultationId);
  };
  const takeEnd = useEffectEvent(endChat);
  useEffect(() => void (isEndKnown && takeEnd()), [isEndKnown]);
  useEvent('ChatClosed', (ended) => isSameId(ended.consultation_id, consultationId) && endChat());

  useEffect(() => {
    trackEvent('ChatRoom Presented');
    look();
    QVBridge.chatOpen?.();
    return () => QVBridge.chatClose?.();
  }, []);

  const onChangeState = ({ action, state }: ChatStateChange) => {
    if (action === 'isTyping') setIsTyping(state);
    if (action === 'isClosed' && state) {
      if (isFollowed) {
        stopChat();
        // Whether anybody was there for the doctor, only the record says.
        look();
      } else endChat();
    }
    if (action !== 'isAlive') return;
    QVBridge[state ? 'chatOpen' : 'chatClose']?.();
    if (state && !isAlive) announce(t('connectedAgain'));
    setIsAlive(state);
  };

  const sendMessage: SendMessage = (...message) => {
    if (provider.current) provider.current.sendMessage?.(...message);
    else if (isWritten) sendUnseen(chatInfo, kind === 'rocket', ...message);
  };

  return {
    kind,
    hasRoom,
    isWritten,
    messages,
    loadingMessages,
    isAlive,
    isTyping,
    chatEnded,
    sendMessage,

    sendTyping(state: boolean): void {
      if (state === isMemberTyping.current) return;
      isMemberTyping.current = state;
      provider.current?.sendTyping?.(state);
    },

    leaveEndedChat(): void {
      provider.current?.disconnect?.();
      closeRooms(consultationId);
      closeIfCurrent(consultationId);
    },

    /** What the provider gets. */
    inputs: {
      ref: provider,
      chatInfo,
      offlineChat,
      onChangeState,
      onMessagesChange(list: ChatMessage[]) {
        setMessages(list);
        setLoadingMessages(false);
      },
      onDoneLoading: () => setLoadingMessages(false),
    },
  };
}
