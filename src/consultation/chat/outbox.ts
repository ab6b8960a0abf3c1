import { consultationIdOf, type RoomParams } from '#/consultation/shared/consultationRecord';
import { uploadAttachment } from '#/core/endpoints';
import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import type { PickedFile } from '#/platform/network/http';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type ChatMessage, MSG_STATUS } from './chatProvider';
import { uniqueNumber } from './messages';

export type UnsentMessage = {
  /** By which the chat's history knows it. */
  msgId: string;
  msg: string;
  /** In milliseconds. */
  date: number;
  /** "tried": it may have arrived. "failed": the member has to send it again. */
  state: 'new' | 'tried' | 'failed';
  /** For a chat on the hosted service, which can also be reached while the chat is closed. */
  isHosted?: boolean;
  /** Still to be uploaded. Then `msg` becomes its address. */
  file?: PickedFile;
};

/** What the member wrote in a chat and its server doesn't have: in the field, and sent. The oldest first. */
type Unsent = { typed?: string; messages?: UnsentMessage[] };

type MsgId = ChatMessage['msgId'];

/** By what a chat's unsent texts are stored. */
export const chatKeyOf = (chat: RoomParams & { groupId?: string }): string =>
  String(chat.groupId ?? consultationIdOf(chat));

const CHAT_PLATFORM = 10;
/** By message. A chat that connects anew goes on with them. */
const uploads = new Map<string, ReturnType<typeof uploadAttachment>>();

const PREFIX = 'chat/';

const unsentIn = (chat: string): Unsent => {
  const state = Constants.store?.getState();
  return (state && draftIn(state, PREFIX + chat)) ?? {};
};

/** Keeps what was written in a chat on the phone. */
export function keepUnsent(chat: string, fields: Unsent): void {
  const { store } = Constants;
  // A logout closes the chat, whose field then reports its text once more.
  if (!store?.getState().loggedUser) return;
  const content = { ...unsentIn(chat), ...fields };
  const isEmpty = !content.typed && !content.messages?.length;
  store.dispatch(isEmpty ? removeDraft(PREFIX + chat) : keepDraft({ key: PREFIX + chat, content }));
}

/** The chats of the hosted service that have a text still to be sent. */
export const hostedChatsWaiting = (): string[] =>
  Object.keys(Constants.store?.getState().drafts ?? {})
    .filter((key) => key.startsWith(PREFIX))
    .map((key) => key.slice(PREFIX.length))
    .filter((chat) => unsentIn(chat).messages?.some((one) => one.isHosted && one.state !== 'failed'));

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
    write(
      text: string,
      corrected: readonly MsgId[],
      newest: ChatMessage | undefined,
      file?: PickedFile,
    ): UnsentMessage {
      const same = file ? undefined : all().find(({ msg, state }) => state === 'failed' && msg === text);
      const message: UnsentMessage = {
        msgId: same?.msgId ?? uniqueNumber(),
        msg: text,
        // The phone's clock may be behind the server's.
        date: Math.max(Date.now(), Number(newest?.date) || 0),
        state: same ? 'tried' : 'new',
        isHosted,
        file: file ?? same?.file,
      };
      keep([...all().filter(({ msgId }) => msgId !== message.msgId && !corrected.includes(msgId)), message]);
      return message;
    },

    /** What the chat's server gets: of a file its address, once it is uploaded. Fails without one. */
    async contentOf({ msgId, msg, file }: UnsentMessage, isShown: () => boolean): Promise<string> {
      if (!file) return msg;
      const upload =
        uploads.get(msgId) ?? uploadAttachment({ platform_id: CHAT_PLATFORM, active: '1' }, file);
      uploads.set(msgId, upload);
      const response = await upload;
      const isTold = !uploads.delete(msgId);
      const url = response.code === 200 && response.data?.fileUrl;
      if (!url) {
        if (isShown() && !isTold) showAllResponseMessage(response);
        throw new Error();
      }
      keep(all().map((one) => (one.msgId === msgId ? { ...one, msg: String(url), file: undefined } : one)));
      return String(url);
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

const entryOf = ({ msgId, msg, date, state, file }: UnsentMessage): ChatMessage => ({
  date,
  msgId,
  messageId: msgId,
  msg,
  dir: 'left',
  file,
  sentStatus: state === 'failed' ? MSG_STATUS.FAILED : MSG_STATUS.SENDING,
});
