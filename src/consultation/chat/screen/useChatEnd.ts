import { type RefObject, useEffect, useEffectEvent, useState } from 'react';
import { QVBridge } from '#/bridge/QVBridge';
import type { ChatInfo, ChatProvider } from '#/consultation/chat/chatProvider';
import { closeRooms } from '#/consultation/flow/steps';
import { idOf, stageOf } from '#/consultation/shared/consultationRecord';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { look, truth } from '#/consultation/tracking/look';
import { useEvent } from '#/core/events';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useTinyStore } from '#/ui/hooks/tinyStore';

/** Whether a chat has ended while it showed: by its server, by the consultation's record or by the member's word. */
export function useChatEnd(
  provider: RefObject<ChatProvider | null>,
  { consultationId }: ChatInfo,
  offlineChat: boolean,
) {
  const [chatEnded, setChatEnded] = useState(false);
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

  return {
    chatEnded,
    hearEnd(): void {
      if (isFollowed) {
        stopChat();
        // Whether anybody was there for the doctor, only the record says.
        look();
      } else endChat();
    },
    leaveEndedChat(): void {
      provider.current?.disconnect?.();
      closeRooms(consultationId);
      closeIfCurrent(consultationId);
    },
  };
}
