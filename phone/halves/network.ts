import { readFile } from 'node:fs/promises';
import { WebSocket } from 'ws';

import { clockAhead, setClockAhead } from '../../local/clock';
import { throughService } from '../../src/platform/network/serviceUrl';
import { sharedClass } from '../rig/expoGlobal';
import type { Untyped } from '../rig/handset';
import { BUILT_IN_SERVICE } from '../rig/makeBundle';
import { type Half, type Halves, type Native, withConstants } from '../rig/native';

type Pairs = [string, string][];

/** Every address leads to the road's local service, a socket's too: `wss://HOST/PATH` is its `/HOST/PATH`. */
function atService({ handset }: Native, url: string): string {
  const { service } = handset;
  return throughService(url.replace(/^ws/, 'http').replace(BUILT_IN_SERVICE, service.url), service.url);
}

const NO_LINE = 'Network request failed';

/**
 * The phone's time stands still while the machine is busy, and the service's goes on. That one never goes back: a
 * doctor's answer would stand before the question.
 */
const tellTime = ({ handset: { clock } }: Native) =>
  setClockAhead(Math.max(clockAhead(), clock.now - Date.now()));

async function request(native: Native, url: string, init: RequestInit) {
  const { clock, line } = native.handset;
  const mishap = line.mishapOf(init.method, url);
  const send = async () => {
    tellTime(native);
    if (mishap === 'unsent') throw new TypeError(NO_LINE);
    const response =
      mishap === 'failed' ? new Response('{}', { status: 500 }) : await fetch(atService(native, url), init);
    const content = Buffer.from(await response.arrayBuffer());
    if (mishap === 'lost') throw new TypeError(NO_LINE);
    const { status, statusText, redirected } = response;
    return {
      status,
      statusText,
      redirected,
      url: redirected ? response.url : url,
      headers: [...response.headers],
      content,
    };
  };
  const answer = await clock.holdFor(send());
  if (typeof mishap === 'number') await new Promise<void>((resolve) => clock.after(mishap, resolve));
  return answer;
}

/** `fetch`, which is Expo's. */
export function fetchHalf(native: Native): Half {
  const part = (name: string) => ({
    get(this: Untyped) {
      return native.engine.own(this.answer[name]);
    },
  });
  const NativeResponse = sharedClass(native, 'NativeResponse', {
    async text() {
      return String(this.answer.content);
    },
    async arrayBuffer() {
      return new Uint8Array(this.answer.content).buffer;
    },
    async startStreaming() {
      return this.answer.content;
    },
    cancelStreaming() {},
  });
  Object.defineProperties(NativeResponse.prototype, {
    status: part('status'),
    statusText: part('statusText'),
    url: part('url'),
    redirected: part('redirected'),
    _rawHeaders: part('headers'),
  });
  const NativeRequest = sharedClass(native, 'NativeRequest', {
    async start(url: string, { method, headers, redirect }: Untyped, body: Uint8Array | null) {
      this.stop = new AbortController();
      const init = { method, headers, redirect, body: body && Buffer.from(body), signal: this.stop.signal };
      this.madeWith[0].answer = await request(native, url, init);
    },
    cancel() {
      this.stop?.abort();
    },
  });
  return { NativeResponse, NativeRequest };
}

export const networkHalves = (native: Native): Halves => ({
  Networking: olderRequests(native),
  WebSocketModule: sockets(native),
  BlobModule: withConstants({ BLOB_URI_SCHEME: 'blob', BLOB_URI_HOST: null }),
  FileReaderModule: {},
});

/** `XMLHttpRequest`, by which files are uploaded. A picked file's address is that of a file of this computer. */
function olderRequests(native: Native): Half {
  let lastId = 0;

  async function bodyOf({ string, base64, formData }: Untyped) {
    if (!formData) return base64 ? Buffer.from(base64, 'base64') : string;
    const form = new FormData();
    for (const { fieldName, string: text, uri, name, type } of formData) {
      form.append(fieldName, uri ? new File([await readFile(new URL(uri, 'file:'))], name, { type }) : text);
    }
    return form;
  }

  async function send(id: number, method: string, url: string, headers: Pairs, data: object, kind: string) {
    try {
      const answer = await request(native, url, {
        method,
        headers,
        body: await native.handset.clock.holdFor(bodyOf(data)),
      });
      native.emit('didReceiveNetworkResponse', [
        id,
        answer.status,
        Object.fromEntries(answer.headers),
        answer.url,
      ]);
      native.emit('didReceiveNetworkData', [id, answer.content.toString(kind === 'base64' ? kind : 'utf8')]);
      native.emit('didCompleteNetworkResponse', [id, null, false]);
    } catch (error) {
      native.emit('didCompleteNetworkResponse', [id, String(error), false]);
    }
  }

  return {
    sendRequest:
      native.handset.os === 'android'
        ? (method, url, id, headers, data, kind) => void send(id, method, url, headers, data, kind)
        : ({ method, url, headers, data, responseType }, tellId) => {
            tellId(++lastId);
            send(lastId, method, url, Object.entries(headers), data, responseType);
          },
  };
}

function sockets(native: Native): Half {
  const { clock } = native.handset;
  const open = new Map<number, WebSocket>();
  native.closers.push(() => {
    for (const socket of open.values()) socket.terminate();
  });

  const holdUntil = (socket: WebSocket, event: string) =>
    clock.holdFor(
      new Promise<void>((resolve) => {
        const done = () => {
          socket.off(event, done).off('close', done);
          resolve();
        };
        socket.on(event, done).on('close', done);
      }),
    );

  function send(content: string | Buffer, id: number): void {
    const socket = open.get(id);
    if (socket?.readyState !== WebSocket.OPEN) return;
    tellTime(native);
    socket.send(content);
    // No answer comes in the millisecond of its question. The hosted chat's package would not take it.
    clock.now += 1;
    // By the time of the pong, what the service answers at once has come.
    socket.ping();
    holdUntil(socket, 'pong');
  }

  return {
    connect(url: string, protocols: string[] | null, { headers }: Untyped, id: number) {
      const socket = new WebSocket(atService(native, url).replace(/^http/, 'ws'), protocols ?? [], {
        headers,
      });
      open.set(id, socket.setMaxListeners(0));
      socket.on('open', () => native.emit('websocketOpen', { id, protocol: socket.protocol }));
      socket.on('message', (content: Buffer, isBinary) => {
        const [type, data] = isBinary ? ['binary', content.toString('base64')] : ['text', String(content)];
        native.emit('websocketMessage', { id, type, data });
      });
      socket.on('error', ({ message }) => native.emit('websocketFailed', { id, message }));
      socket.on('close', (code, reason) => {
        open.delete(id);
        native.emit('websocketClosed', { id, code, reason: String(reason) });
      });
      holdUntil(socket, 'open');
    },
    send,
    sendBinary: (base64: string, id: number) => send(Buffer.from(base64, 'base64'), id),
    close(code: number, reason: string, id: number) {
      const socket = open.get(id);
      if (!socket) return;
      socket.close(code, reason);
      holdUntil(socket, 'close');
    },
  };
}
