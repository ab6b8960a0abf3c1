import { later, now } from '../clock';
import { location } from '../data/locations';
import { momentText } from '../dates';
import type { Row } from '../query';
import type { Realtime } from '../realtime/server';
import type { LiveConsultation } from './liveConsultation';

const UNTIL_ACCEPTED = 8000;
const UNTIL_STARTED = 4000;
/** A call over the phone network has no screen on which the member could end it. */
export const PHONE_CALL = 20_000;
const CHAT_SECONDS = 15 * 60;

/** How a consultation ends: the doctor's side of it, and whether it took place in full. */
const endings = {
  completed: { status: 'completed', close_status: 'normal', isCompleted: true },
  callDuration: { status: 'completed', close_status: 'callDuration', isCompleted: false },
  memberUnreachable: { status: 'failed', close_status: 'memberUnreachable', isCompleted: false },
  cancelled: { status: 'cancelled', close_status: 'memberCancelled', isCompleted: false },
};

export type Ending = keyof typeof endings;

type Hook = (consultation: LiveConsultation, ending?: Ending) => void;

export type DoctorOnDuty = ReturnType<typeof createDoctor>;

/**
 * The doctor on duty. By himself he takes a waiting consultation and begins it; a journey holds him and takes his
 * steps one by one. Without an argument a step is about the consultation that reached him last.
 */
export function createDoctor(realtime: Realtime) {
  const hooks = { accepted: [] as Hook[], started: [] as Hook[], closed: [] as Hook[] };
  const plans = new Map<LiveConsultation, () => void>();
  let isHeld = false;

  function plan(one: LiveConsultation, milliseconds: number, step: (one: LiveConsultation) => void): void {
    plans.get(one)?.();
    if (isHeld) return;
    plans.set(
      one,
      later(milliseconds, () => step(one)),
    );
  }

  function last(): LiveConsultation {
    if (!doctor.consultation) throw new Error('No consultation has reached the doctor.');
    return doctor.consultation;
  }

  const doctor = {
    /** His entry in the directory. */
    locationId: 2002,
    chatProvider: 'sendbird' as 'sendbird' | 'rocket' | 'opentok',
    callProvider: 'opentok' as 'opentok' | 'phone',
    consultation: undefined as LiveConsultation | undefined,

    /** A hook runs before the app hears of the step, so it may add to the record. */
    on: (step: keyof typeof hooks, hook: Hook): void => void hooks[step].push(hook),

    /** From now on he does nothing by himself. */
    hold(): void {
      isHeld = true;
      for (const stop of plans.values()) stop();
    },

    isHeld: (): boolean => isHeld,

    /** Changes the record and tells the consultation's channel. */
    announce(fields: Row = {}, one = last()): void {
      Object.assign(one, fields);
      const event = { ...one, consultationId: one.consultation_id };
      // A sample consultation that is closed or booked has no channel.
      realtime.publish(one.pusherConnection?.channel_name, 'call-status', event, one.language);
    },

    /** The member has answered what comes first, and waits. */
    receive(one: LiveConsultation): void {
      doctor.consultation = one;
      doctor.announce({ status: 'waiting_free_doctor' }, one);
      plan(one, UNTIL_ACCEPTED, doctor.accept);
    },

    /** A booked follow-up is taken when its hour has come. */
    expect(one: LiveConsultation): void {
      const due = Date.parse(`${String(one.scheduled_to).replace(' ', 'T')}Z`);
      plan(one, due - now(), doctor.accept);
    },

    accept(one = last()): void {
      if (one.status === 'scheduled') doctor.consultation = one;
      const place = one.scheduledWithLocation ?? location(doctor.locationId);
      one.info.location = place;
      Object.assign(one, { status: 'in_queue', location: place, accepted_date: momentText(now()) });
      for (const hook of hooks.accepted) hook(one);
      doctor.announce({}, one);
      plan(one, UNTIL_STARTED, doctor.start);
    },

    start(one = last()): void {
      if (!one.location) doctor.accept(one);
      plans.get(one)?.();
      const provider = one.medium === 'Chat' ? doctor.chatProvider : doctor.callProvider;
      Object.assign(one, { status: 'in_progress', service_provider: provider, startedAt: now() });
      if (one.medium === 'Chat') one.info.chat = chatRoom(one);
      if (provider === 'phone') plan(one, PHONE_CALL, () => doctor.close('completed', one));
      for (const hook of hooks.started) hook(one);
      doctor.announce({}, one);
    },

    close(ending: Ending = 'completed', one = last()): void {
      if (one.status === 'closed') return;
      plans.get(one)?.();
      const { isCompleted, ...conference } = endings[ending];
      const duration = one.startedAt ? Math.ceil((now() - one.startedAt) / 1000) : 0;
      Object.assign(one, {
        status: 'closed',
        call_completed: Number(isCompleted),
        callCompleted: Number(isCompleted),
        doctorConference: one.location && { ...conference, closeStatus: conference.close_status, duration },
      });
      for (const hook of hooks.closed) hook(one, ending);
      doctor.announce({}, one);
    },
  };
  return doctor;
}

function chatRoom({ member_id, consultation_id }: LiveConsultation) {
  const end = now() + CHAT_SECONDS * 1000;
  return {
    chatUserId: String(member_id),
    groupId: `consultation-${consultation_id}`,
    /** The seconds that are left when the record is read. */
    get endChatTime() {
      return Math.max(0, Math.round((end - now()) / 1000));
    },
  };
}
