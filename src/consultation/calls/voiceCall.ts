import { LayoutAnimation, Vibration } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { askNothingOf } from '#/consultation/flow/checkPopUp';
import { closeRooms, giveBackQuestion } from '#/consultation/flow/steps';
import {
  closeStatusOf,
  IN_APP_CALLS,
  idOf,
  isCallCompleted,
  isChat,
  stageOf,
} from '#/consultation/shared/consultationRecord';
import { openConsultation } from '#/consultation/shared/running';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { giveUp, stopGivingUp } from '#/consultation/tracking/giveUp';
import { look, truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { consultationInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { acceptedCall } from './acceptedCall';
import { type CallSource, callInfoOf, providerOf, type VoipCallInfo, withServerRecord } from './callInfo';
import { asksToEnd, asksToJoin, asksToReject } from './callQuestions';
import { createCallSounds } from './callSounds';
import type { LostLine } from './QVCallAudioSession';

const AFTER_END = 2000;
/** Nobody stops it on the phone that lies beside the one which has answered. */
const LONGEST_RING = 60_000;

export type CallState = {
  info: VoipCallInfo;
  status: 'ringing' | 'waiting' | 'in_progress' | null;
  publishAudio: boolean;
  speakerMode: boolean;
  startTime?: number;
  /** Nobody hears the other. */
  lost?: LostLine;
  /** "unknown": the member has no such call. */
  callEnded?: 'hungUp' | 'closed' | 'missed' | 'switched' | 'unknown';
};

/** One voice call, from its first ring to its end. */
export function createVoiceCall(source: CallSource) {
  const rung = callInfoOf(source);
  const id = rung.consultationId;
  const sounds = createCallSounds();
  let isOpen = false;
  /** It has rung for long enough, and waits for an answer. */
  let isSilent = false;
  let heard: Consultation | undefined;
  let closing: ReturnType<typeof setTimeout>;
  let lostLast: LostLine | undefined;

  /** The flow's request for this call. It was made from the server's record. */
  const storedRequest = () => {
    const request = Constants.store?.getState().consultation;
    return request && String(request.id) === id ? request : undefined;
  };

  const store = tinyStore<CallState>({
    info: withServerRecord(rung, storedRequest() ?? {}),
    status: null,
    publishAudio: true,
    speakerMode: false,
  });
  const update = (change: Partial<CallState>) => store.set({ ...store.get(), ...change });
  const isOver = () => !isOpen || store.get().callEnded !== undefined;
  const track = (name: string) => trackEvent(name, { consultation_id: source.consultationId || source.id });

  function setStatus(status: NonNullable<CallState['status']>): void {
    if (isOver() || status === store.get().status) return;
    update({ status });
    isSilent = false;
    if (status !== 'in_progress') refreshAudioDevice();
    sounds.play(({ ringing: 'ringtone', waiting: 'hold', in_progress: undefined } as const)[status]);
    clearTimeout(closing);
    if (status === 'ringing') {
      track('VOIP Call Ringing');
      // Who has asked for it may have left the phone for a moment, and finds the call still there.
      closing = setTimeout(begunHere.has(id) ? fallSilent : leave, LONGEST_RING);
    }
    track('VOIP Call Waiting');
  }

  function fallSilent(): void {
    isSilent = true;
    sounds.play();
  }

  function refreshAudioDevice(repeat = false): void {
    const { status, speakerMode } = store.get();
    if (!isOver()) sounds.switchAudioDevice(status === 'ringing' || speakerMode, repeat);
  }

  /** The member may have answered on the phone's own call screen. */
  async function checkAcceptance(): Promise<void> {
    const accepted = await acceptedCall.id();
    if (store.get().status !== 'in_progress') setStatus(accepted === id ? 'waiting' : 'ringing');
  }

  /** Anybody can send a link to a call: who has none is told so. */
  async function check(): Promise<void> {
    const current = currentMember() ? await look() : null;
    if (isOver() || current === undefined || (current && String(idOf(current)) === id && isCallable(current)))
      return;
    const { code, data } = await consultationInfo({ consultation_id: id, expand: 'info,doctorConference' });
    if (isOver()) return;
    if (code === 200 && data?.status === 'closed') endAsClosed(data);
    else endCall('unknown');
  }

  /** The server's latest word, from whichever side it has come. */
  function follow(): void {
    const { latest } = truth.get();
    if (!latest || latest === heard || String(idOf(latest)) !== id || isOver()) return;
    heard = latest;
    if (stageOf(latest) === 'over') endAsClosed(latest);
    else if (providerOf(latest) === IN_APP_CALLS) {
      // Whichever provider a push has named.
      const info = { ...store.get().info, serviceProvider: IN_APP_CALLS };
      update({ info: withServerRecord(info, latest) });
    } else if (stageOf(latest) === 'begun') goOnByPhone();
  }

  /** Who talks with him, or has answered, goes on. */
  function ringAgain(): void {
    const { callEnded, lost } = store.get();
    if (!callEnded && !lost && !isSilent) return;
    update({ callEnded: undefined, lost: undefined, startTime: undefined, status: null });
    setStatus('ringing');
    check();
  }

  function endCall(callEnded: CallState['callEnded']): void {
    clearTimeout(closing);
    update({ callEnded });
    // Should it come back, it rings.
    acceptedCall.forget();
    sounds.stop();
    QVBridge.voipCallEnd?.();
  }

  function goOnByPhone(): void {
    endCall('switched');
    QVAlert.show({ title: t('voipSwitchToGSM') });
    closeRooms(id);
    const request = storedRequest();
    if (request) openConsultation(request);
  }

  function endAsClosed(record: Partial<Consultation>): void {
    const isMissed = !store.get().startTime && closeStatusOf(record.doctorConference) === 'memberUnreachable';
    endCall(isMissed ? 'missed' : 'closed');
    const isCompleted = isCallCompleted(record);
    const isTold = (record.call_completed ?? record.callCompleted ?? null) !== null;
    const isRated = isCompleted && record.memberServiceRating;
    track(isTold && !isRated ? 'VOIP Call Completed' : 'VOIP Call Failed');
    if (isTold && !isCompleted) QVAlert.show({ title: record.statusMessage });
    // Nothing is left to read here, and the rating waits for the tabs.
    if (isCompleted) closing = setTimeout(leave, AFTER_END);
  }

  async function reject(): Promise<void> {
    track('VOIP Call Rejected');
    sounds.play();
    const isEnded = await asksToReject();
    if (isOver()) return;
    if (isEnded) hangUp();
    else if (store.get().status === 'ringing') leave();
  }

  /** The red button of a call that runs, or is over. */
  async function end(): Promise<void> {
    const { callEnded } = store.get();
    if (callEnded && callEnded !== 'hungUp') return leave();
    track('VOIP Call Rejected');
    if (!callEnded && (await asksToEnd(id)) && !isOver()) hangUp();
  }

  /** The member is out of it, whatever the server says. */
  async function hangUp(): Promise<void> {
    const request = storedRequest();
    if (!store.get().startTime) {
      // It did not take place: nothing is to be asked about it, and the question has had no answer.
      askNothingOf(Number(id));
      if (request && begunHere.has(id)) giveBackQuestion(request);
    }
    endCall('hungUp');
    closeIfCurrent(id);
    closeRooms(id);
    const response = await giveUp(id);
    if (response && response.code !== 200) showAllResponseMessage(response);
  }

  /** Sends nothing: a cancel would reach the phone call that has taken this call's place, or whoever has answered. */
  function leave(): void {
    const { callEnded } = store.get();
    if (callEnded === 'closed' || callEnded === 'missed') closeIfCurrent(id);
    closeRooms(id);
  }

  return {
    store,
    reject,
    end,
    refreshAudioDevice,

    /** Returns what ends it, for when the screen closes. */
    open(): () => void {
      isOpen = true;
      stopGivingUp(id);
      track('VOIP Call Presented');
      check();
      checkAcceptance();
      follow();
      const ends = [
        truth.subscribe(follow),
        events.on('voipCallAccepted', checkAcceptance),
        events.on('doctorRings', (consultationId) => consultationId === id && ringAgain()),
      ];
      return () => {
        isOpen = false;
        for (const end of ends) end();
        clearTimeout(closing);
        sounds.stop();
        QVBridge.voipCallEnd?.();
      };
    },

    /** Sends no request: joining the session is the answer. It may have been given on the phone that has asked. */
    async accept(): Promise<void> {
      sounds.play();
      clearTimeout(closing);
      const joins = await asksToJoin(id);
      if (isOver()) return;
      if (!joins) return leave();
      track('VOIP Call Accepted');
      LayoutAnimation.easeInEaseOut();
      setStatus('waiting');
      acceptedCall.note(id);
    },

    /** Whoever has begun it may touch the back key by mistake. */
    goBack(): void {
      if (!begunHere.has(id) && store.get().status === 'ringing') leave();
    },

    /** Who holds the phone to the ear doesn't see it. */
    async onLine(lost?: LostLine): Promise<void> {
      if (lost === lostLast) return;
      lostLast = lost;
      // A doctor who has hung up will not be back.
      if (lost === 'doctor' && store.get().startTime) await look();
      if (isOver() || store.get().status !== 'in_progress' || lost !== lostLast) return;
      update({ lost });
      sounds.play(lost && 'hold');
    },

    onCallStarted(): void {
      if (isOver()) return;
      const { startTime } = store.get();
      // The doctor's stream comes anew after a break in the line.
      update({ startTime: startTime ?? Date.now() });
      setStatus('in_progress');
      refreshAudioDevice(true);
      if (!startTime && device.os === 'ios') Vibration.vibrate();
    },

    toggleMute: () => update({ publishAudio: !store.get().publishAudio }),

    toggleSpeaker(): void {
      update({ speakerMode: !store.get().speakerMode });
      refreshAudioDevice();
    },
  };
}

/** A link may name any consultation of the member's. */
const isCallable = ({ medium, status }: Consultation): boolean => !isChat(medium) && status !== 'scheduled';
