import { useEffect, useEffectEvent, useState } from 'react';
import { otherRunning, showRunning } from '#/consultation/flow/oneAtATime';
import { idsOf } from '#/consultation/flow/uploadPendingFile';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { awaitedBy, expectDoctor } from '#/consultation/follow_up/expectDoctor';
import { showCancelScheduled } from '#/consultation/follow_up/QVCancelScheduled';
import { checkSubscription, mayReplace } from '#/consultation/follow_up/sheets/subscriptionRule';
import {
  patientIdOf,
  questionOf,
  repeatedQuestion,
  unheldFate,
} from '#/consultation/shared/consultationRecord';
import { knownFollowUp } from '#/consultation/shared/knownFollowUp';
import { look } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { bookFollowUp } from '#/core/endpoints';
import { goBack, navigate } from '#/core/navigation';
import type { Attachment } from '#/core/records/attachments';
import type { BookedCall, Consultation, Doctor, Medium } from '#/core/records/consultations';
import type { Moment } from '#/core/records/moments';
import { back } from '#/core/service/absence';
import { noteChange } from '#/core/service/ledger';
import { getErrorMsg, hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { begunHere } from '#/core/session/begunHere';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { noteBooked } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { hasPlanEnded } from '#/subscriptions/shared/hasPlanEnded';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { readHours } from './hours';
import { showFollowUpSuccess } from './QVFollowUpSuccess';
import { forgetBooking, keepBooking } from './unfinishedBooking';

export type Choice = { date?: string; hour?: Moment; medium?: Medium; files?: Attachment[] };

export type BookingParams = {
  /** The consultation to follow up, or the booked follow-up to move. */
  consultationDetails: Consultation;
  firstNextShift?: Doctor['nextShift'];
  /** Another call that is given up for this one. */
  replaces?: BookedCall;
  /** From before the way to a plan, or a restart. */
  chosen?: Choice;
  /** It was confirmed before the restart. */
  goesOn?: boolean;
};

/** The consultation that is followed up: an appointment passes its own parent on, also once it was missed. */
export const followedId = (record: Consultation) =>
  record.status === 'scheduled' || unheldFate(record)
    ? record.parent_consultation_id
    : record.consultation_id;

/**
 * Books what is `chosen`. Nobody has two appointments, so an old one is cancelled first, and only once however often the
 * booking fails.
 */
export function useBooking(
  { goesOn, ...params }: BookingParams,
  chosen: Choice,
  { isUnchanged, onHourTaken }: { isUnchanged: boolean; onHourTaken: () => void },
) {
  const { consultationDetails: record } = params;
  const [given, goOnWith] = useState({ replaces: params.replaces, isConfirmed: goesOn });
  const { replaces } = given;
  const isMove = record.status === 'scheduled';
  const old = isMove ? { consultation_id: record.consultation_id } : replaces;
  /** After a lost answer, or a restart, nobody knows. */
  const [oldIs, setOldIs] = useState<'booked' | 'inDoubt' | 'gone'>(
    'chosen' in params ? 'inDoubt' : 'booked',
  );
  const [isBooked, setIsBooked] = useState(false);
  const form = { name: 'QVBookFollowUp', params: { ...params, replaces, chosen } } as const;

  /** Nothing is given up for what can't be had. */
  const canBeHad = async (): Promise<boolean> => {
    // Confirmed before a restart, it may be this very booking that has taken the hour.
    if (goesOn) return true;
    if (!(await mayReplace(form))) return false;
    const response = await readHours(record, chosen.date ?? '');
    if (response.code !== 200) {
      showAllResponseMessage(response);
      return false;
    }
    if (response.data?.some((slot) => slot.scheduleValue === chosen.hour && !slot.booked)) return true;
    onHourTaken();
    noteChange(['consultations']);
    QVAlert.show({ title: t('reservedAlert') });
    return false;
  };

  const giveUp = async (booked: BookedCall): Promise<boolean> => {
    const isSameMember = rememberMember();
    if (!(await canBeHad()) || !isSameMember()) return false;
    // While the form was open, the appointment may have begun.
    const running = otherRunning();
    if (running && isSameId(running.id, booked.consultation_id)) {
      showRunning(running, () => setOldIs('gone'));
      return false;
    }
    setOldIs('inDoubt');
    const response = await cancelBooked(booked);
    const isGone = response.code === 200;
    if (isGone) setOldIs('gone');
    else if (hasAnswered(response)) showAllResponseMessage(response);
    else QVAlert.show({ title: t('oldAppointmentInDoubt') });
    return isGone;
  };

  const send = async (isAgain = false): Promise<void> => {
    const response = await bookFollowUp({
      consultation: repeatedQuestion(record, questionOf(record), localMoment(chosen.hour)),
      medium: chosen.medium,
      selecting_patient: false,
      is_pre_question: false,
      follow_up_consultation_id: followedId(record),
      support_voip: Constants.supportVOIP,
      scheduled_to: chosen.hour,
      attachments_ids: idsOf(chosen.files ?? []),
    });
    const booked = response.code === 200 && response.data;
    // An earlier try that has arrived stands, and nobody has two.
    if (booked || 'earlier' in response) setIsBooked(true);
    const { location, phr } = record;
    if (booked) welcome({ ...booked, status: 'scheduled', medium: chosen.medium, location, phr }, isMove);
    else if ('earlier' in response) showAllResponseMessage(response);
    else await explain(response, isAgain);
  };

  const tellOfOther = (booked: Consultation) =>
    showCancelScheduled(booked, {
      cancelCallback: (other) => goOnWith({ replaces: other, isConfirmed: true }),
      onNewConsultation: () => navigate('QVConsultAnotherDoctor', { preConsultation: booked }),
    });

  const explain = async (refusal: ApiResponse, isAgain: boolean): Promise<void> => {
    const hasEnded = await hasPlanEnded(refusal);
    if (old) {
      // That is heard before the way to a new plan.
      const goOn = (close: () => void) => {
        close();
        if (hasEnded) checkSubscription(form);
      };
      const buttons = [{ label: t('OK'), action: goOn }];
      return QVAlert.show({ title: t('oldAppointmentIsGone'), body: getErrorMsg(refusal), buttons });
    }
    // Somebody else of the family may have booked one while this was filled in.
    const isSameMember = rememberMember();
    await look();
    if (!isSameMember()) return;
    const booked = knownFollowUp();
    // It may be this very one, whose answer was lost with the line.
    if (booked && !isAgain && !hasAnswered(refusal)) return send(true);
    if (booked) return tellOfOther(booked);
    if (!hasEnded || checkSubscription(form)) showAllResponseMessage(refusal);
  };

  const [book, isBooking] = useAction(async () => {
    if (isUnchanged && oldIs === 'booked') return goBack();
    const other = old ? undefined : knownFollowUp();
    // One for the same patient may be this very booking, whose answer was lost.
    if (other && !isSameId(patientIdOf(other), patientIdOf(record))) return tellOfOther(other);
    const isSameMember = rememberMember();
    keepBooking(form.params);
    if (!old || oldIs === 'gone' || (await giveUp(old))) await send();
    // Whose session has run out goes on after the next sign-in. Who has put the phone away sees on their return what came of it.
    back().then(() => isSameMember() && forgetBooking());
  });
  const goOn = useEffectEvent(book);
  useEffect(() => {
    if (given.isConfirmed) goOn();
  }, [given]);

  return { book, isBooking, isBooked, replaces };
}

function welcome(appointment: Consultation, isMove: boolean): void {
  begunHere.add(appointment.consultation_id);
  trackEvent('FollowUp confirmed');
  if (isMove) trackEvent('FollowUp Edit Confirmed');
  // The doctor is waited for at its hour, and a chat's messages reach this phone.
  Constants.store?.dispatch(noteBooked(appointment));
  showFollowUpSuccess(appointment, isMove);
  // The move is over, whatever the phone still asks.
  expectDoctor(awaitedBy(appointment), appointment.medium);
}
