import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';

import { later, now } from '../clock';
import type { Row } from '../query';
import { type DoctorOnDuty, PHONE_CALL } from './doctor';
import type { LiveConsultation } from './liveConsultation';

const UNTIL_DOCTOR_JOINS = 2000;

/** What a member sends into a session. */
type Sending = { publishAudio: boolean; publishVideo: boolean; cameraPosition: string };

/** The browser's voice and video service: it checks a member's token, and the doctor joins a moment later. */
export function createCalls(doctor: DoctorOnDuty) {
  const sessions = new Map<string, { consultation: LiveConsultation; token: string }>();
  const members = new Map<WebSocket, { consultation: LiveConsultation; sending?: Sending }>();
  const tell = (socket: WebSocket, event: string, fields: Row = {}) =>
    socket.send(JSON.stringify({ event, ...fields }));

  function endSession(consultation: LiveConsultation): void {
    for (const [id, session] of sessions) if (session.consultation === consultation) sessions.delete(id);
    for (const [socket, member] of members) {
      if (member.consultation !== consultation) continue;
      tell(socket, 'signal');
      tell(socket, 'streamDestroyed');
    }
  }

  doctor.on('started', (consultation) => {
    if (consultation.service_provider !== 'opentok') return;
    const [callId, token] = ['call', 'token'].map((kind) => `${kind}-${consultation.consultation_id}`) as [
      string,
      string,
    ];
    sessions.set(callId, { consultation, token });
    if (consultation.medium === 'Chat')
      Object.assign(consultation, { apiKey: 'local', session_id: callId, token_id: token });
    else {
      consultation.info.voip = { apiKey: 'local', callId, token };
      // It lasts from its first word on: one that nobody has answered took no time.
      consultation.startedAt = undefined;
    }
  });
  doctor.on('closed', endSession);

  return {
    /** Every session that somebody has tried to join, rightly or not. */
    tried: [] as string[],

    /** What each member in a session sends just now. */
    sending: (): (Sending | undefined)[] => [...members.values()].map(({ sending }) => sending),

    /** The line is too poor: the doctor goes on over the phone network. */
    switchToPhone(): void {
      const { consultation } = doctor;
      if (!consultation) throw new Error('No consultation has reached the doctor.');
      consultation.info.voip = null;
      doctor.announce({ service_provider: 'phone' }, consultation);
      endSession(consultation);
      later(PHONE_CALL, () => doctor.close('completed', consultation));
    },

    connect(socket: WebSocket, request: IncomingMessage): void {
      const query = new URL(request.url ?? '', 'http://local').searchParams;
      const id = query.get('sessionId') ?? '';
      const session = sessions.get(id);
      this.tried.push(id);
      if (!session || session.token !== query.get('token')) return void socket.close(4403);

      const member: { consultation: LiveConsultation; sending?: Sending } = {
        consultation: session.consultation,
      };
      members.set(socket, member);
      tell(socket, 'sessionConnected');
      const picture = (session.consultation.location as Row).image;
      const stop = later(UNTIL_DOCTOR_JOINS, () => {
        if (!sessions.has(id)) return;
        session.consultation.startedAt ??= now();
        tell(socket, 'streamCreated', { picture });
      });
      socket.on('message', (message) => {
        member.sending = JSON.parse(String(message));
      });
      socket.on('close', () => {
        stop();
        members.delete(socket);
      });
    },
  };
}
