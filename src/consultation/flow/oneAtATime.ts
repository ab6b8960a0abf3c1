import type { Dayjs } from 'dayjs';

import {
  convertResponseToConsultation,
  newsOfBooked,
  stageOf,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { knownFollowUp } from '#/consultation/shared/knownFollowUp';
import { patientOf } from '#/consultation/shared/PatientChip';
import { openConsultation } from '#/consultation/shared/running';
import { deleteFiles } from '#/consultation/start/form/files';
import { cancelWait } from '#/consultation/tracking/closeConsultation';
import { isGivenUp, leaveUnsent, takeBack } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { begunHere, isOwnHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { dropQuestion, isWithDoctors, keptQuestion, removeKeptQuestion } from '#/core/store/actions';
import { isSameText } from '#/core/text/datedText';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { Pass, Verdict } from './goOn';
import { closeQuestion, isAnother } from './steps';

/** A question that no doctor has heard of. What another phone of the account writes is left to it. */
export const isUnsentHere = (record: Consultation): boolean =>
  stageOf(record) === 'asking' &&
  begunHere.has(record.consultation_id) &&
  !isGivenUp(record.consultation_id, takeBack);

/**
 * The server takes no second question while one is being written. Two parents would drop each other's in turn if that were
 * the plain answer, but the other phone may be out of use.
 */
export function showUnsent(record: Consultation, onCancelled: () => void): void {
  const { consultation_id } = record;
  const drop = async () => {
    const isSameMember = rememberMember();
    // While this was being read it may have been sent there, and a doctor may have come.
    await look();
    if (!isSameMember()) return;
    if (otherRunning()) return onCancelled();
    const response = await takeBack({ consultation_id });
    if (!isSameMember()) return;
    if (response.code === 200) onCancelled();
    else showAllResponseMessage(response);
  };
  // What is asked there is for the doctor.
  const body = patientOf(withInfo(record));
  askFirst(
    { title: t('askedOnAnotherPhone'), body, yes: t('laterBtn'), no: t('mineInstead') },
    () => {},
    () => askFirst({ title: t('dropOthersQuestion'), body, drops: t('delete') }, drop),
  );
}

/**
 * A question that no doctor has heard of, as it goes on. Until it is sent the servers keep the patient who was chosen
 * first, and this phone knows for whom it is by now.
 */
export function begunOf(record: Consultation): ConsultationRequest {
  const begun = convertResponseToConsultation(record);
  const kept = Constants.store?.getState().consultation;
  const isKept = kept?.id && isSameId(kept.id, begun.id);
  return isKept ? { ...begun, patient: kept.patient, linked: kept.linked } : begun;
}

type Unsent = { id?: number; writtenAt: Dayjs; patient?: string; text?: string };

/** What the servers keep of a question that no doctor has heard of. */
export function unsentOf(record: Consultation): Unsent {
  const { consultation_id: id, date_added, questionBody: text } = record;
  return { id, writtenAt: localMoment(date_added), patient: patientOf(begunOf(record)), text };
}

/** Something has led the member away from it. Whether it goes on is theirs to say, before they press through it. */
export function offerUnsent(
  { id, writtenAt, patient, text }: Unsent,
  goOn: () => unknown,
  afterDrop?: () => unknown,
): void {
  const drop = () => {
    if (id) leaveUnsent(id);
    const kept = Constants.store && keptQuestion(Constants.store.getState());
    if (isSameText(kept?.preQuestionBody, text)) deleteFiles(kept?.attachments);
    Constants.store?.dispatch(removeKeptQuestion(text));
    Constants.store?.dispatch(dropQuestion());
    afterDrop?.();
  };
  const title = t('questionOfDay', namedDay(writtenAt));
  // A guest may be another of the family than who has written it, and so may whoever starts the app.
  const body = currentMember() ? [patient, afterDrop && text].filter(Boolean).join('\n') : undefined;
  const closing = (deed?: () => unknown) => (close: () => void) => {
    close();
    deed?.();
  };
  const later = { label: t('notNow'), secondary: true, action: closing() };
  QVAlert.show({
    title,
    body,
    verticalButtons: true,
    buttons: [
      { label: t('continue'), action: closing(goOn) },
      // Whoever begins anew has said that it is now.
      ...(afterDrop ? [] : [later]),
      { label: t('draftDiscard'), drops: true, action: closing(drop) },
    ],
  });
}

/** The doctor of an appointment comes by himself. Who is looking for him would begin a second consultation. */
export function tellOfDue(askAnew: () => unknown): boolean {
  const booked = knownFollowUp();
  if (!booked || newsOfBooked(booked) !== 'followUpIsNow') return false;
  const body = [t('followUpIsNow'), booked.location?.name, patientOf(booked)].filter(Boolean).join('\n');
  askFirst(
    { title: t('scheduledAlertTitle'), body, yes: t('OK'), no: t('newConsultaion') },
    () => {},
    askAnew,
  );
  return true;
}

/** The consultation that is with the doctors, if it is another than this one. */
export function otherRunning(id?: number) {
  const running = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(running) && running.id !== id ? running : undefined;
}

/**
 * Nobody has two consultations at a time: says which one there is, and leads to it. One that still waits may be
 * cancelled for a question that was written meanwhile; `onCancelled` then goes on. `askedFor` is whom that is about.
 */
export function showRunning(
  running: ConsultationRequest,
  onCancelled?: () => void,
  askedFor?: ConsultationRequest['patient'],
): void {
  const isWaiting = onCancelled && stageOf(running) === 'waiting';
  // While this was being read a doctor may have come, or it may have ended.
  const cancel = async () => {
    await look();
    const current = otherRunning();
    if (!current) return onCancelled?.();
    if (stageOf(current) !== 'waiting') return showRunning(current, onCancelled, askedFor);
    const response = await cancelWait(current.id);
    if (response.code === 200) onCancelled?.();
    else showAllResponseMessage(response);
  };
  const resume = () => {
    const current = otherRunning();
    if (!current) return;
    openConsultation(current);
    // Both parents have asked for the same child. After that doctor one press would bring a second one.
    const isSamePatient = askedFor?.phrId && isSameId(askedFor.phrId, current.patient?.phrId);
    if (isSamePatient && !isOwnHere(current.id)) closeQuestion();
  };
  const isOwn = isOwnHere(running.id);
  const patient = running.patient?.name;
  const body = [patient, isOwn && running.questionBody].filter(Boolean).join('\n');
  // Who has never been there would write to that doctor as his patient.
  const whose = isOwn ? undefined : patientOf(running);
  const yes = whose ? t('openConsultationOf', whose) : t('backToConsultation');
  const drops = t('cancelConsultation');
  if (!isWaiting) {
    const title = t(onCancelled ? 'questionKeptForLater' : 'oneAtATime');
    if (isOwn) askFirst({ title, body, yes, no: t('close') }, resume);
    else askFirst({ title, body, yes: t('close'), no: yes }, () => {}, resume);
  } else if (isOwn) askFirst({ title: t('overview_cancel_open'), body, drops, no: yes }, cancel, resume);
  else {
    const askAboutOther = () => askFirst({ title: t('cancelOthersWait'), body: patient, drops }, cancel);
    askFirst({ title: t('otherPhoneWaits'), body, yes, no: t('mineInstead') }, resume, askAboutOther);
  }
}

/** Whether another one is in the way of this, and what comes of that. */
export function oneAtATime({ request, next }: Pass): Verdict {
  const running = otherRunning(request.id);
  if (!running) return;
  if (isAnother(request, running)) showRunning(running, () => next(request), request.patient);
  // Who begins anew on another phone of the account may have somebody else to ask for.
  else if (!request.questionBody && !begunHere.has(running.id)) showRunning(running);
  else return { ...request, onGoingConsultation: running };
  return 'noAction';
}
