import { Vibration } from 'react-native';
import { begunHere } from '#/core/session/begunHere';
import { device } from '#/platform/device';
import type { CallEvent } from '#/platform/media/callSessionProps';
import { tinyStore } from '#/ui/hooks/tinyStore';
import type { VoipCallInfo } from './callInfo';
import { createCallSounds } from './callSounds';
import { type LostLine, watchLines } from './lostLine';

const AFTER_END = 2000;
/** Nobody stops it on the phone that lies beside the one which has answered. */
const LONGEST_RING = 60_000;

/** After each of these the session has chosen an output of its own. */
const routeChanges: CallEvent[] = [
  'archiveStarted',
  'connectionCreated',
  'sessionConnected',
  'sessionReconnected',
  'streamCreated',
  'streamDestroyed',
  'streamPropertyChanged',
];

export type CallState = {
  info: VoipCallInfo;
  status: 'ringing' | 'waiting' | 'in_progress' | null;
  publishAudio: boolean;
  speakerMode: boolean;
  startTime?: number;
  /** Nobody hears the other. */
  lost?: LostLine;
  /** The member's own line is up, and the doctor isn't there: he may have stepped out of a call that was answered late. */
  isAlone?: boolean;
  /** "unknown": the member has no such call. */
  callEnded?: 'hungUp' | 'closed' | 'missed' | 'switched' | 'unknown';
};

type Use = {
  track: (name: string) => void;
  /** Looks whether the doctor has ended it. */
  check: () => Promise<void>;
  leave: () => void;
  leaveUnanswered: () => void;
};

/** One call on this phone: how it stands there, and what is heard of it. Nothing here ends it for anybody else. */
export function createHandset(info: VoipCallInfo, { track, check, leave, leaveUnanswered }: Use) {
  const sounds = createCallSounds();
  const { lostAfter, isShared } = watchLines();
  let lostLast: LostLine | undefined;
  let isOpen = false;
  /** It has rung for long enough, and waits for an answer. */
  let isSilent = false;
  let closing: ReturnType<typeof setTimeout>;

  const store = tinyStore<CallState>({ info, status: null, publishAudio: true, speakerMode: false });
  const update = (change: Partial<CallState>) => store.set({ ...store.get(), ...change });
  const isOver = () => !isOpen || store.get().callEnded !== undefined;

  function setStatus(status: NonNullable<CallState['status']>): void {
    if (isOver() || status === store.get().status) return;
    update({ status });
    isSilent = false;
    if (status !== 'in_progress') refreshAudioDevice();
    clearTimeout(closing);
    if (status === 'ringing') {
      track('VOIP Call Ringing');
      ring();
    } else sounds.play(status === 'waiting' ? 'hold' : undefined);
    track('VOIP Call Waiting');
  }

  function ring(): void {
    if (store.get().status !== 'ringing') return;
    sounds.play('ringtone');
    // Who has asked for it may have left the phone for a moment, and finds the call still there.
    closing = setTimeout(begunHere.has(info.consultationId) ? fallSilent : leaveUnanswered, LONGEST_RING);
  }

  function fallSilent(): void {
    isSilent = true;
    sounds.play();
  }

  function refreshAudioDevice(repeat = false): void {
    const { status, speakerMode } = store.get();
    if (!isOver()) sounds.switchAudioDevice(status === 'ringing' || speakerMode, repeat);
  }

  /** The doctor is heard: also anew, after a break in the line. */
  function begin(): void {
    if (isOver()) return;
    const { startTime } = store.get();
    update({ startTime: startTime ?? Date.now() });
    setStatus('in_progress');
    refreshAudioDevice(true);
    if (!startTime && device.os === 'ios') Vibration.vibrate();
  }

  /** Who holds the phone to the ear doesn't see it. */
  async function followLines(lost?: LostLine): Promise<void> {
    if (lost === lostLast) return;
    lostLast = lost;
    update({ isAlone: lost === 'doctor' });
    // A doctor who has hung up will not be back.
    if (lost === 'doctor' && store.get().startTime) await check();
    if (isOver() || store.get().status !== 'in_progress' || lost !== lostLast) return;
    update({ lost });
    sounds.play(lost && 'hold');
  }

  return {
    store,
    update,
    isOver,
    isShared,
    setStatus,
    ring,

    open(): void {
      isOpen = true;
    },

    close(): void {
      isOpen = false;
      clearTimeout(closing);
      sounds.stop();
    },

    /** While the member is asked what they mean by their answer. */
    silence(): void {
      clearTimeout(closing);
      sounds.play();
    },

    /** Tells whether it rings anew. Who talks with him, or has answered, goes on. */
    ringAgain(): boolean {
      const { callEnded, lost } = store.get();
      if (!callEnded && !lost && !isSilent) return false;
      update({ callEnded: undefined, lost: undefined, startTime: undefined, status: null });
      setStatus('ringing');
      return true;
    },

    end(callEnded: CallState['callEnded']): void {
      clearTimeout(closing);
      update({ callEnded });
      sounds.stop();
    },

    leaveSoon(): void {
      closing = setTimeout(leave, AFTER_END);
    },

    /** What the call's session tells. */
    hear(event: CallEvent): void {
      followLines(lostAfter(event));
      if (event === 'signal') check();
      else if (event === 'subscriberConnected') begin();
      else if (routeChanges.includes(event)) refreshAudioDevice(true);
    },

    toggleMute: () => update({ publishAudio: !store.get().publishAudio }),

    toggleSpeaker(): void {
      update({ speakerMode: !store.get().speakerMode });
      refreshAudioDevice();
    },
  };
}
