import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

import type { ChatProvider, ChatProviderProps, ChatStateChange } from '#/consultation/chat/chatProvider';
import { previewOf } from '#/consultation/chat/messages';
import { chatKeyOf, openOutbox } from '#/consultation/chat/outbox';
import { atLogout } from '#/core/session/atLogout';
import { t } from '#/core/text/translate';
import { onNetworkState } from '#/platform/network/networkState';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** What a chat's logic gets of its provider. */
export type SessionInputs = Required<Omit<ChatProviderProps, 'ref'>> & {
  /** Nobody reads a chat that has been left, and nobody is to be bothered by its troubles. */
  isShown(): boolean;
};

/** One chat on one server, from its opening to `close`. */
export type ChatSession = ChatProvider & {
  onAppState(state: AppStateStatus): void;
  onNetwork(isConnected: boolean): void;
  close(): void;
};

type OpenChat = (inputs: SessionInputs) => ChatSession;

/** The chats that were left with a text on its way, each with what ends it. */
const left = new Map<string, () => void>();

/** Runs a chat until it is left, or its member signs out. */
export function runChat(
  open: OpenChat,
  { chatInfo, offlineChat, ...screen }: Omit<SessionInputs, 'isShown'>,
) {
  const key = chatKeyOf(chatInfo);
  const outbox = openOutbox(key);
  let isShown = true;
  /** What was on its way when the chat was left. */
  let texts: string[] = [];

  // The same chat on the screen takes over.
  left.get(key)?.();
  const chat = open({
    chatInfo,
    offlineChat,
    isShown: () => isShown,
    onChangeState: (change) => isShown && screen.onChangeState(change),
    onMessagesChange: (messages) => (isShown ? screen.onMessagesChange(messages) : settle()),
    onDoneLoading: () => isShown && screen.onDoneLoading(),
  });
  const appState = AppState.addEventListener('change', chat.onAppState);
  const ends = [() => appState.remove(), onNetworkState(chat.onNetwork), atLogout(end), chat.close];

  function end(): void {
    isShown = false;
    left.delete(key);
    for (const step of ends.splice(0)) step();
  }

  /** Who has sent a text believes that the doctor gets it: it still goes out, or the member is told. */
  function leave(): void {
    if (ends.length === 0) return;
    isShown = false;
    texts = outbox.waiting().map(({ msgId }) => msgId);
    left.set(key, end);
    settle();
  }

  function settle(): void {
    if (outbox.waiting().length > 0) return;
    end();
    const lost = outbox.failed().filter(({ msgId }) => texts.includes(msgId));
    if (lost.length === 0) return;
    QVAlert.show({ title: t('leftTextNotSent'), body: lost.map(({ msg }) => previewOf(msg)).join('\n') });
  }

  return { chat, leave };
}

/** Runs a chat for as long as its provider is mounted. */
export function useChatSession(open: OpenChat, props: ChatProviderProps): void {
  const { ref, chatInfo, offlineChat = false } = props;
  const latest = useLatest(props);
  const session = useRef<ChatSession>(null);

  const begin = useEffectEvent(() =>
    runChat(open, {
      chatInfo,
      offlineChat,
      onChangeState: (change) => latest.current.onChangeState(change),
      onMessagesChange: (messages) => latest.current.onMessagesChange?.(messages),
      onDoneLoading: () => latest.current.onDoneLoading?.(),
    }),
  );

  useEffect(() => {
    const { chat, leave } = begin();
    session.current = chat;
    return leave;
  }, []);

  useImperativeHandle(ref, () => ({
    sendMessage: (...message) => session.current?.sendMessage?.(...message),
    sendTyping: (isTyping) => session.current?.sendTyping?.(isTyping),
    disconnect: () => session.current?.disconnect?.(),
  }));
}

type States = Partial<Record<ChatStateChange['action'], boolean>>;

/** A chat's three states. The screen hears of each change once. */
export function reportedStates(onChangeState: SessionInputs['onChangeState'], first: States) {
  const states = { ...first };
  const set = (action: keyof States, state: boolean) => {
    if (states[action] === state) return;
    states[action] = state;
    onChangeState({ action, state });
  };
  return [states as Readonly<States>, set] as const;
}

/** Timers by name: a new one replaces its namesake, and none is set once they are ended. */
export function namedTimers() {
  const timers = new Map<string, ReturnType<typeof setTimeout>>();
  let isEnded = false;
  return {
    after(name: string, milliseconds: number, step: () => void): void {
      clearTimeout(timers.get(name));
      if (!isEnded) timers.set(name, setTimeout(step, milliseconds));
    },
    cancel: (name: string): void => clearTimeout(timers.get(name)),
    end(): void {
      isEnded = true;
      for (const timer of timers.values()) clearTimeout(timer);
    },
  };
}
