/*
 * Looks for a consultation that is already running before a new request goes on, and settles which
 * of the two continues. The caller gets null to go on with its request, the running consultation
 * to take up instead, or "noAction" when an alert has taken over. In that last case the flow
 * continues through `next`, called from the alert's buttons, so the caller must not go on by
 * itself. The waiting banner is hidden on each path that resumes or cancels the running one.
 */
import { showCancelScheduled } from '#/consultation/follow_up/QVCancelScheduled';
import {
  convertResponseToConsultation,
  isLive,
  isLongWait,
  isResumable,
  isWaiting,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { isGivenUp } from '#/consultation/tracking/giveUp';
import { trackEvent } from '#/core/analytics';
import { followUpConsultations, getCurrentConsultation } from '#/core/endpoints';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, keepQuestion, updateDoctorBannerStatus } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import type { GoOn } from './goOn';
import { offerToCancelWait } from './offerToCancelWait';
import { newQuestionOf } from './steps';

const PARTS =
  'scheduledInfo,longWaitInfo,info,info.chat,info.voip,info.video,serviceQuestion,phr,scheduledWithLocation';

/** The running consultation to take up in place of this request. "noAction": the member decides, or must wait. */
export async function checkOnGoingConsultation(
  request: ConsultationRequest,
  next: GoOn,
): Promise<ConsultationRequest | 'noAction' | null> {
  const { code, data } = await getCurrentConsultation({ expand: PARTS });
  // A failed request counts as no running consultation, so it does not block the new one. The same
  // goes for one the member has given up.
  if (code !== 200 || !data || isGivenUp(data.consultation_id)) return null;

  const record = withInfo(data);
  const running = convertResponseToConsultation(record);
  // Set only when the running consultation is live and the request brings a new question; the
  // choices below hang on it.
  const typed = isLive(record.status) ? newQuestionOf(request, running) : undefined;
  // No doctor has heard of the older one, and the server gives it up for the new one.
  if (typed && record.status === 'pre_question') return null;
  // Stored before any alert opens, so the question is kept whichever button the member presses.
  if (typed) Constants.store?.dispatch(keepQuestion(typed));

  // What starts after a cancelled wait: the whole request if it has a new question, else just the
  // medium of the old one.
  const fresh = typed ? request : { medium: running.medium };
  // The order matters. A long wait offers to cancel even without a new question, and a waiting
  // consultation with one must be caught here, before the alert for a doctor who is already there.
  if (isLongWait(record) || (typed && isWaiting(record.status))) showCancelAlert(running, fresh, next);
  else if (typed) showRunningAlert(running, next);
  else if (record.status === 'scheduled') showScheduledAlert(record, request, next);
  else if (isResumable(record.status)) {
    hideWaitingBanner('QVConsultationService 1083');
    return running;
  }
  // Also the answer when the status fits none of the branches: then no alert opens and nothing
  // starts.
  return 'noAction';
}

export async function hasFollowUp(): Promise<boolean> {
  const { code, data } = await followUpConsultations({ sort: '-accepted_date', fields: 'accepted_date' });
  // Both a failed request and an empty list give false.
  return code === 200 && Boolean(data?.length);
}

/**
 * Cancelling starts `fresh`; keeping the wait resumes the running consultation.
 */
function showCancelAlert(running: ConsultationRequest, fresh: ConsultationRequest, next: GoOn): void {
  offerToCancelWait(running, {
    onCancelled() {
      hideWaitingBanner('QVConsultationService 803');
      next(fresh, 'QVConsultationFlowHelper 723');
    },
    onKept: () => resume(running, next),
  });
}

/** With a doctor already, it is not given up for another question. */
function showRunningAlert(running: ConsultationRequest, next: GoOn): void {
  askFirst(
    {
      title: t('questionKeptForLater'),
      body: running.questionBody,
      yes: t('backToConsultation'),
      no: t('close'),
    },
    () => resume(running, next),
  );
}

/**
 * The one way back into the running consultation from both alerts.
 */
function resume(running: ConsultationRequest, next: GoOn): void {
  hideWaitingBanner('QVConsultationService 1083');
  next(running, 'QVConsultationFlowHelper 734');
}

function showScheduledAlert(record: Consultation, request: ConsultationRequest, next: GoOn): void {
  // The old consultation is cleared and the stack emptied first, so that going back from the new
  // screen does not lead into the abandoned flow.
  const askAnotherDoctor = () => {
    Constants.store?.dispatch(clearConsultation());
    popToTop();
    trackEvent('FollowUp with another doctor', { 'Has Shifts': 'Undefined', Status: 'Cancelling Scheduled' });
    navigate('QVConsultAnotherDoctor', { preConsultation: record });
  };
  // Cancelling sends the request on with `replaces` added; the other choice leaves this flow for
  // the screen of another doctor.
  showCancelScheduled(record, {
    cancelCallback: (replaces) =>
      next({ ...request, replaces }, 'QVConsultationFlowHelper/showScheduledAlert'),
    onNewConsultation: askAnotherDoctor,
  });
}

/**
 * `page` only tells the store where the change came from; the value is false for each caller.
 */
function hideWaitingBanner(page: string): void {
  Constants.store?.dispatch(updateDoctorBannerStatus({ value: false, page }));
}
