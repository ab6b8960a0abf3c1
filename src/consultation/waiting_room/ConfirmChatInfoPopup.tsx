import { useEffect } from 'react';

import { pending } from '#/core/pending';

export type ChatInfoAnswer = { value: unknown; id: number | string };

export type ConfirmChatInfoProps = {
  navigation?: unknown;
  /** What the doctor noted during the chat and the patient has not confirmed yet, by type. */
  data: Record<string, ChatInfoAnswer[]>;
  consultationId: number | string;
};

/** Asks the patient to confirm what the doctor noted. */
export function ConfirmChatInfoPopup(_props: ConfirmChatInfoProps) {
  useEffect(() => pending('ConfirmChatInfoPopup'), []);
  return null;
}
