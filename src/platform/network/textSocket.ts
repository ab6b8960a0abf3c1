import { serviceUrl } from './http';

export type TextSocket = { send(text: string): void; close(code?: number): void };

export type SocketListeners = {
  onOpen(): void;
  onText(text: string): void;
  /** Also when it never opened. Nothing is heard after the app's own `close`. */
  onClose(code: number): void;
};

/** A WebSocket to the server of this web address. */
export function openTextSocket(url: string, { onOpen, onText, onClose }: SocketListeners): TextSocket {
  const socket = new WebSocket(serviceUrl(url).replace(/^http/, 'ws'));
  socket.onopen = onOpen;
  socket.onmessage = ({ data }) => onText(String(data));
  socket.onclose = ({ code }) => onClose(code);
  return {
    send(text) {
      if (socket.readyState === WebSocket.OPEN) socket.send(text);
    },
    close(code) {
      socket.onopen = null;
      socket.onmessage = null;
      socket.onclose = null;
      socket.close(code);
    },
  };
}
