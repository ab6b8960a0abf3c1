import { consultationIdOf, type RoomParams } from '#/consultation/shared/consultationRecord';
import { uploadAttachment } from '#/core/endpoints';
import { events } from '#/core/events';
import { uploadWhileAwaited } from '#/core/service/untilAnswered';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import type { PickedFile } from '#/platform/network/http';
import { notices } from '#/platform/notices';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type ChatMessage, MSG_STATUS } from './chatProvider';
import { isFile, uniqueNumber } from './messages';

export type UnsentMessage = {
  /** By which the chat's history knows it. */
  msgId: string;
  msg: string;
  /** In milliseconds, by the servers' clock. */
  date: number;
  /** "tried": it may have arrived. "failed": the member has to send it again. */
  state: 'new' | 'tried' | 'failed';
  /** For a chat on the hosted service, which can also be reached while the chat is closed. */
  isHosted?: boolean;
  /** Written to a doctor who was there. */
  isLive?: boolean;
  /** Still to be uploaded. Then `msg` becomes its address. */
  file?: PickedFile;
};

/** What the member wrote in a chat and its server doesn't have: in the field, and sent. The oldest first. */
type Unsent = { typed?: string; messages?: UnsentMessage[] };

type MsgId = ChatMessage['msgId'];

/** By what a chat's unsent texts are stored. */
export const chatKeyOf = (chat: RoomParams & { groupId?: string }): string =>
  String(chat.groupId ?? consultationIdOf(chat));

const inChat = { platform_id: 10, active: '1' };
/** By message. A chat that connects anew goes on with them. */
const uploads = new Map<string, ReturnType<typeof uploadAttachment>>();

/** The doctor would take an old "shall I give it now?" for a new one: after that, its member sends it again or doesn't. */
const GOES_OUT_WITHIN_MS = 10 * 60_000;
const isOld = ({ date }: UnsentMessage): boolean => serverNow() - date > GOES_OUT_WITHIN_MS;

/** The phone's own, which tells who has put the app away. */
export const endUnsentNotice = () => notices.remove(({ body }) => body === t('chatNotSentYet'));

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

/** The chats that have a text still to be sent, each with its oldest. */
export const chatsWaiting = (): [chat: string, oldest: UnsentMessage][] =>
  Object.keys(Constants.store?.getState().drafts ?? {})
    .filter((key) => key.startsWith(PREFIX))
    .flatMap((key) => {
      const chat = key.slice(PREFIX.length);
      const oldest = unsentIn(chat).messages?.find((one) => one.state !== 'failed');
      return oldest ? [[chat, oldest]] : [];
    });

export const typedIn = (chat: string): string => unsentIn(chat).typed ?? '';

/**
 * The messages of one chat that its server is not known to hold. Each goes out with a mark of its own, and stays here,
 * through a restart too, until the history shows that mark.
 */
export function openOutbox(chat: string, kind: Pick<UnsentMessage, 'isHosted' | 'isLive'> = {}) {
  const all = (): UnsentMessage[] => unsentIn(chat).messages ?? [];
  const keep = (messages: UnsentMessage[]) => keepUnsent(chat, { messages });

  return {
    /** Still to be sent, the oldest first. */
    waiting: () => all().filter(({ state }) => state !== 'failed'),
    failed: () => all().filter(({ state }) => state === 'failed'),

    /**
     * In the place of what it corrects. What has failed and is sent again keeps its mark, for it may have arrived. Of a file
     * only the mark stays the same: it gets another address once it is uploaded, whatever became of its chat.
     */
    write(
      text: string,
      corrected: readonly MsgId[],
      newest: ChatMessage | undefined,
      file?: PickedFile,
    ): UnsentMessage {
      const isSame = ({ msg, msgId }: UnsentMessage) =>
        isFile(text) ? corrected.includes(msgId) : msg === text;
      const same = file ? undefined : all().find((one) => one.state === 'failed' && isSame(one));
      const message: UnsentMessage = {
        msgId: same?.msgId ?? uniqueNumber(),
        msg: same?.msg ?? text,
        // It stands below what it answers.
        date: Math.max(serverNow(), Number(newest?.date) || 0),
        state: same ? 'tried' : 'new',
        ...kind,
        file: file ?? same?.file,
      };
      keep([...all().filter(({ msgId }) => msgId !== message.msgId && !corrected.includes(msgId)), message]);
      return message;
    },

    /** What the chat's server gets: of a file its address, once it is uploaded. Fails without one, and for what is old. */
    async contentOf(message: UnsentMessage, isShown: () => boolean): Promise<string> {
      const { msgId, msg, file } = message;
      if (isOld(message)) throw new Error();
      if (!file) return msg;
      // Until it is old or its chat ends.
      const isWaiting = () =>
        all().some((one) => one.msgId === msgId && one.state !== 'failed' && !isOld(one));
      const upload =
        uploads.get(msgId) ?? uploadWhileAwaited(() => uploadAttachment(inChat, file), isWaiting);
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
      endUnsentNotice();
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
