import { useEffect, useState } from 'react';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { isFile } from '#/consultation/chat/messages';
import { Constants } from '#/core/settings/constants';
import { type UnsentText, updateUnsentText } from '#/core/store/actions';

function keep(chat: string, fields: UnsentText): void {
  const { store } = Constants;
  // A logout closes the chat, whose field then reports its text once more.
  if (store?.getState().loggedUser) store.dispatch(updateUnsentText({ chat, ...fields }));
}

/** The failed messages first, as they were written first. */
function unsentTextOf(chat: string): string {
  const { failed, typed } = Constants.store?.getState().consultationInfo.unsentTexts?.[chat] ?? {};
  return [failed, typed].filter(Boolean).join('\n');
}

/** Keeps what did not reach the doctor in the stored state. When the chat opens again, it stands in the field. */
export function useUnsentText(chat: string, messages: readonly ChatMessage[]) {
  const [leftText] = useState(() => unsentTextOf(chat));
  const failed = messages
    .filter(({ sentStatus, msg = '' }) => sentStatus === MSG_STATUS.FAILED && !isFile(msg))
    .map(({ msg }) => msg)
    .reverse()
    .join('\n');

  useEffect(() => keep(chat, { typed: leftText }), [chat, leftText]);
  useEffect(() => keep(chat, { failed }), [chat, failed]);
  return { leftText, keepText: (typed: string) => keep(chat, { typed }) };
}
