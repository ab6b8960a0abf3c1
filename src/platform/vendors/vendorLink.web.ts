import { serviceUrl } from '#/platform/network/http.web';
import type { CheckResult } from '#/platform/signIn/biometrics';
import type { VendorAccount } from '#/platform/signIn/vendorAccount';

export type PushMessage = { title?: string; body?: string; data: Record<string, string> };

/** What a phone's vendors tell the running app. */
export type VendorEvents = {
  /** A push message came while the app was open. */
  push: PushMessage;
  /** The user tapped a push message. */
  'push-tap': PushMessage;
  /** A link was opened while the app was running. */
  link: { url: string };
  /** The user pressed the button of an in-app message, which carries these values. */
  'in-app-message': Record<string, string>;
  /** An event of the app's own native module, "WhatsappOtp" for example. */
  bridge: { event: string; payload: unknown };
};

/** What the app asks the vendors for. Null: nothing there, or the user cancelled. */
export type VendorAnswers = {
  'remote-configuration': Record<string, string>;
  'text-table/userApp': Record<string, { ar: string; en: string }> | null;
  'text-table/pregnancyApp': Record<string, { ar: string; en: string }> | null;
  'sign-in/google': VendorAccount | null;
  'sign-in/apple': VendorAccount | null;
  'sign-in/facebook': VendorAccount | null;
  /** Whether the phone can check a finger or a face, and how the next checks end. */
  'biometrics/sensor': boolean;
  'biometrics/check': CheckResult;
  'push-token': string;
  /** What started the app. Each is handed out once, so a reload is a plain start. */
  'opened-push': PushMessage | null;
  'opened-link': { url: string } | null;
  'opened-dynamic-link': { url: string } | null;
  /** The address behind a short link; asked with the query `url`. */
  'short-link': { url: string } | null;
};

type Listener = (data: never) => void;

const FIRST_RETRY = 500;
const LONGEST_RETRY = 10_000;

const address = serviceUrl('https://phone');
const listeners = new Map<string, Set<Listener>>();
let socket: WebSocket | null = null;
let retryDelay = FIRST_RETRY;

function connect(): void {
  if (socket) return;
  socket = new WebSocket(address.replace(/^http/, 'ws'));
  socket.onopen = () => {
    retryDelay = FIRST_RETRY;
    announce();
  };
  socket.onmessage = (message) => {
    const { kind, data } = JSON.parse(message.data as string) as { kind: string; data: never };
    for (const listener of listeners.get(kind) ?? []) listener(data);
  };
  socket.onclose = () => {
    socket = null;
    setTimeout(connect, retryDelay);
    retryDelay = Math.min(retryDelay * 2, LONGEST_RETRY);
  };
}

/** The service holds an event back until somebody listens to it. */
function announce(): void {
  if (socket?.readyState !== WebSocket.OPEN) return;
  const heard = [...listeners].filter(([, group]) => group.size > 0).map(([kind]) => kind);
  socket.send(JSON.stringify({ listens: heard }));
}

/** A browser has no vendors of a phone: the local service plays them all over this one connection. */
export const vendorLink = {
  on<Kind extends keyof VendorEvents>(kind: Kind, listener: (data: VendorEvents[Kind]) => void): () => void {
    const group = listeners.get(kind) ?? new Set<Listener>();
    listeners.set(kind, group.add(listener as Listener));
    connect();
    announce();
    return () => {
      group.delete(listener as Listener);
      announce();
    };
  },

  async get<Path extends keyof VendorAnswers>(
    path: Path,
    query: Record<string, string> = {},
  ): Promise<VendorAnswers[Path] | null> {
    try {
      const answer = await fetch(`${address}/${path}?${new URLSearchParams(query)}`);
      return answer.ok ? ((await answer.json()) as VendorAnswers[Path]) : null;
    } catch {
      return null;
    }
  },
};
