import { LayoutAnimation, Vibration } from 'react-native';

import { QVBridge } from '#/bridge/QVBridge';
import {
  convertResponseToConsultation,
  IN_APP_CALLS,
  idOf,
  isCallCompleted,
  isChat,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { giveUp, stopGivingUp } from '#/consultation/tracking/giveUp';
import { trackEvent } from '#/core/analytics';
import { consultationInfo, getCurrentConsultation } from '#/core/endpoints';
import { events } from '#/core/events';
import { goBack, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type CallSource, callInfoOf, providerOf, type VoipCallInfo, withServerRecord } from './callInfo';
import { createCallSounds } from './callSounds';
import { fetchLastConsultation } from './fetchLastConsultation';

const TOKEN_POLL_MS = 5000;
const ACCEPTED_KEY = 'voipCallAccepted';

type StatusRecord = Partial<Consultation> & { serviceProvider?: string };

export type CallState = {
  info: VoipCallInfo;
  status: 'ringing' | 'waiting' | 'in_progress' | null;
  publishAudio: boolean;
  speakerMode: boolean;
  startTime?: number;
  /** "unknown": the member has no such call. */
  callEnded?: 'hungUp' | 'closed' | 'switched' | 'unknown';
};

/** One voice call, from its first ring to its end. */
export function createVoiceCall(source: CallSource) {
  const rung = callInfoOf(source);
  const id = rung.consultationId;
  const sounds = createCallSounds();
  let isOpen = false;
  let tokenPoll: ReturnType<typeof setTimeout> | undefined;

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

  /** Reads how to join the call, and asks again for as long as that may still come. */
  async function checkTokenInfo(): Promise<void> {
    clearTimeout(tokenPoll);
    const response = await getCurrentConsultation({ expand: 'info,info.voip,pusherConnection' });
    if (isOver()) return;
    const current = response.code === 200 && response.data ? withInfo(response.data) : undefined;
    const isThisCall = current && String(idOf(current)) === id && isCallable(current);

    if (isThisCall) update({ info: withServerRecord(store.get().info, current) });
    else if (deniesCall(response, store.get().info)) {
      // It may have closed just now, which has steps of its own.
      await checkConsultationStatus();
      if (!isOver()) endCall('unknown');
      return;
    }
    if (store.get().info.token || (isThisCall && current.status !== 'in_progress')) return;
    clearTimeout(tokenPoll);
    tokenPoll = setTimeout(checkTokenInfo, TOKEN_POLL_MS);
  }

  async function checkConsultationStatus(): Promise<void> {
    if (!id) return;
    const { code, data } = await consultationInfo({ consultation_id: id, expand: 'info' });
    if (code === 200 && data) decide(withInfo(data));
  }

  /** For a record of the channel, which may leave fields out. */
  function handleStatus(record: StatusRecord): void {
    if (isOver()) return;
    if (record.status === 'closed' || providerOf(record)) decide(record);
    else checkConsultationStatus();
    if (!isOver() && record.status === 'in_progress' && !store.get().info.token) checkTokenInfo();
  }

  function decide(record: StatusRecord): void {
    if (isOver()) return;
    const { info } = store.get();
    if (record.status === 'closed') endAsClosed(record);
    else if (!isCallable(record)) endCall('unknown');
    // Whichever provider a push has named.
    else if (providerOf(record) === IN_APP_CALLS)
      update({ info: { ...info, serviceProvider: IN_APP_CALLS } });
    else if (providerOf(record) !== info.serviceProvider) goOnByPhone(record);
  }

  function endCall(callEnded: CallState['callEnded']): void {
    update({ callEnded });
    // Should it come back, it rings.
    keyValue.remove(ACCEPTED_KEY);
    clearTimeout(tokenPoll);
    sounds.stop();
    QVBridge.voipCallEnd?.();
  }

  function goOnByPhone(record: StatusRecord): void {
    endCall('switched');
    QVAlert.show({ title: t('voipSwitchToGSM') });
    const request = storedRequest() ?? convertResponseToConsultation(withInfo(record));
    Next({ ...request, serviceProvider: providerOf(record), convertToGSM: true }, 'QVVoIPPage');
  }

  function endAsClosed(record: StatusRecord): void {
    endCall('closed');
    const isCompleted = isCallCompleted(record);
    if (isCompleted && !record.memberServiceRating) {
      track('VOIP Call Completed');
      closeIfCurrent(id);
      readAfterCall();
      return;
    }
    Constants.store?.dispatch(updateSubscriptionStatus());
    const isTold = (record.call_completed ?? record.callCompleted ?? null) !== null;
    const isCutShort = isTold && !isCompleted;
    track(isCutShort ? 'VOIP Call Completed' : 'VOIP Call Failed');
    if (isCutShort) QVAlert.show({ title: record.statusMessage });
  }

  /** Also the red button of a call that runs, or is over. The member is out of it, whatever the server says. */
  async function reject(): Promise<void> {
    const { callEnded } = store.get();
    if (callEnded && callEnded !== 'hungUp') return leave();
    track('VOIP Call Rejected');
    if (callEnded) return;

    endCall('hungUp');
    closeIfCurrent(id);
    popToTop();
    const response = await giveUp(id);
    if (!response) return;
    if (response.code !== 200) showAllResponseMessage(response);
    readAfterCall();
  }

  /** Sends nothing: a cancel would reach the phone call that has taken this call's place. */
  function leave(): void {
    const { callEnded } = store.get();
    if (callEnded === 'switched' || (callEnded === 'unknown' && !storedRequest())) {
      goBack();
      return;
    }
    closeIfCurrent(id);
    popToTop();
  }

  return {
    store,
    reject,
    end: reject,
    handleStatus,
    checkConsultationStatus,
    refreshAudioDevice,

    /** Returns what ends it, for when the screen closes. */
    open(): () => void {
      isOpen = true;
      stopGivingUp(id);
      track('VOIP Call Presented');
      checkTokenInfo();
      checkAcceptance();
      checkConsultationStatus();
      const stopListening = events.on('voipCallAccepted', checkAcceptance);
      return () => {
        isOpen = false;
        stopListening();
        clearTimeout(tokenPoll);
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
const isCallable = ({ medium, status }: StatusRecord): boolean => !isChat(medium) && status !== 'scheduled';

/** A call that the server has already let the member into ends only on a clear answer, not on "too many requests". */
const deniesCall = (response: ApiResponse, { token }: VoipCallInfo): boolean =>
  token ? response.code === 200 || response.code === 404 : !isNetworkFailure(response);

const isNetworkFailure = ({ code }: ApiResponse): boolean =>
  !code || code === 408 || (code >= 500 && code < 600);

function readAfterCall(): void {
  Constants.store?.dispatch(updateSubscriptionStatus());
  Constants.store?.dispatch(fetchLastConsultation());
}

async function readAcceptedId(): Promise<string | undefined> {
  try {
    return JSON.parse((await keyValue.get(ACCEPTED_KEY)) ?? '').consultationId?.toString();
  } catch {
    return undefined;
  }
}
