import { LayoutAnimation } from 'react-native';
import { shownPhone } from '#/account/shared/phones';
import { askNothingOf } from '#/consultation/flow/checkPopUp';
import { closeRooms, giveBackQuestion } from '#/consultation/flow/steps';
import { calledNumber } from '#/consultation/shared/calledNumber';
import {
  IN_APP_CALLS,
  idOf,
  isCallCompleted,
  isChat,
  stageOf,
  wasMissed,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { openConsultation } from '#/consultation/shared/running';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { giveUp, stopGivingUp } from '#/consultation/tracking/giveUp';
import { look, truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { consultationInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { isRefusal } from '#/core/service/responses';
import { begunHere, isOwnHere, joinHere, leaveHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { announce } from '#/ui/text/announcements';
import { acceptedCall } from './acceptedCall';
import { type CallSource, callInfoOf, providerOf, withServerRecord } from './callInfo';
import { asksToEnd, asksToReject } from './callQuestions';
import { type CallState, createHandset } from './handset';

const NOTED_EVERY = 30_000;

/** One voice call, from its first ring to its end. */
export function createVoiceCall(source: CallSource) {
  const rung = callInfoOf(source);
  const id = rung.consultationId;
  let heard: Consultation | undefined;

  /** The flow's request for this call. It was made from the server's record. */
  const storedRequest = () => {
    const request = Constants.store?.getState().consultation;
    return request && String(request.id) === id ? request : undefined;
  };

  const track = (name: string) => trackEvent(name, { consultation_id: source.consultationId || source.id });
  const handset = createHandset(withServerRecord(rung, storedRequest() ?? {}), {
    track,
    check,
    leave,
    leaveUnanswered,
  });
  const { store, isOver } = handset;

  /** The member may have answered on the phone's own call screen. */
  async function checkAcceptance(): Promise<void> {
    const accepted = await acceptedCall.id();
    if (isOver() || store.get().status === 'in_progress') return;
    if (accepted === id) join();
    else handset.setStatus('ringing');
  }

  function join(): void {
    joinHere(id);
    handset.setStatus('waiting');
  }

  /** Anybody can send a link to a call: who has none is told so. The servers may name another consultation that runs. */
  async function check(): Promise<void> {
    const current = currentMember() ? await look() : null;
    if (isOver() || current === undefined || (current && String(idOf(current)) === id && isCallable(current)))
      return;
    const expand = 'info,info.voip,location,doctorConference';
    const { code, data } = await consultationInfo({ consultation_id: id, expand });
    if (isOver()) return;
    if (code === 200 && data && (stageOf(data) === 'over' || isCallable(data))) hear(withInfo(data));
    else if (code === 200 || isRefusal(code)) endCall('unknown');
  }

  /** The server's latest word, from whichever side it has come. */
  function follow(): void {
    const { latest } = truth.get();
    if (latest && latest !== heard && String(idOf(latest)) === id && !isOver()) hear(latest);
  }

  function hear(record: Consultation): void {
    heard = record;
    const isInApp = providerOf(record) === IN_APP_CALLS;
    // Whichever provider a push has named. Nor does it always name whose call it was.
    const info = { ...store.get().info, ...(isInApp && { serviceProvider: IN_APP_CALLS }) };
    handset.update({ info: withServerRecord(info, record) });
    if (stageOf(record) === 'over') endAsClosed(record);
    else if (!isInApp && stageOf(record) === 'begun') goOnByPhone();
  }

  /** Should it come back, it rings. */
  function endCall(callEnded: CallState['callEnded']): void {
    handset.end(callEnded);
    acceptedCall.forget();
  }

  function goOnByPhone(): void {
    endCall('switched');
    const { phone } = calledNumber(heard ?? {}, currentMember());
    QVAlert.show({ title: t('voipSwitchToGSM'), body: shownPhone(phone) });
    closeRooms(id);
    const request = storedRequest();
    if (request) openConsultation(request);
  }

  function endAsClosed(record: Partial<Consultation>): void {
    const isMissed = !store.get().startTime && wasMissed(record);
    endCall(isMissed ? 'missed' : 'closed');
    const isCompleted = isCallCompleted(record);
    const isTold = (record.call_completed ?? record.callCompleted ?? null) !== null;
    const isRated = isCompleted && record.memberServiceRating;
    track(isTold && !isRated ? 'VOIP Call Completed' : 'VOIP Call Failed');
    if (isTold && !isCompleted) QVAlert.show({ title: record.statusMessage });
    // Nothing is left to read here, and the rating waits for the tabs.
    if (isCompleted) handset.leaveSoon();
  }

  /** Sends no request: joining the session is the answer. Nothing is asked of whoever has the phone at their ear by now. */
  function accept(): void {
    track('VOIP Call Accepted');
    LayoutAnimation.easeInEaseOut();
    join();
    acceptedCall.note(id);
  }

  async function reject(): Promise<void> {
    track('VOIP Call Rejected');
    handset.silence();
    const answer = await asksToReject(id, Boolean(heard?.scheduled_to));
    if (isOver()) return;
    if (answer === 'end') return hangUp();
    // It may have been answered on the phone's own call screen.
    if (store.get().status !== 'ringing') return;
    if (answer === 'accept') accept();
    else if (answer === 'silence') leaveUnanswered();
    else handset.ring();
  }

  /** The red button of a call that runs, or is over. */
  async function end(): Promise<void> {
    const { callEnded, startTime } = store.get();
    if (callEnded && callEnded !== 'hungUp') return leave();
    track('VOIP Call Rejected');
    // Until the session is joined, nothing tells who is there.
    const mayBeShared = handset.isShared() || (!startTime && !isOwnHere(id));
    const answer = !callEnded && (await asksToEnd(mayBeShared));
    if (isOver()) return;
    if (answer === 'end') hangUp();
    if (answer !== 'leave') return;
    // Should the doctor ring again, nobody is heard here before they answer.
    acceptedCall.forget();
    leaveHere(id);
    leave();
  }

  /** The member is out of it, whatever the server says. */
  async function hangUp(): Promise<void> {
    const request = storedRequest();
    if (!store.get().startTime) {
      // It did not take place: nothing is to be asked about it, and the question has had no answer.
      askNothingOf(Number(id));
      if (request && begunHere.has(id) && giveBackQuestion(request)) showToast(t('questionKept'));
    }
    endCall('hungUp');
    closeIfCurrent(id);
    closeRooms(id);
    const response = await giveUp(id);
    if (response.code !== 200) showAllResponseMessage(response);
  }

  /** Sends nothing: a cancel would reach the phone call that has taken this call's place, or whoever has answered. */
  function leave(): void {
    const { callEnded } = store.get();
    if (callEnded === 'closed' || callEnded === 'missed') closeIfCurrent(id);
    closeRooms(id);
  }

  /** Who can't see the screen would not know that the doctor still waits. */
  function leaveUnanswered(): void {
    leave();
    announce(t('doctorIsOnLine'));
  }

  return {
    store,
    hear: handset.hear,
    toggleMute: handset.toggleMute,
    toggleSpeaker: handset.toggleSpeaker,
    accept,
    reject,
    end,

    /** Returns what ends it, for when the screen closes. */
    open(): () => void {
      handset.open();
      stopGivingUp(id);
      track('VOIP Call Presented');
      check();
      checkAcceptance();
      follow();
      const ends = [
        truth.subscribe(follow),
        events.on('voipCallAccepted', checkAcceptance),
        events.on('doctorRings', (consultationId) => consultationId === id && handset.ringAgain() && check()),
      ];
      const stays = setInterval(() => acceptedCall.noteAgain(id), NOTED_EVERY);
      return () => {
        clearInterval(stays);
        for (const end of ends) end();
        handset.close();
      };
    },

    /** Whoever has begun it may touch the back key by mistake. */
    goBack(): void {
      if (store.get().callEnded) leave();
      else if (!begunHere.has(id) && store.get().status === 'ringing') leaveUnanswered();
    },
  };
}

/** A link may name any consultation of the member's. */
const isCallable = ({ medium, status }: Consultation): boolean => !isChat(medium) && status !== 'scheduled';
