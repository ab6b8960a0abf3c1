import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';

import { now } from '../clock';
import type { Row } from '../query';

export type Line = {
  id: number;
  from: 'member' | 'doctor' | 'system';
  text: string;
  at: number;
  /** What the hosted service keeps beside a text. */
  data?: string;
  /** The id that the app gave it on the live-chat server. */
  clientId?: string;
};

/** One conversation, whichever server carries it. */
export type Room = {
  /** The consultation's id, or a programme's group. */
  name: string;
  memberId: number;
  consultation?: Row;
  /** The oldest first. */
  lines: Line[];
  /** The last line that each has read. */
  readBy: { member: number; doctor: number };
  typing: { member: boolean; doctor: boolean };
};

type RoomEvent =
  { kind: 'message'; line: Line } | { kind: 'typing' | 'read'; who: 'member' | 'doctor' } | { kind: 'ended' };

export type Chats = ReturnType<typeof createChats>;

export const hasOfflineChat = (consultation: Row | undefined): boolean =>
  Boolean((consultation?.offlineChatService as Row | undefined)?.is_active);

export const isOpen = ({ consultation }: Room): boolean =>
  !consultation || consultation.status === 'in_progress' || hasOfflineChat(consultation);

/** What both chat servers stand on. */
export function createChats() {
  const rooms = new Map<string, Room>();
  const listeners = new Set<(room: Room, event: RoomEvent) => void>();
  const sockets = new Set<WebSocket>();
  const tokens = new Map<number, string>();
  let lastId = 0;

  function tell(room: Room, event: RoomEvent): void {
    for (const listener of [...listeners]) listener(room, event);
  }

  const chats = {
    rooms,
    /** The phones to which the hosted service would push, with their members. */
    pushTokens: new Map<string, number>(),
    isDown: false,
    /** Cuts the line at the member's next message: before it is stored, or before it is confirmed. */
    cutsAt: undefined as 'arrival' | 'confirmation' | undefined,

    tokenOf(memberId: number): string {
      if (!tokens.has(memberId)) tokens.set(memberId, randomUUID());
      return tokens.get(memberId) as string;
    },
    memberOf: (token: unknown): number | undefined => [...tokens].find(([, own]) => own === token)?.[0],

    open(name: string, memberId: number, consultation?: Row): Room {
      const room = rooms.get(name) ?? {
        name,
        memberId,
        consultation,
        lines: [],
        readBy: { member: 0, doctor: 0 },
        typing: { member: false, doctor: false },
      };
      rooms.set(name, room);
      return room;
    },

    say(room: Room, from: Line['from'], text: string, more: Partial<Line> = {}): Line {
      const cut = from === 'member' ? chats.cutsAt : undefined;
      if (cut) chats.cut();
      if (cut === 'arrival') throw new Error('The line is cut.');
      const line = { id: ++lastId, from, text, at: now(), ...more };
      room.lines.push(line);
      tell(room, { kind: 'message', line });
      return line;
    },

    type(room: Room, who: 'member' | 'doctor', isTyping: boolean): void {
      room.typing[who] = isTyping;
      tell(room, { kind: 'typing', who });
    },

    read(room: Room, who: 'member' | 'doctor'): void {
      room.readBy[who] = room.lines.at(-1)?.id ?? 0;
      tell(room, { kind: 'read', who });
    },

    end: (room: Room): void => tell(room, { kind: 'ended' }),

    /** Returns the end of the subscription. */
    on(listener: (room: Room, event: RoomEvent) => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },

    /** Takes a connection, unless the servers are down. A text that can't be read ends it. */
    accept(
      socket: WebSocket,
      hear: (text: string) => void,
      listener: (room: Room, event: RoomEvent) => void,
    ): void {
      if (chats.isDown) {
        socket.close();
        return;
      }
      sockets.add(socket);
      const stop = chats.on(listener);
      socket.on('close', () => {
        sockets.delete(socket);
        stop();
      });
      socket.on('message', (text) => {
        try {
          hear(String(text));
        } catch {
          socket.close();
        }
      });
    },

    connections: (): number => sockets.size,

    /** Cuts every connection, and stays down until `isDown` is set back. */
    cut(): void {
      chats.isDown = true;
      chats.cutsAt = undefined;
      for (const socket of sockets) socket.terminate();
    },
  };
  return chats;
}
