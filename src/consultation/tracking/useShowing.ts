import { useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard } from 'react-native';

import { ringOnce } from '#/consultation/calls/callSounds';
import { closeQuestion, consultationScreen } from '#/consultation/flow/steps';
import { idOf, stageOf } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import { openConsultation } from '#/consultation/shared/running';
import { waitTitle } from '#/consultation/shared/waitClock';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { closeScreens, stackRoutes } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { askFirst } from '#/ui/overlays/askFirst';
import { isLayerOpen } from '#/ui/overlays/layers';
import { openOver } from '#/ui/overlays/openOver';
import { announce } from '#/ui/text/announcements';
import { tellOfVainWait } from './endOfWait';
import { lastGivenUp } from './giveUp';
import { truth } from './look';
import { howToShow, isOfWaitingRoom, placeOf, roadOf } from './showing';

/** Carries out what `howToShow` says, once for each step that a consultation takes. */
export function useShowing(): void {
  const { latest } = useTinyStore(truth);
  const id = latest && idOf(latest);
  const stage = latest && stageOf(latest);
  const shown = useRef<number>(undefined);

  const show = useEffectEvent(() => {
    if (!latest || !id || !stage) return;
    const isNew = shown.current !== id;
    shown.current = id;
    if (stage === 'over') {
      // On the others nobody has waited.
      if (begunHere.has(id)) tellOfVainWait(latest, Next);
      return;
    }
    if (stage === 'begun') noteStart(latest);

    const request = Constants.store?.getState().consultation;
    if (request?.id !== id) return;
    const place = placeOf(id, stackRoutes());
    const by = roadOf(request);
    const way = howToShow({ stage, by, isNew, place });
    // Who has refused the ringing is not called by an answer that was on its way. The doctor's next call rings.
    if (way === 'nothing' || (by === 'call' && lastGivenUp() === String(id))) return;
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

  // Its chat or call says by itself that it is over.
  useEvent('consultationClosed', () => closeScreens(({ name }) => name === consultationScreen.inWaitingRoom));
}

/** Wherever the member is. The bar that leads to the doctor stands under the keyboard, and under a sheet or a picture. */
function tell(request: ConsultationRequest, isDoctorHere: boolean, isOffered: boolean): void {
  const title = t(waitTitle(request, 0));
  if (isDoctorHere) ringOnce();
  const isBarHidden = isOffered && !isLayerOpen('alert') && (isLayerOpen() || Keyboard.isVisible());
  if (!isDoctorHere || !isBarHidden) {
    announce(title);
    return;
  }
  askFirst(
    {
      title,
      yes: t('backToConsultation'),
      no: t('close'),
    },
    () => openOver(() => openConsultation(request)),
  );
}

function noteStart(record: Consultation): void {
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
