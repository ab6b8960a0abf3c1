/*
 * Keeps one consultation's room open on the live-chat server. `initialize` replaces the
 * connection, and `join` logs in, subscribes, reads the history and then sends what the outbox
 * still holds. Messages from the stream, the history and the answers to sending meet in `take`,
 * and `list` shows them with the unsent ones. A lost connection is tried again after a pause; some
 * closures also ask for the consultation's status, which decides between connecting again and
 * leaving the room for good. `rocketChatSocket` and `isSubscribed` tell late steps whether their
 * connection still counts.
 */
import { type ChatMessage, MSG_STATUS, type SendMessage } from '#/consultation/chat/chatProvider';
import { serverTime } from '#/consultation/chat/chatTime';
import { missedWords } from '#/consultation/chat/history/chatLog';
import { processMessagesList, SYSTEM_USER } from '#/consultation/chat/messages';
import { chatKeyOf, openOutbox, type UnsentMessage } from '#/consultation/chat/outbox';
import { trackEvent } from '#/core/analytics';
import { consultationInfo } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { quietly } from '#/platform/quietly';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import {
  createLiveChatClient,
  type LiveChatClient,
  type LiveChatListeners,
  OWN_CLOSE,
  type RoomMessage,
} from './liveChatClient';
import { type ChatSession, namedTimers, reportedStates, type SessionInputs } from './session';

const RETRY_MS = 5000;
/** For this long after the app's return, a closed connection is still put down to its absence. */
const RETURN_MS = 1000;
/** A message shows when it comes back from the room. One that takes longer than this shows as on its way. */
const ECHO_MS = 150;
const GOING_AWAY = 1001;

/** The numbers by which the analytics service knows why a chat connected, and why it asked for the status. */
const INIT = { networkBack: 1, mount: 2, recheck: 7, appActive: 10 };
const RECHECK = { ownClose: 1, goingAway: 2, notAllowed: 3 };

/** One consultation's room on the live-chat server. */
export function openLiveChat(inputs: SessionInputs): ChatSession {
  const { chatInfo, isShown, onMessagesChange, onDoneLoading } = inputs;
  const consultationId = chatInfo.id ?? chatInfo.consultationId ?? '';
  const roomId = chatInfo.chat?.groupId ?? '';
  const username = String(currentMember()?.member_id);
  const [states, report] = reportedStates(inputs.onChangeState, { isTyping: false, isClosed: false });
  const timers = namedTimers();
  const outbox = openOutbox(chatKeyOf(chatInfo));

  let rocketChatSocket: LiveChatClient | undefined;
  let isSubscribed = false;
  let inInitialize = false;
  let checkingApi = false;
  // True from leaving the app until a second after the return, so that closures of that time start
  // no status check.
  let rocketChatCloseApp = false;
  let isAway = false;
  let hasFailed = false;
  let isOver = false;

  /** The newest first. */
  let received: ChatMessage[] = [];

  function list(): void {
    const messages = outbox.among(received);
    if (!isOver && messages.length > 0) onMessagesChange(messages);
  }

  function take(messages: RoomMessage[]): void {
    const shown = messages.filter(({ t }) => !t).map((one) => messageOf(one, chatInfo.chat?.chatUserId));
    const merged = processMessagesList([...shown, ...received]);
    // An unchanged length means nothing new. With three messages held, the answer to a sending
    // that the stream has already brought still merges to three and ends here.
    if (merged.length === received.length) return;
    received = merged.sort((one, other) => Number(other.date) - Number(one.date));
    outbox.settle(received);
    list();
  }

  // Connecting

  async function initialize(reason: number): Promise<void> {
    if (inInitialize || isOver || isAway) return;
    inInitialize = true;
    timers.cancel('retry');
    // Must come before the new client is stored: closing calls `onClose` at once, which clears
    // `rocketChatSocket`. `inInitialize` is already set, so the logged closure starts no status
    // check.
    disconnect();
    const client = createLiveChatClient(Constants.ROCKET_CHAT_SERVER(), listeners);
    rocketChatSocket = client;
    await quietly(() => join(client, reason));
    inInitialize = false;
    if (isOver) return;
    list();
    onDoneLoading();
    // A missing token, a refused room and a broken line all end here, for `join` sets
    // `isSubscribed` only near its end.
    if (!isSubscribed) return retryLater(reason);
    report('isAlive', true);
    hasFailed = false;
  }

  async function join(client: LiveChatClient, reason: number): Promise<void> {
    await client.connect();
    trackEvent('RocketChat init', { id: reason });
    const response = await readMember('rocketChatToken');
    const resume = response.code === 200 ? response.data?.rocketChatToken?.authToken : undefined;
    // Later tries are the app's own, and the bar above the chat tells of them.
    if (response.code !== 200 && !hasFailed && isShown()) showAllResponseMessage(response);
    if (!resume) return;
    await client.login({ resume });
    trackEvent('RocketChat Logged in');

    await client.subscribe('stream-notify-room', `${roomId}/user-activity`);
    const isInRoom = await client.subscribe('stream-room-messages', roomId);
    await client.subscribeToOwnStreams();
    if (!isInRoom) return;
    // Read after subscribing, so a message that comes in between arrives through the stream. A
    // failed read does not stop the joining; it is repeated on its own.
    await loadHistory(client);
    // The line may have closed or been replaced during the read; marking it subscribed then would
    // send texts into a dead connection.
    if (client !== rocketChatSocket) return;
    isSubscribed = true;
    for (const message of outbox.waiting()) deliver(client, message);
  }

  async function loadHistory(client: LiveChatClient): Promise<void> {
    // Without a readable date this is 0, which asks for everything since 1970.
    const since = serverTime(chatInfo.accepted_date ?? chatInfo.dateAdded) ?? 0;
    const history = await client.loadHistory(roomId, since).catch(() => undefined);
    if (history) take(history);
    else if (client === rocketChatSocket) timers.after('history', RETRY_MS, () => loadHistory(client));
  }

  function retryLater(reason: number): void {
    hasFailed = true;
    // While the app is away no try is planned, as its return connects anyway; a closed chat needs
    // none.
    if (isAway || states.isClosed) return;
    report('isAlive', false);
    timers.after('retry', RETRY_MS, () => initialize(reason));
  }

  function disconnect(): void {
    rocketChatSocket?.disconnect();
  }

  // Hearing

  const listeners: LiveChatListeners = {
    logger: {
      info(line) {
        if (isOver || rocketChatCloseApp || inInitialize || checkingApi) return;
        // The closing code is found in the text of the line. Code 4000 or 1001 leads to a status
        // check; 1006 does not, as `onClose` has already planned a new try for it.
        const isOwn = line.includes(String(OWN_CLOSE));
        if (!isOwn && !line.includes(String(GOING_AWAY))) return;
        trackEvent('RocketChat info', { error: line });
        recheckApi(isOwn ? RECHECK.ownClose : RECHECK.goingAway);
      },
      error(line) {
        if (isOver) return;
        if (line.includes('Subscribe error: [not-allowed]')) recheckApi(RECHECK.notAllowed);
        trackEvent('RocketChat error', { error: line });
      },
    },

    onClose(code) {
      rocketChatSocket = undefined;
      isSubscribed = false;
      timers.cancel('history');
      if (isOver) return;
      report('isTyping', false);
      // A connection that the app closed itself is not reopened from here; that is left to the
      // code that closed it or to the status check.
      if (code !== OWN_CLOSE) retryLater(INIT.networkBack);
    },

    onChanged([change, subscription]) {
      // `Object` turns a missing argument into an empty object, so nothing throws here, and a
      // subscription without a room id counts as this room's.
      const { u, rid = roomId } = Object(subscription) as Partial<RoomMessage>;
      if (change === 'removed' && u?.username === username && rid === roomId) leaveClosedRoom();
    },

    onMessage(message) {
      if (message.t === 'ul') report('isClosed', true);
      else if (message.t === 'ru') leaveClosedRoom();
      else take([message]);
    },

    onActivity(name, activities) {
      if (name !== username) report('isTyping', activities.length > 0);
    },
  };

  /** It takes nobody back. What its doctor wrote while nobody listened stands in the service's own log. */
  async function leaveClosedRoom(): Promise<void> {
    // Reported first, since `isClosed` keeps the network, the app's return and `retryLater` from
    // connecting again.
    report('isClosed', true);
    timers.cancel('retry');
    outbox.stopWaiting();
    list();
    disconnect();
    const missed = await missedWords(consultationId, received);
    if (missed.length === 0) return;
    received = [...missed, ...received].sort((one, other) => Number(other.date) - Number(one.date));
    list();
  }

  async function readStatus() {
    const { code, data } = await consultationInfo({
      consultation_id: consultationId,
    });
    return code === 200 && !isOver ? data?.status : undefined;
  }

  async function recheckApi(reason: number): Promise<void> {
    if (checkingApi) return;
    checkingApi = true;
    const status = await readStatus();
    if (status === 'closed') leaveClosedRoom();
    if (status === 'in_progress') {
      trackEvent('RocketChat check', { id: reason });
      // A room that refuses again and again is not asked without a pause.
      if (reason === RECHECK.notAllowed) retryLater(INIT.recheck);
      else initialize(INIT.recheck);
    }
    // Cleared last. The closures made by `leaveClosedRoom` and `initialize` above are logged while
    // it is still set, so they start no second check.
    checkingApi = false;
  }

  // Writing

  const sendMessage: SendMessage = (text, corrected = [], file = undefined) => {
    const message = outbox.write(text, corrected, received[0], file);
    // A photo may still be picked while the doctor ends the chat.
    if (states.isClosed) outbox.stopWaiting();
    if (rocketChatSocket && isSubscribed) {
      // Named by the message, so each has its own timer. An echo after 90 ms shows the message as
      // delivered straight away; with one after 400 ms it shows as on its way from 150 ms until
      // then.
      timers.after(message.msgId, ECHO_MS, list);
      deliver(rocketChatSocket, message);
    } else list();
  };

  async function deliver(client: LiveChatClient, message: UnsentMessage): Promise<void> {
    const { msgId, file } = message;
    try {
      const msg = await outbox.contentOf(message, isShown);
      // The line broke during the upload. The next connection sends it.
      if (file && (client !== rocketChatSocket || !isSubscribed)) return;
      take([await client.sendMessage({ _id: msgId, msg }, roomId)]);
    } catch {
      // Left before the answer, it is looked for when the chat opens again.
      if (isOver) return;
      outbox.mark(msgId, 'failed');
      list();
    }
  }

  // Reported before the connection stands, so a chat that is just opening does not count as
  // broken. The first failure takes it back through `retryLater`.
  report('isAlive', true);
  initialize(INIT.mount);

  return {
    sendMessage,
    disconnect,

    sendTyping(isTyping) {
      if (!isSubscribed) return;
      const activity = [`${roomId}/user-activity`, username, isTyping ? ['user-typing'] : []];
      quietly(() => rocketChatSocket?.methodCall('stream-notify-room', ...activity));
    },

    async onAppState(state) {
      isAway = state !== 'active';
      if (isAway) {
        rocketChatCloseApp = true;
        // An earlier return's timer must not clear `rocketChatCloseApp` while the app is away
        // again.
        timers.cancel('return');
        return disconnect();
      }
      timers.after('return', RETURN_MS, () => {
        rocketChatCloseApp = false;
      });
      if (states.isClosed) return;
      // Not awaited: connecting and asking for the status run side by side, and a closed
      // consultation then cuts the new connection.
      initialize(INIT.appActive);
      if ((await readStatus()) === 'closed') leaveClosedRoom();
    },

    onNetwork(isConnected) {
      if (states.isClosed) return;
      if (isConnected && !states.isAlive) initialize(INIT.networkBack);
      if (isConnected) return;
      // What is written from here on waits for the next subscription, instead of failing on a dead line.
      isSubscribed = false;
      report('isAlive', false);
    },

    close() {
      // Set before disconnecting, so that `onClose` neither reports a state nor plans a new try.
      isOver = true;
      timers.end();
      if (rocketChatSocket) trackEvent('RocketChat disconnect');
      disconnect();
    },
  };
}

function messageOf({ _id, ts, msg, u }: RoomMessage, chatUserId: string | undefined): ChatMessage {
  const side = u?._id === chatUserId ? 'left' : 'right';
  // The system user goes by its name and stands in the middle, whatever its id.
  const dir = u?.username === SYSTEM_USER ? 'center' : side;
  return { date: ts, msgId: _id, messageId: _id, msg, dir, sentStatus: MSG_STATUS.DELIVERED };
}
