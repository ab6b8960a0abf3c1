/*
 * Decides when the server is asked how the member's consultations stand, and leaves what to do
 * with the answer to `look` and the `truth` it keeps. Reads are caused by the app coming to the
 * front, by app events, by the consultation's channel and by a timer whose pause depends on
 * `truth`. The stored request, as long as it is with the doctors, also drives the channel and the
 * lock screen's widget. Those effects hang on a name or an id and not on the request object, so a
 * new answer about the same consultation does not restart them.
 */
import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { registerForChats } from '#/consultation/chat/providers/hostedAccount';
import { isCall, isChat, stageOf } from '#/consultation/shared/consultationRecord';
import { authAddress, QVPusher } from '#/consultation/shared/QVPusher';
import { trackEvent } from '#/core/analytics';
import { events, useEvent } from '#/core/events';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { freshAccessToken } from '#/core/service/serviceClient';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { readJson } from '#/core/utils/storedValue';
import { device } from '#/platform/device';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { look, truth, untilBegin } from './look';

/** However silent the channel is. */
const AT_LEAST_EVERY = 15_000;
/**
 * Shorter, so that a followed consultation is caught up with soon after the line returns.
 */
const AFTER_SILENCE = 5000;
/** The longest that a timer can wait. */
const LONGEST = 2 ** 31 - 1;
/** After this a booked one that has not begun is none to wait for. Its doctor may be an hour late. */
const BEGINS_WITHIN = 75 * 60_000;

/** Looks how the member's consultations stand whenever that may have changed. */
export function useFollowing(): void {
  const request = useAppSelector(({ consultation }) => (isWithDoctors(consultation) ? consultation : null));

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') look();
    });
    return () => subscription.remove();
  }, []);
  useEvent('lineIsBack', () => void look());
  useEvent('messageCame', () => void look());
  const { booked } = useTinyStore(truth);
  const awaitsChat = isChat(request?.medium) || isChat(booked?.medium);
  // The dependency is a boolean, so registering runs when a chat first comes into sight and not at
  // each new record. `void` keeps the effect from returning a value that React would take for a
  // cleanup.
  useEffect(() => void (awaitsChat && registerForChats()), [awaitsChat]);
  useTimer(request !== null);
  useChannel(request);
  useWidget(request);
}

/** How long nobody need look. Nothing while there is none to wait for. */
function pauseFor(isFollowed: boolean, { isOutOfReach, booked }: ReturnType<typeof truth.get>) {
  if (isFollowed && isOutOfReach) return AFTER_SILENCE;
  if (isFollowed || isOutOfReach) return AT_LEAST_EVERY;
  const left = untilBegin(booked);
  // A booking 40 days off is 3,456,000,000 ms, more than a timer can hold, and would fire at once.
  // It waits `LONGEST` instead, looks, and waits again. Ten minutes past the beginning gives 15
  // seconds, and 80 minutes past gives undefined, which ends the timer.
  return left > 0 ? Math.min(left, LONGEST) : left > -BEGINS_WITHIN ? AT_LEAST_EVERY : undefined;
}

function useTimer(isFollowed: boolean): void {
  const { isOutOfReach = false, booked } = useTinyStore(truth);
  // biome-ignore lint/correctness/useExhaustiveDependencies: begins anew with what decides the pause
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      // Read anew for each pause, since the look just finished may have changed it.
      const pause = pauseFor(isFollowed, truth.get());
      if (pause === undefined) return;
      timer = setTimeout(async () => {
        await look();
        // `isOutOfReach` is the value from when this effect began. True there and false now means
        // that this very look got through.
        if (isOutOfReach && !truth.get().isOutOfReach) events.emit('lineIsBack');
        // The cleanup may have run while `look` was awaited. It sets `timer` to undefined, as
        // `clearTimeout` cannot stop a callback that has started, and without this check the old
        // chain would go on beside the new one.
        if (timer) wait();
      }, pause);
    };
    wait();
    return () => {
      clearTimeout(timer);
      timer = undefined;
    };
  }, [isFollowed, isOutOfReach, booked?.scheduled_to]);
}

/** An Android build may have a native service for it. */
function useChannel(request: ConsultationRequest | null): void {
  const channel = request?.pusherConnection?.channel_name;
  const join = useEffectEvent(() => {
    const connection = request?.pusherConnection;
    if (!connection) return;
    if (device.os === 'android' && QVBridge.startWaitingRoomService) {
      freshAccessToken().then(
        (token) =>
          token &&
          QVBridge.startWaitingRoomService?.(
            authAddress(token),
            connection,
            request.medium ?? '',
            request.patient?.name ?? '',
          ),
      );
      // The event itself goes to `look`, as on the channel below. The returned function is the
      // effect's cleanup.
      return QVBridge.on('ConsultationPusherEvent', ({ eventProperty }) => look(eventOf(eventProperty)));
    }
    trackEvent('Pusher Status', { state: JSON.stringify(QVPusher.getState()) });
    QVPusher.init(connection);
    // `look` gets the event's record here. On connecting there is none, so the arrow keeps any
    // argument away from it and it reads the server.
    return QVPusher.connect(connection.channel_name, look, 'call-status', { connected: () => look() });
  });
  useEffect(() => (channel ? join() : undefined), [channel]);
}

/**
 * The text is JSON whose `data` is JSON text again: `{"data":"{\"consultation_id\":5}"}` gives `{
 * consultation_id: 5 }`.
 */
const eventOf = (text: string) => readJson<Partial<Consultation>>(readJson<{ data?: string }>(text)?.data);

/** Shows the wait on an iPhone's lock screen. */
function useWidget(request: ConsultationRequest | null): void {
  // Becomes undefined once the consultation has begun, which runs the cleanup below and stops the
  // widget, though the request is still stored.
  const id = request && stageOf(request) !== 'begun' ? request.id : undefined;
  const doctor = request?.doctor?.name;
  const start = useEffectEvent(() => {
    const medium = request?.medium;
    QVBridge.startIOSWidget?.({
      consultationId: String(id),
      userName: request?.patient?.name ?? '',
      medium: t(`overviewBtn${medium}`),
      mediumIcon: isCall(medium) ? 'ic_call' : 'ic_chat',
    });
  });
  useEffect(() => {
    if (!id) return;
    if (device.os === 'ios') start();
    return () => QVBridge.stopWidget?.();
  }, [id]);
  // Apart from the start, so that a doctor who accepts or takes over changes the widget without
  // starting it again.
  useEffect(() => {
    if (doctor) QVBridge.updateWidgetAccepted?.({ drName: doctor });
  }, [doctor]);
}
