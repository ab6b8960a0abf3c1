import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard } from 'react-native';

import { ringOnce } from '#/consultation/calls/callSounds';
import { useLastMinutes } from '#/consultation/chat/useLastMinutes';
import { closeQuestion, consultationScreen, isAtHand } from '#/consultation/flow/steps';
import { idOf, metDoctor, missedTitle, stageOf, wasMissed } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { openConsultation, openScreens } from '#/consultation/shared/running';
import { waitTitle } from '#/consultation/shared/waitClock';
import { sendTicked } from '#/consultation/waiting_room/cards/sendTicked';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { closeScreens, stackRoutes } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { begunHere, wasLeftHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { settleAnswers } from '#/questionnaires/shared/answersGiven';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { endAlarms } from '#/ui/overlays/alarms';
import { askFirst } from '#/ui/overlays/askFirst';
import { isLayerOpen } from '#/ui/overlays/layers';
import { lock } from '#/ui/overlays/lock';
import { openOver } from '#/ui/overlays/openOver';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { announce } from '#/ui/text/announcements';
import { tellOfVainWait } from './endOfWait';
import { showLastWords } from './lastWords';
import { truth } from './look';
import { howToShow, isOfWaitingRoom, placeOf, roadOf } from './showing';

/** The titles of what is asked while a doctor is there. */
const ofDoctorHere = [
  'doctorIsInChat',
  'doctorIsOnLine',
  'endCallQuestion',
  'endsForEverybody',
  'cantTalkNow',
  'voipSwitchToGSM',
] as const;

/** Carries out what `howToShow` says, once for each step that a consultation takes. */
export function useShowing(): void {
  const { latest, hasEndedUnseen } = useTinyStore(truth);
  const id = latest && idOf(latest);
  const stage = latest && stageOf(latest);
  const shown = useRef<number>(undefined);
  const outside = useChatOutside();
  useLastMinutes(outside?.chat?.endChatTime, listed([outside?.doctor?.name, outside?.patient?.name]));

  const show = useEffectEvent(() => {
    const isNew = shown.current !== id;
    shown.current = id;
    if (!latest || !id || !stage) return;
    // He may have phoned while the app slept.
    if (stage === 'begun' || (stage === 'over' && metDoctor(latest))) settleAnswers();
    if (stage === 'over') {
      if (!begunHere.has(id)) {
        // On the others nobody has waited. But who was told there that the doctor calls must hear that it is over.
        if (placeOf(id, stackRoutes()) !== 'room')
          announce(t(wasMissed(latest) ? missedTitle(latest) : 'consultationEnded'));
        return;
      }
      const words = showLastWords(latest, hasEndedUnseen);
      tellOfVainWait(latest, { hasEndedUnseen, words, next: Next });
      return;
    }
    if (stage === 'begun') noteStart(latest);
    if (stage === 'accepted' || stage === 'begun') sendTicked(id);

    const request = Constants.store?.getState().consultation;
    if (request?.id !== id) return;
    const place = placeOf(id, stackRoutes());
    const by = roadOf(request);
    const isBooked = Boolean(latest.scheduled_to) && !wasLeftHere(id);
    const isTalking = stackRoutes().some(({ name }) => name === consultationScreen.inVoip);
    const way = howToShow({ stage, by, isNew, isBegunHere: begunHere.has(id), isBooked, place, isTalking });
    if (way === 'nothing') return;
    const isDoctorHere = stage === 'begun' && by !== 'phone';
    // A call's own screen rings and speaks.
    if (way === 'offer' || by === 'chat') tell(request, isDoctorHere, way === 'offer');
    if (way === 'offer') return;
    openOver(() => openConsultation(request));
    if (place === 'wait') closeScreens(isOfWaitingRoom);
    if (place === 'free') closeQuestion();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each step of the consultation
  useEffect(() => show(), [id, stage]);

  // Its chat or call says by itself that it is over. Another may still be waited for.
  useEvent('consultationClosed', () => {
    if (isWithDoctors(Constants.store?.getState().consultation ?? null)) return;
    closeScreens(({ name }) => name === consultationScreen.inWaitingRoom);
    // Nobody is offered a doctor who has gone, or asked whether to end his call.
    QVAlert.discard(({ title }) => ofDoctorHere.some((key) => t(key) === title));
  });
}

/** What this phone's member has left while its doctor is there. An open chat says by itself that it is about to end. */
function useChatOutside() {
  const request = useAppSelector(({ consultation }) => consultation);
  const screens = useTinyStore(openScreens);
  if (!isWithDoctors(request) || !begunHere.has(request.id) || isAtHand(request, screens)) return undefined;
  return request;
}

/** Wherever the member is. The bar that leads to the doctor stands under the keyboard, and under a sheet or a picture. */
function tell(request: ConsultationRequest, isDoctorHere: boolean, isOffered: boolean): void {
  const title = t(waitTitle(request, 0));
  if (isDoctorHere) ringOnce();
  // The lock says it itself.
  const isBarHidden =
    isOffered && lock.get() !== 'locked' && !isLayerOpen('alert') && (isLayerOpen() || Keyboard.isVisible());
  if (!isDoctorHere || !isBarHidden) {
    announce(title);
    return;
  }
  askFirst(
    {
      title,
      body: request.patient?.name,
      yes: t('backToConsultation'),
      no: t('close'),
    },
    () => openOver(() => openConsultation(request)),
  );
}

function noteStart(record: Consultation): void {
  endAlarms('consultation_reminder');
  keyValue.remove(`waitingRoomTimeStamp_${record.consultation_id}`);
  const facts = {
    Platform: device.os,
    'Dr Name': record.location?.name,
    'Patient Name': record.patient?.name,
    'Phr ID': record.patient?.phr_id,
    Medium: record.medium,
    'Consultation Id': idOf(record),
    country: currentMember()?.country_id,
  };
  trackEvent('Consultation Started', facts);
  trackEvent('Consultation Accepted', facts);
}
