import { LayoutAnimation, Vibration } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { askNothingOf } from '#/consultation/flow/checkPopUp';
import { closeRooms, giveBackQuestion } from '#/consultation/flow/steps';
import {
  IN_APP_CALLS,
  idOf,
  isCallCompleted,
  isChat,
  stageOf,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { openConsultation, voiceCalls } from '#/consultation/shared/running';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { giveUp, noteLeft, stopGivingUp } from '#/consultation/tracking/giveUp';
import { look, truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { consultationInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { isRefusal } from '#/core/service/responses';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { storedValue } from '#/core/utils/storedValue';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type CallSource, callInfoOf, providerOf, type VoipCallInfo, withServerRecord } from './callInfo';
import { createCallSounds } from './callSounds';

const AFTER_END = 2000;
const ACCEPTED_KEY = 'voipCallAccepted';

export type CallState = {
  info: VoipCallInfo;
  status: 'ringing' | 'waiting' | 'in_progress' | null;
  publishAudio: boolean;
  speakerMode: boolean;
  startTime?: number;
  /** The line is gone, and the doctor hears nothing. */
  isReconnecting?: boolean;
  /** "unknown": the member has no such call. */
  callEnded?: 'hungUp' | 'closed' | 'switched' | 'unknown';
};

/** One voice call, from its first ring to its end. */
export function createVoiceCall(source: CallSource) {
  const rung = callInfoOf(source);
  const id = rung.consultationId;
  const sounds = createCallSounds();
  let isOpen = false;
  let heard: Consultation | undefined;
  let closing: ReturnType<typeof setTimeout>;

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
    if (status !== 'in_progress') refreshAudioDevice();
    sounds.play(({ ringing: 'ringtone', waiting: 'hold', in_progress: undefined } as const)[status]);
    if (status === 'ringing') track('VOIP Call Ringing');
    track('VOIP Call Waiting');
  }

  function refreshAudioDevice(repeat = false): void {
    const { status, speakerMode } = store.get();
    if (!isOver()) sounds.switchAudioDevice(status === 'ringing' || speakerMode, repeat);
  }

  /** The member may have answered on the phone's own call screen. */
  async function checkAcceptance(): Promise<void> {
    const accepted = await readAcceptedId();
    if (store.get().status !== 'in_progress') setStatus(accepted === id ? 'waiting' : 'ringing');
  }

  /**
   * Anybody can send a link to a call: who has none is told so. The server may still name it booked, or name another
   * question that waits beside it.
   */
  async function check(): Promise<void> {
    const current = currentMember() ? await look() : null;
    if (
      isOver() ||
      current === undefined ||
      (current && String(idOf(current)) === id && !isChat(current.medium))
    )
      return;
    const { code, data } = await consultationInfo({ consultation_id: id, expand: 'info' });
    if (isOver()) return;
    if (code === 200 && data && !isChat(data.medium)) hear(withInfo(data));
    else if (code === 200 || isRefusal(code)) endCall('unknown');
  }

  /** The server's latest word, from whichever side it has come. */
  function follow(): void {
    const { latest } = truth.get();
    if (latest && latest !== heard && String(idOf(latest)) === id && !isOver()) hear(latest);
  }

  function hear(record: Consultation): void {
    heard = record;
    if (stageOf(record) === 'over') endAsClosed(record);
    else if (providerOf(record) === IN_APP_CALLS) {
      // Whichever provider a push has named.
      const info = { ...store.get().info, serviceProvider: IN_APP_CALLS };
      update({ info: withServerRecord(info, record) });
    } else if (stageOf(record) === 'begun') goOnByPhone();
  }

  function endCall(callEnded: CallState['callEnded']): void {
    update({ callEnded });
    voiceCalls.delete(id);
    // Should it come back, it rings.
    keyValue.remove(ACCEPTED_KEY);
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
    endCall('closed');
    const isCompleted = isCallCompleted(record);
    const isTold = (record.call_completed ?? record.callCompleted ?? null) !== null;
    const isRated = isCompleted && record.memberServiceRating;
    track(isTold && !isRated ? 'VOIP Call Completed' : 'VOIP Call Failed');
    if (isTold && !isCompleted) QVAlert.show({ title: record.statusMessage });
    // Nothing is left to read here, and the rating waits for the tabs.
    if (isCompleted) closing = setTimeout(leave, AFTER_END);
  }

  /**
   * Also the red button of a call that runs, or is over. A call rings on all phones of the account, and somebody may have
   * answered it on the one that has begun it: the others only leave it.
   */
  function reject(): void {
    const { callEnded } = store.get();
    if (!callEnded || callEnded === 'hungUp') track('VOIP Call Rejected');
    if (callEnded === 'hungUp') return;
    if (callEnded || !begunHere.has(id)) leave();
    else hangUp();
  }

  /** The member is out of it, whatever the server says. */
  async function hangUp(): Promise<void> {
    const request = storedRequest();
    if (!store.get().startTime) {
      // It did not take place: nothing is to be asked about it, and the question has had no answer.
      askNothingOf(Number(id));
      if (request) giveBackQuestion(request);
    }
    endCall('hungUp');
    closeIfCurrent(id);
    closeRooms(id);
    const response = await giveUp(id);
    if (response && response.code !== 200) showAllResponseMessage(response);
  }

  /** Sends nothing: a cancel would reach the phone call that has taken this call's place, or whoever has answered. */
  function leave(): void {
    if (store.get().callEnded === 'closed') closeIfCurrent(id);
    keyValue.remove(ACCEPTED_KEY);
    noteLeft(id);
    closeRooms(id);
  }

  return {
    store,
    reject,
    end: reject,
    refreshAudioDevice,

    /** Returns what ends it, for when the screen closes. */
    open(): () => void {
      isOpen = true;
      voiceCalls.add(id);
      stopGivingUp(id);
      track('VOIP Call Presented');
      check();
      checkAcceptance();
      follow();
      const ends = [truth.subscribe(follow), events.on('voipCallAccepted', checkAcceptance)];
      return () => {
        isOpen = false;
        voiceCalls.delete(id);
        for (const end of ends) end();
        clearTimeout(closing);
        sounds.stop();
        QVBridge.voipCallEnd?.();
      };
    },

    /** Sends no request: joining the session is the answer. */
    accept(): void {
      track('VOIP Call Accepted');
      LayoutAnimation.easeInEaseOut();
      setStatus('waiting');
      keyValue.set(ACCEPTED_KEY, JSON.stringify({ consultationId: id }));
    },

    /** Whoever has begun it may touch the back key by mistake. */
    goBack(): void {
      if (store.get().callEnded) leave();
      else if (!begunHere.has(id) && store.get().status === 'ringing') leave();
    },

    /** Who holds the phone to the ear doesn't see it. */
    onReconnecting(isReconnecting: boolean): void {
      const { status, isReconnecting: wasReconnecting = false } = store.get();
      if (isOver() || status !== 'in_progress' || isReconnecting === wasReconnecting) return;
      update({ isReconnecting });
      sounds.play(isReconnecting ? 'hold' : undefined);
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

async function readAcceptedId(): Promise<string | undefined> {
  const accepted = await storedValue<{ consultationId?: number | string }>(ACCEPTED_KEY);
  return accepted?.consultationId?.toString();
}
