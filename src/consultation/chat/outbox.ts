import { consultationIdOf, type RoomParams } from '#/consultation/shared/consultationRecord';
import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { type UnsentMessage, updateUnsent } from '#/core/store/actions';
import { type ChatMessage, MSG_STATUS } from './chatProvider';
import { uniqueNumber } from './messages';

type MsgId = ChatMessage['msgId'];

/** By what a chat's unsent texts are stored. */
export const chatKeyOf = (chat: RoomParams & { groupId?: string }): string =>
  String(chat.groupId ?? consultationIdOf(chat));

const unsentIn = (chat: string) => Constants.store?.getState().consultationInfo.unsentTexts?.[chat] ?? {};

/** Keeps what was written in a chat on the phone. */
export function keepUnsent(chat: string, fields: { typed?: string; messages?: UnsentMessage[] }): void {
  const { store } = Constants;
  // A logout closes the chat, whose field then reports its text once more.
  if (store?.getState().loggedUser) store.dispatch(updateUnsent({ chat, ...fields }));
}

/** The chats of the hosted service that have a text still to be sent. */
export const hostedChatsWaiting = (): string[] =>
  Object.entries(Constants.store?.getState().consultationInfo.unsentTexts ?? {})
    .filter(([, { messages }]) => messages?.some((one) => one.isHosted && one.state !== 'failed'))
    .map(([chat]) => chat);

export const typedIn = (chat: string): string => unsentIn(chat).typed ?? '';

/**
 * The messages of one chat that its server is not known to hold. Each goes out with a mark of its own, and stays here,
 * through a restart too, until the history shows that mark.
 */
export function openOutbox(chat: string, isHosted = false) {
  const all = (): UnsentMessage[] => unsentIn(chat).messages ?? [];
  const keep = (messages: UnsentMessage[]) => keepUnsent(chat, { messages });

  return {
    /** Still to be sent, the oldest first. */
    waiting: () => all().filter(({ state }) => state !== 'failed'),
    failed: () => all().filter(({ state }) => state === 'failed'),

    /** In the place of what it corrects. A failed text that is sent again keeps its mark, for it may have arrived. */
    write(text: string, corrected: readonly MsgId[], newest: ChatMessage | undefined): UnsentMessage {
      const same = all().find(({ msg, state }) => state === 'failed' && msg === text);
      const message: UnsentMessage = {
        msgId: same?.msgId ?? uniqueNumber(),
        msg: text,
        // The phone's clock may be behind the server's.
        date: Math.max(Date.now(), Number(newest?.date) || 0),
        state: same ? 'tried' : 'new',
        isHosted,
      };
      keep([...all().filter(({ msgId }) => msgId !== message.msgId && !corrected.includes(msgId)), message]);
      return message;
    },

    mark(id: string, state: UnsentMessage['state']): void {
      keep(all().map((one) => (one.msgId === id ? { ...one, state } : one)));
    },

    /** The chat has ended: nothing goes out any more by itself. */
    stopWaiting: () => keep(all().map((one) => ({ ...one, state: 'failed' }))),

    /** Forgets what the history holds. */
    settle(received: readonly ChatMessage[]): void {
      const held = new Set(received.map(({ msgId }) => msgId));
      const arrived = all().filter(({ msgId }) => held.has(msgId));
      if (arrived.length === 0) return;
      keep(all().filter(({ msgId }) => !held.has(msgId)));
      for (const { msg, state } of arrived) if (state === 'failed') events.emit('failedTextArrived', msg);
    },

    /** The whole list, newest first: each unsent message stands where it was written. */
    among(received: readonly ChatMessage[]): ChatMessage[] {
      const list = [...received];
      for (const message of all()) {
        const older = list.findIndex(({ date }) => Number(date) <= message.date);
        list.splice(older < 0 ? list.length : older, 0, entryOf(message));
      }
      return list;
    },
  };
}

const entryOf = ({ msgId, msg, date, state }: UnsentMessage): ChatMessage => ({
  date,
  msgId,
  messageId: msgId,
  msg,
  dir: 'left',
  sentStatus: state === 'failed' ? MSG_STATUS.FAILED : MSG_STATUS.SENDING,
});
