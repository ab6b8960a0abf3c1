import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

import type { ChatProvider, ChatProviderProps, ChatStateChange } from '#/consultation/chat/chatProvider';
import { atLogout } from '#/core/session/atLogout';
import { onNetworkState } from '#/platform/network/networkState';
import { useBackButton } from '#/ui/overlays/backButton';
import { useLatest } from '#/ui/useLatest';

/** What a chat's logic gets of its provider. */
export type SessionInputs = Required<Omit<ChatProviderProps, 'ref'>>;

/** One chat on one server, from its opening to `close`. */
export type ChatSession = ChatProvider & {
  onAppState(state: AppStateStatus): void;
  onNetwork(isConnected: boolean): void;
  close(): void;
};

/** Runs a chat for as long as its provider is mounted and its member signed in. */
export function useChatSession(open: (inputs: SessionInputs) => ChatSession, props: ChatProviderProps): void {
  const { ref, chatInfo, offlineChat = false } = props;
  const latest = useLatest(props);
  const session = useRef<ChatSession>(null);

  const begin = useEffectEvent(() =>
    open({
      chatInfo,
      offlineChat,
      onChangeState: (change) => latest.current.onChangeState(change),
      onMessagesChange: (messages) => latest.current.onMessagesChange?.(messages),
      onDoneLoading: () => latest.current.onDoneLoading?.(),
    }),
  );

  useEffect(() => {
    const chat = begin();
    session.current = chat;
    const appState = AppState.addEventListener('change', chat.onAppState);
    const ends = [() => appState.remove(), onNetworkState(chat.onNetwork), atLogout(end), chat.close];
    function end() {
      session.current = null;
      for (const step of ends.splice(0)) step();
    }
    return end;
  }, []);

  useImperativeHandle(ref, () => ({
    sendMessage: (...message) => session.current?.sendMessage?.(...message),
    sendTyping: (isTyping) => session.current?.sendTyping?.(isTyping),
    disconnect: () => session.current?.disconnect?.(),
  }));

  // A slip of the thumb must not leave the doctor.
  useBackButton(!offlineChat, () => {});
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
