import { otherRunning, showRunning } from '#/consultation/flow/oneAtATime';
import { isToCome, stageOf } from '#/consultation/shared/consultationRecord';
import { look } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop, rememberScreen } from '#/core/navigation';
import type { BookedCall, Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { dropQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showCancelScheduled } from './QVCancelScheduled';
import { openNoShiftsFollowUp } from './sheets/QVFollowUpNoShifts';
import { openFollowUpPopUp } from './sheets/QVFollowUpView';
import { checkSubscription } from './sheets/subscriptionRule';

/** The inbox and the home screen begin their refresh first. */
const AFTER_CANCEL_MS = 500;

type EntryPoint = {
  /** Of "Followup Initiated", which is not sent without one. */
  source?: string;
  /** The choice of a doctor comes also when the doctor has asked for the follow-up. */
  alwaysAsks?: boolean;
  beforeAnotherDoctor?: () => void;
};

const entryPoints = {
  recommendation: { beforeAnotherDoctor: popToTop },
  banner: { source: 'New Consultation Flow: Home Banner', alwaysAsks: true },
  reminder: {},
  inbox: { source: 'Consultation Inbox', beforeAnotherDoctor: popToTop },
  list: {
    source: 'New Consultation Flow: Follow Up List',
    beforeAnotherDoctor: () => Constants.store?.dispatch(dropQuestion()),
  },
} satisfies Record<string, EntryPoint>;

type From = keyof typeof entryPoints;

/**
 * What every follow-up button runs. A consultation that waits or is booked comes first: the member may cancel it. The
 * record's `location` carries the doctor's `nextShift`.
 */
export async function startFollowUp(consultation: Consultation, from: From): Promise<void> {
  const isSameMember = rememberMember();
  const isStillHere = rememberScreen();
  const current = await look();
  if (!isSameMember() || !isStillHere()) return;
  const goOn = (replaces?: BookedCall) =>
    void setTimeout(() => continueToFollowUp(consultation, from, replaces), AFTER_CANCEL_MS);
  const running = otherRunning();
  if (running) return showRunning(running, goOn);
  // An appointment that could not be read is still booked.
  if (current === undefined) return void QVAlert.show({ title: t('errorOccurred') });
  if (current && isToCome(current)) {
    const onNewConsultation = () => newConsultationCallback(consultation, from);
    return showCancelScheduled(current, { cancelCallback: goOn, onNewConsultation });
  }

  const { source }: EntryPoint = entryPoints[from];
  const about = { 'Consultation ID': consultation.consultation_id, Source: source };
  if (source) trackEvent('Followup Initiated', { ...followUpFacts(consultation), ...about });
  // Nobody has two booked, though no doctor came to the first.
  const unattended = current && stageOf(current) === 'booked' ? current : undefined;
  continueToFollowUp(consultation, from, unattended && { consultation_id: unattended.consultation_id });
}

function continueToFollowUp(consultation: Consultation, from: From, replaces?: BookedCall): void {
  const { alwaysAsks }: EntryPoint = entryPoints[from];
  const { location, recommendationInfo } = consultation;
  const firstNextShift = location?.nextShift;
  const booking = { consultationDetails: consultation, firstNextShift, replaces };
  const onNewBooking = () => navigate('QVBookFollowUp', booking);
  const onNewConsultation = () => newConsultationCallback(consultation, from, replaces);
  const isAdvised = recommendationInfo?.reminder && !alwaysAsks;

  const next = firstNextShift
    ? ({ name: 'QVBookFollowUp', params: booking } as const)
    : ({ name: 'QVConsultAnotherDoctor', params: { preConsultation: consultation, replaces } } as const);
  // Should the plan not allow what was advised, the booking itself leads to another.
  if (firstNextShift && isAdvised) onNewBooking();
  else if (!checkSubscription(next)) return;
  else if (!firstNextShift) openNoShiftsFollowUp({ doctorData: location, onNewConsultation });
  else openFollowUpPopUp({ consultation, preStatus: 'newFollowUp', onNewBooking, onNewConsultation });
}

function newConsultationCallback(consultation: Consultation, from: From, replaces?: BookedCall): void {
  const { beforeAnotherDoctor }: EntryPoint = entryPoints[from];
  beforeAnotherDoctor?.();
  trackEvent('FollowUp with another doctor', { 'Has Shifts': followUpFacts(consultation)['Has Shifts'] });
  navigate('QVConsultAnotherDoctor', { preConsultation: consultation, replaces });
}

/** What the analytics events say of a follow-up. */
export const followUpFacts = ({ recommendationInfo, location }: Consultation) => ({
  'Needs followup': recommendationInfo?.reminder ? 'yes' : 'no',
  'Has Shifts': location?.nextShift ? 'Yes' : 'No',
});
