/*
 * Keeps one chat on the hosted service going, from connecting to closing. Starting reads the
 * member's account, connects, finds the channel and reads its whole history, and what fails on the
 * way is tried again later. Received messages and the outbox's unsent ones meet in `list`, which
 * alone hands messages to the screen. `isAlive`, `isAsking` and `isHistoryRead` together decide
 * when unsent texts may go, so `sendWaiting` is tried again once one of them opens the way.
 * `isOver` stops the steps that finish after `close`.
 */
import { androidToast } from '#/consultation/chat/androidToast';
import { type ChatMessage, MSG_STATUS, type SendMessage } from '#/consultation/chat/chatProvider';
import { processMessagesList, SYSTEM_USER } from '#/consultation/chat/messages';
import { chatKeyOf, openOutbox, type UnsentMessage } from '#/consultation/chat/outbox';
import { trackEvent } from '#/core/analytics';
import { consultationInfo } from '#/core/endpoints';
import { noteChange } from '#/core/service/ledger';
import { readMember } from '#/core/session/readMember';
import { readJson } from '#/core/utils/storedValue';
import { createHostedChatClient } from '#/platform/network/hostedChat';
import type {
  ChannelHandler,
  HostedAccount,
  HostedChannel,
  HostedChatClient,
  HostedMessage,
} from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { allPages, channelUrl, hostedAccountOf, registerNotification } from './hostedAccount';
import { type ChatSession, namedTimers, reportedStates, type SessionInputs } from './session';

const MARK_READ_MS = 500;
/** After each connection the history is read again, for what came while there was none. */
const RELOAD_MS = 100;
const RETRY_MS = 10_000;
const READ_AGAIN_MS = 2000;

/** One chat on the hosted service. */
export function openHostedChat(inputs: SessionInputs): ChatSession {
  const { chatInfo, offlineChat, isShown, onMessagesChange, onDoneLoading } = inputs;
  const { cdmChatService, consultationId } = chatInfo;
  // A programme chat is found by its group, another chat by its consultation: consultation 42
  // gives `channel_42`.
  const url = channelUrl(cdmChatService ? chatInfo.groupId : consultationId);
  const [states, report] = reportedStates(inputs.onChangeState, { isTyping: false });
  const timers = namedTimers();
  const outbox = openOutbox(chatKeyOf(chatInfo), true);

  let client: HostedChatClient | undefined;
  let handlerEnds: (() => void)[] = [];
  // Set once by `start` and never cleared, so `!channel` means that starting has not succeeded
  // yet. A later break shows in `states.isAlive` instead.
  let channel: HostedChannel | undefined;
  let userId: string | undefined;
  /** The newest first. */
  let received: ChatMessage[] = [];
  /** On their way just now. */
  const sending = new Set<string>();
  /** The history shows whatever has arrived so far. */
  let isHistoryRead = false;
  let isStarting = false;
  /** Whether the chat is over: until that is known, nothing goes to a doctor who may have left. */
  let isAsking = false;
  // Set by the first failed start and never reset. It keeps later failures from showing a message
  // each, and makes a late success ask for the consultation's status.
  let hasFailed = false;
  let isOver = false;

  function list(next: ChatMessage[] = received): void {
    if (isOver) return;
    // A confirmation may come after a later message.
    received = processMessagesList(next).sort((one, other) => storedAt(other) - storedAt(one));
    outbox.settle(received);
    onMessagesChange(outbox.among(received));
  }

  function setAlive(isAlive: boolean): void {
    if (isOver) return;
    // Compared before the report changes it. The first history read turns this on and so plans one
    // more read; that one finds it already on and plans none.
    if (isAlive && !states.isAlive) timers.after('load', RELOAD_MS, loadHistory);
    report('isAlive', isAlive);
    if (isAlive) sendWaiting();
    else {
      // A text tried before the break may have arrived, so it is not repeated until the history
      // has been read anew.
      isHistoryRead = false;
      report('isTyping', false);
    }
  }

  function _parseMessage(message: HostedMessage): ChatMessage {
    // The app's own time and id win over the service's. With data `{"createdAt":1000,"msgId":"a"}`
    // the message is dated 1000 and called `a`, the id that `deliver` sent along from the outbox.
    const { createdAt = message.createdAt, msgId = message.messageId } = customData(message.data);
    const dir = sideOf(message.senderId, userId);
    const isSeen = dir === 'left' && channel !== undefined && channel.unreadCount(message) <= 0;
    const sentStatus = isSeen ? MSG_STATUS.SEEN : MSG_STATUS.DELIVERED;
    return {
      date: createdAt,
      msgId,
      messageId: msgId,
      msg: message.message,
      dir,
      sentStatus,
      sendBirdObj: message,
    };
  }

  // Starting

  async function start(): Promise<void> {
    if (isStarting || channel || isOver) return;
    isStarting = true;
    timers.cancel('start');
    const found = await findChannel().catch(() => undefined);
    isStarting = false;
    // `close` may have run before the client existed, so what was opened since is closed here.
    if (isOver) return leaveService();
    if (!found) return failStart();

    channel = found;
    // Sets `isAsking` before its first wait, so `sendWaiting` on the next line holds the texts
    // back until the answer comes. For a programme chat no status is asked, and the texts go at
    // once.
    if (outbox.waiting().length > 0) checkConsultationStatus();
    sendWaiting();
    await loadHistory();
    // The end of the chat may have come while it could not be reached.
    if (hasFailed) checkConsultationStatus();
  }

  async function findChannel(): Promise<HostedChannel | undefined> {
    const account = await readAccount();
    if (!account || isOver) return undefined;
    const opened = await createHostedChatClient(account.appId);
    client = opened;
    userId = account.userId;
    // Added before connecting, so that no event slips by. Connection events before the channel is
    // known are ignored, since `start` deals with a failure itself.
    handlerEnds = [
      opened.addChannelHandler('CHA_HAN_1', channelHandler),
      opened.addConnectionHandler('CON_HAN_1', (event) => {
        if (!channel) return;
        if (event === 'reconnected') checkConsultationStatus();
        setAlive(event === 'reconnected');
        if (event === 'failed') timers.after('start', RETRY_MS, revive);
      }),
    ];
    await opened.connect(account.userId, account.authToken);
    quietly(opened.pushEveryMessage);
    // The service lets the member in, but maybe not into this chat. A text for it must not wait for ever.
    const found = await opened.channel(url).catch(() => void checkConsultationStatus());
    if (found && !isOver) registerNotification(opened, account);
    return found;
  }

  async function readAccount(): Promise<HostedAccount | undefined> {
    const response = await readMember('sendBirdToken');
    if (response.code === 200) return hostedAccountOf(response.data);
    // Later tries are the app's own, and the bar above the chat tells of them.
    if (!hasFailed && isShown()) showAllResponseMessage(response);
    return undefined;
  }

  // Lists what the outbox holds and ends the loading, so unsent texts can be seen without a
  // connection, then plans a new start in ten seconds.
  function failStart(): void {
    hasFailed = true;
    leaveService();
    list();
    setAlive(false);
    onDoneLoading();
    timers.after('start', RETRY_MS, start);
  }

  function revive(): void {
    if (!channel) start();
    else if (states.isAlive === false) client?.reconnect();
  }

  function leaveService(): void {
    for (const end of handlerEnds.splice(0)) quietly(end);
    client?.disconnect();
    client = undefined;
  }

  // Reading

  async function loadHistory(): Promise<void> {
    if (!channel) return;
    // Tells a message that came during the read from one the history no longer has. With a and b
    // known, c arriving meanwhile and a history of b alone, the list becomes c and b.
    const known = new Set(received.map(({ msgId }) => msgId));
    const history = await allPages(channel.history()).catch(() => undefined);
    if (!history) return timers.after('load', READ_AGAIN_MS, loadHistory);

    const loaded = history.map(_parseMessage);
    const held = new Set(loaded.map(({ msgId }) => msgId));
    // What came while the pages were on their way.
    const newer = received.filter(({ msgId }) => !held.has(msgId) && !known.has(msgId));
    list([...newer, ...loaded]);
    onDoneLoading();
    markAsRead();
    // Set before `setAlive`, which calls `sendWaiting`: tried texts that the history lacks may go
    // again from here.
    isHistoryRead = true;
    setAlive(true);
  }

  // Whether the chat is shown is asked when the half second is over, so a member who has left by
  // then leaves the message unread.
  const markAsRead = () => timers.after('read', MARK_READ_MS, () => isShown() && channel?.markAsRead());

  const channelHandler: ChannelHandler = {
    onMessage(from, message) {
      if (from !== url) return;
      markAsRead();
      list([_parseMessage(message), ...received]);
      setAlive(true);
    },
    onTyping(from) {
      if (from === url) report('isTyping', channel?.typingUserIds().some((id) => id !== userId) ?? false);
    },
    onRead(from) {
      if (from !== url) return;
      const isUnread = (one: ChatMessage) => one.dir === 'left' && one.sentStatus === MSG_STATUS.DELIVERED;
      // Parsing the message again asks the channel for its unread count anew, which may turn
      // delivered into seen.
      list(received.map((one) => (isUnread(one) && one.sendBirdObj ? _parseMessage(one.sendBirdObj) : one)));
    },
    onUserLeft(_url, isStillMember) {
      if (!isStillMember) checkConsultationStatus();
    },
    onGone: () => void checkConsultationStatus(),
  };

  // Ends the chat on a 404, or on a 200 whose consultation is closed without an active offline
  // service. A 500 says nothing about the chat, so it goes on. In an offline chat, closed with
  // `is_active` 1 goes on and with 0 ends.
  async function checkConsultationStatus(): Promise<void> {
    if (cdmChatService) return;
    isAsking = outbox.waiting().length > 0;
    const { code, data } = await consultationInfo({
      consultation_id: consultationId,
      ...(offlineChat && { expand: 'offlineChatService' }),
    });
    const goesOn = data?.status !== 'closed' || (offlineChat && Number(data.offlineChatService?.is_active));
    isAsking = false;
    if (isOver) return;
    if (code !== 404 && (code !== 200 || goesOn)) return sendWaiting();
    end();
    if (offlineChat) noteChange(['consultations']);
  }

  function end(): void {
    outbox.stopWaiting();
    list();
    report('isClosed', true);
  }

  // Writing

  const sendMessage: SendMessage = (text, corrected = [], file = undefined) => {
    outbox.write(text, corrected, received[0], file);
    list();
    // Does not wait for the planned retry. If a start is already running, this call does nothing
    // and that start sends the text once it has the channel.
    if (!channel) start();
    else sendWaiting();
  };

  /** In their order. What was tried before may have arrived, so it waits for the history. */
  function sendWaiting(): void {
    if (isAsking || states.isAlive === false) return;
    for (const message of outbox.waiting()) {
      if (sending.has(message.msgId)) continue;
      // Leaves the loop instead of skipping the text, so those written after it do not overtake
      // it.
      if (!channel || (message.state === 'tried' && !isHistoryRead)) return;
      deliver(channel, message);
    }
  }

  async function deliver(to: HostedChannel, message: UnsentMessage): Promise<void> {
    const { msgId, date } = message;
    sending.add(msgId);
    try {
      const msg = await outbox.contentOf(message, isShown);
      if (isOver) return;
      // Marked only now: a chat closed while the content was being prepared leaves the text
      // untried, and an untried one may go without waiting for the history.
      outbox.mark(msgId, 'tried');
      const stored = await to.send(msg, JSON.stringify({ createdAt: date, msgId }));
      list([_parseMessage(stored), ...received]);
    } catch (error) {
      const errorMessage = String((error as Error | undefined)?.message ?? '');
      const id = String(cdmChatService ? cdmChatService.chat_service_id : consultationId);
      // What a patient tells a doctor is not for the analytics service, so the text stays out.
      trackEvent('Sendbird Send Message onFailed ', { error: String(error), errorMessage, id });
      // Left before the answer, it is looked for when the chat opens again.
      if (isOver) return;
      outbox.mark(msgId, 'failed');
      isHistoryRead = false;
      timers.after('load', RELOAD_MS, loadHistory);
      list();
      if (errorMessage && isShown()) androidToast(errorMessage, 'LONG');
      checkConsultationStatus();
    } finally {
      sending.delete(msgId);
    }
  }

  start();

  return {
    sendMessage,
    sendTyping: (isTyping) => channel?.setTyping(isTyping),

    onAppState(state) {
      if (state === 'background') client?.setForeground(false);
      if (state !== 'active') return;
      client?.setForeground(true);
      revive();
      checkConsultationStatus();
    },

    onNetwork(isConnected) {
      if (isConnected) revive();
      else if (states.isAlive) setAlive(false);
    },

    close() {
      isOver = true;
      timers.end();
      leaveService();
    },
  };
}

/**
 * The service's own time, not the app's time in `date`. A message without a service object counts
 * as 0 and goes to the end, as the oldest.
 */
const storedAt = ({ sendBirdObj }: ChatMessage): number => sendBirdObj?.createdAt ?? 0;

function sideOf(senderId: string | undefined, userId: string | undefined): ChatMessage['dir'] {
  if (senderId === undefined || senderId === SYSTEM_USER) return 'center';
  return senderId === userId ? 'left' : 'right';
}

/** The id and the time that the app gave a message when it sent it. */
export function customData(data: string | undefined): { createdAt?: number; msgId?: string } {
  // Zero, null and an empty id become undefined, since the defaults in `_parseMessage` apply to
  // undefined alone.
  const { createdAt, msgId } = readJson<{ createdAt?: number; msgId?: string }>(data) ?? {};
  return { createdAt: createdAt || undefined, msgId: msgId || undefined };
}
