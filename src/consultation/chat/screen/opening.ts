import { useEffect, useEffectEvent, useState } from 'react';

import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { consultationIdOf, withInfo } from '#/consultation/shared/consultationRecord';
import { consultationInfo } from '#/core/endpoints';
import type { Consultation, Doctor } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';

const READ_AGAIN_MS = 5000;

export type ChatParams = ChatInfo & { offlineChat?: ChatInfo };

/** What the screen knows of its chat, before and after it has read the consultation. */
type Opening = {
  chatInfo: ChatInfo;
  offlineChat: boolean;
  /** Also true in a chat that is not an offline one. */
  offlineChatClosed: boolean;
  /** "over": the live chat had ended already. "failed": nothing can be shown without another try. */
  stage: 'reading' | 'unanswered' | 'read' | 'over' | 'failed';
  failure?: ApiResponse;
};

function beforeRead(params: ChatParams): Opening {
  const { offlineChat } = params;
  const consultationId = consultationIdOf(params);
  return {
    chatInfo: offlineChat
      ? { ...offlineChat, consultationId, chat: undefined }
      : { ...params, consultationId },
    offlineChat: Boolean(offlineChat),
    offlineChatClosed: true,
    stage: params.cdmChatService ? 'read' : 'reading',
  };
}

function afterRead(opening: Opening, response: ApiResponse<Consultation>): Opening {
  const { chatInfo, offlineChat } = opening;
  const record = response.code === 200 ? response.data : undefined;
  const isOver = record?.status === 'closed' || response.code === 403 || response.code === 404;
  // Another may have taken over since.
  const doctor = record?.location?.name ? record.location : chatInfo.doctor;
  if (!offlineChat && isOver) return { ...opening, chatInfo: { ...chatInfo, doctor }, stage: 'over' };
  // The flow has brought all that a live chat needs, so a slow server is no reason to end it.
  if (!offlineChat && !chatInfo.notification) {
    if (!record) return { ...opening, stage: 'unanswered' };
    return { ...opening, chatInfo: { ...chatInfo, doctor }, stage: 'read' };
  }
  if (!record) return { ...opening, stage: 'failed', failure: response };

  const read = chatInfoOf(record, chatInfo);
  if (record.status === 'in_progress') {
    return { ...opening, chatInfo: read, offlineChat: false, stage: 'read' };
  }
  const offlineChatClosed = !Number(record.offlineChatService?.is_active) || takesNobody(read.location);
  return { ...opening, chatInfo: read, offlineChatClosed, stage: 'read' };
}

/** A doctor who has left the service would never answer. */
function takesNobody(doctor: Doctor | null | undefined): boolean {
  const openings = [doctor?.consultation_enabled, doctor?.is_offline_chat_enabled];
  return openings.every((isOpen) => !Number(isOpen ?? true));
}

function chatInfoOf(record: Consultation, { consultation_id, consultationId, location }: ChatInfo): ChatInfo {
  const merged = withInfo(record);
  const { chat } = merged;
  const doctor = { ...location, ...record.location, ...merged.location };
  return {
    ...merged,
    consultation_id: consultation_id ?? consultationId,
    consultationId,
    location: doctor,
    country: doctor.country?.name,
    serviceProvider: record.service_provider,
    dateAdded: record.accepted_date ?? record.date_added,
    userId: chat?.chatUserId,
    chat: { ...chat, endChatTime: Date.now() + (Number(chat?.endChatTime) || 0) * 1000 },
  };
}

/** Reads the consultation of a chat that is being opened. `onRead` hears of each answer. */
export function useOpening(params: ChatParams, onRead: (opening: Opening) => void) {
  const [opening, setOpening] = useState(() => beforeRead(params));

  const read = useEffectEvent(() =>
    consultationInfo({
      consultation_id: opening.chatInfo.consultationId,
      expand: `info,info.chat,offlineChatService${opening.offlineChat ? ',recommendationInfo' : ''}`,
    }),
  );
  const take = useEffectEvent((response: ApiResponse<Consultation>) => {
    const next = afterRead(opening, response);
    setOpening(next);
    onRead(next);
  });

  useEffect(() => {
    if (opening.stage !== 'reading' && opening.stage !== 'unanswered') return;
    let isWanted = true;
    const ask = () => read().then((response) => isWanted && take(response));
    const waiting = opening.stage === 'unanswered' ? setTimeout(ask, READ_AGAIN_MS) : void ask();
    return () => {
      isWanted = false;
      clearTimeout(waiting);
    };
  }, [opening]);

  return { ...opening, retry: () => setOpening({ ...opening, stage: 'reading', failure: undefined }) };
}
