import type { Ref } from 'react';

import type {
  Consultation,
  ConsultationPatient,
  ConsultationRequest,
  RequestPatient,
} from '#/core/records/consultations';
import type { CdmChatService } from '#/core/records/programmes';
import type { HostedMessage } from '#/platform/network/hostedChatClient';
import type { PickedFile } from '#/platform/network/http';

export const MSG_STATUS = { SENDING: 0, DELIVERED: 1, SEEN: 2, FAILED: 3 } as const;

type MessageStatus = (typeof MSG_STATUS)[keyof typeof MSG_STATUS];

/** Only the provider that owns a list changes its messages. */
export type ChatMessage = {
  date?: number | string | Date;
  /** What tells it from the others. The rows of the chat log have none. */
  msgId?: string | number;
  messageId?: string | number;
  /** A text, the address of a file, or a request for a reading. */
  msg?: string;
  /** "left" is the member's own, at the start edge. Without a side it is a note of the service. */
  dir?: 'left' | 'right' | 'center';
  sentStatus?: MessageStatus;
  /** A file of the phone that is still on its way. */
  file?: PickedFile;
  /** The hosted service's own record, once the service holds the message. */
  sendBirdObj?: HostedMessage;
};

/** A push brings an id as its decimal text. */
type Id = number | string;

/** The flow's request, the server's consultation or a programme's chat, as the screen hands it on. */
export type ChatInfo = Omit<
  Partial<Consultation> & ConsultationRequest,
  'id' | 'consultationId' | 'consultation_id' | 'patient' | 'chat'
> & {
  /** Empty for a programme's chat. */
  consultationId?: Id;
  consultation_id?: Id;
  id?: Id;
  chat?: Consultation['chat'];
  patient?: ConsultationPatient & RequestPatient;
  /** The member on the chat service. */
  userId?: Id;
  country?: string;
  /** It was opened from a push of the live-chat server. */
  notification?: boolean;

  /** Marks the chat with a programme's case manager, which has no consultation. */
  cdmChatService?: CdmChatService;
  groupId?: string;
  chatUserId?: Id;

  // A video consultation's session
  apiKey?: string;
  session_id?: string;
  token_id?: string;
};

export type ChatStateChange = { action: 'isTyping' | 'isAlive' | 'isClosed'; state: boolean };

/** `corrected` are the failed messages whose place the text takes. A file is uploaded first. */
export type SendMessage = (
  text: string,
  corrected?: readonly ChatMessage['msgId'][],
  file?: PickedFile,
) => void;

/** What the screen may ask of the mounted provider. None offers all of it. */
export type ChatProvider = {
  sendMessage?: SendMessage;
  sendTyping?(isTyping: boolean): void;
  disconnect?(): void;
};

export type ChatProviderProps = {
  ref?: Ref<ChatProvider>;
  chatInfo: ChatInfo;
  offlineChat?: boolean;
  onChangeState: (change: ChatStateChange) => void;
  /** The whole list, newest first. */
  onMessagesChange?: (messages: ChatMessage[]) => void;
  /** The first try to load the history has ended, with or without messages. */
  onDoneLoading?: () => void;
};
