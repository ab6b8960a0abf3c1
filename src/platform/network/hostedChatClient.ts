/** A member on the hosted chat service. */
export type HostedAccount = { appId: string; userId: string; authToken: string };

export type HostedMessage = {
  messageId: number | string;
  /** Missing in a note that the service wrote itself. */
  senderId?: string;
  message: string;
  /** In milliseconds. */
  createdAt: number;
  /** The free text that its sender attached. */
  data?: string;
};

export type ChannelSummary = {
  url: string;
  name: string;
  unreadMessageCount: number;
  lastMessage?: string;
};

export type Pages<Item> = { hasMore(): boolean; next(): Promise<Item[]> };

export type HostedChannel = {
  url: string;
  name: string;
  /** From the newest message backwards. */
  history(pageSize?: number): Pages<HostedMessage>;
  send(message: string, data: string): Promise<HostedMessage>;
  markAsRead(): void;
  /** How many of the others have not read it yet. */
  unreadCount(message: HostedMessage): number;
  typingUserIds(): string[];
  setTyping(isTyping: boolean): void;
};

/** The events of all the member's channels. `url` says of which. */
export type ChannelHandler = {
  onMessage(url: string, message: HostedMessage): void;
  onTyping(url: string): void;
  onRead(url: string): void;
  onUserLeft(url: string, isStillMember: boolean): void;
  /** Deleted or hidden. */
  onGone(url: string): void;
};

export type ConnectionHandler = (event: 'reconnecting' | 'reconnected' | 'failed') => void;

/** What the app needs of the hosted chat service. A connection that was made and lost comes back by itself. */
export type HostedChatClient = {
  connect(userId: string, authToken: string): Promise<void>;
  reconnect(): void;
  disconnect(): Promise<void>;
  setForeground(isInForeground: boolean): void;

  channel(url: string): Promise<HostedChannel>;
  channels(filter: { unreadOnly: boolean; limit: number }): Pages<ChannelSummary>;

  /** Both answer the function that removes the handler. */
  addChannelHandler(key: string, handler: ChannelHandler): () => void;
  addConnectionHandler(key: string, handler: ConnectionHandler): () => void;

  /** Every message that comes while the member is away brings a push. */
  pushEveryMessage(): Promise<void>;
  registerPushToken(token: string): Promise<void>;
  unregisterPushToken(token: string): Promise<void>;
};
