import type { GroupChannel } from '@sendbird/chat/groupChannel';
import type { BaseMessage, UserMessage } from '@sendbird/chat/message';
import { Platform } from 'react-native';
import { quietly } from '#/platform/quietly';
import type { HostedChannel, HostedChatClient, HostedMessage } from './hostedChatClient';
import { serviceUrl } from './http';

const HISTORY_PAGE = 100;

/** The vendor's package is large, so it is loaded with the first chat. */
export async function createHostedChatClient(appId: string): Promise<HostedChatClient> {
  const [core, groups] = await Promise.all([import('@sendbird/chat'), import('@sendbird/chat/groupChannel')]);
  // An instance of its own: one chat that closes must not disconnect the next. No message is kept on the phone.
  const sdk = core.default.init({
    appId,
    modules: [new groups.GroupChannelModule()],
    newInstance: true,
    localCacheEnabled: false,
    // The vendor's own addresses, so that a build for the local service reaches that.
    customApiHost: serviceUrl(`https://api-${appId}.sendbird.com`),
    customWebSocketHost: serviceUrl(`https://ws-${appId}.sendbird.com`).replace(/^http/, 'ws'),
  });
  const isIos = Platform.OS === 'ios';

  return {
    connect: async (userId, authToken) => void (await sdk.connect(userId, authToken)),
    reconnect: () => void sdk.reconnect(),
    disconnect: () => quietly(() => sdk.disconnect()),
    setForeground: (isInForeground) => (isInForeground ? sdk.setForegroundState() : sdk.setBackgroundState()),

    channel: async (url) => plainChannel(await sdk.groupChannel.getChannel(url)),

    channels({ unreadOnly, limit }) {
      const { ALL, UNREAD_MESSAGE } = groups.UnreadChannelFilter;
      const query = sdk.groupChannel.createMyGroupChannelListQuery({
        limit,
        unreadChannelFilter: unreadOnly ? UNREAD_MESSAGE : ALL,
      });
      return {
        hasMore: () => query.hasNext,
        next: async () =>
          (await query.next()).map(({ url, name, unreadMessageCount, lastMessage }) => ({
            url,
            name,
            unreadMessageCount,
            lastMessage: lastMessage ? plainMessage(lastMessage).message : undefined,
          })),
      };
    },

    addChannelHandler(key, handler) {
      sdk.groupChannel.addGroupChannelHandler(
        key,
        new groups.GroupChannelHandler({
          onMessageReceived: ({ url }, message) => handler.onMessage(url, plainMessage(message)),
          onTypingStatusUpdated: ({ url }) => handler.onTyping(url),
          onUnreadMemberStatusUpdated: ({ url }) => handler.onRead(url),
          onUserLeft: ({ url, myMemberState }) => handler.onUserLeft(url, myMemberState === 'joined'),
          onChannelDeleted: (url) => handler.onGone(url),
          onChannelHidden: ({ url }) => handler.onGone(url),
        }),
      );
      return () => sdk.groupChannel.removeGroupChannelHandler(key);
    },

    addConnectionHandler(key, handler) {
      sdk.addConnectionHandler(
        key,
        new core.ConnectionHandler({
          onReconnectStarted: () => handler('reconnecting'),
          onReconnectSucceeded: () => handler('reconnected'),
          onReconnectFailed: () => handler('failed'),
        }),
      );
      return () => sdk.removeConnectionHandler(key);
    },

    pushEveryMessage: async () => void (await sdk.setPushTriggerOption(core.PushTriggerOption.ALL)),
    async registerPushToken(token) {
      if (isIos) await sdk.registerAPNSPushTokenForCurrentUser(token);
      else await sdk.registerFCMPushTokenForCurrentUser(token);
    },
    async unregisterPushToken(token) {
      if (isIos) await sdk.unregisterAPNSPushTokenForCurrentUser(token);
      else await sdk.unregisterFCMPushTokenForCurrentUser(token);
    },
  };
}

/** The package counts read receipts by its own record of a message. */
const originals = new WeakMap<HostedMessage, BaseMessage>();

function plainMessage(original: BaseMessage): HostedMessage {
  const { messageId, createdAt, data } = original;
  const plain = {
    messageId,
    createdAt,
    data,
    senderId: (original as Partial<UserMessage>).sender?.userId,
    message: original.message ?? '',
  };
  originals.set(plain, original);
  return plain;
}

function plainChannel(channel: GroupChannel): HostedChannel {
  return {
    url: channel.url,
    name: channel.name,
    history(limit = HISTORY_PAGE) {
      const query = channel.createPreviousMessageListQuery({ reverse: true, limit });
      return { hasMore: () => query.hasNext, next: async () => (await query.load()).map(plainMessage) };
    },
    send: (message, data) =>
      new Promise((resolve, reject) => {
        channel
          .sendUserMessage({ message, data })
          .onSucceeded((stored) => resolve(plainMessage(stored)))
          .onFailed(reject);
      }),
    markAsRead: () => void quietly(() => channel.markAsRead()),
    unreadCount(message) {
      const original = originals.get(message);
      return original ? channel.getUnreadMemberCount(original) : 1;
    },
    typingUserIds: () => channel.getTypingUsers().map(({ userId }) => userId),
    setTyping: (isTyping) => void quietly(() => (isTyping ? channel.startTyping() : channel.endTyping())),
  };
}
