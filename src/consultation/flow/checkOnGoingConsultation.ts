import { showCancelScheduled } from '#/consultation/follow_up/QVCancelScheduled';
import {
  convertResponseToConsultation,
  isLongWait,
  isResumable,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { isGivenUp } from '#/consultation/tracking/giveUp';
import { trackEvent } from '#/core/analytics';
import { followUpConsultations, getCurrentConsultation } from '#/core/endpoints';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, updateDoctorBannerStatus } from '#/core/store/actions';
import type { GoOn } from './goOn';
import { offerToCancelWait } from './offerToCancelWait';

const PARTS =
  'scheduledInfo,longWaitInfo,info,info.chat,info.voip,info.video,serviceQuestion,phr,scheduledWithLocation';

/** The running consultation to take up in place of this request. "noAction": the member decides, or must wait. */
export async function checkOnGoingConsultation(
  request: ConsultationRequest,
  next: GoOn,
): Promise<ConsultationRequest | 'noAction' | null> {
  const { code, data } = await getCurrentConsultation({ expand: PARTS });
  if (code !== 200 || !data || isGivenUp(data.consultation_id)) return null;

  const record = withInfo(data);
  const running = convertResponseToConsultation(record);
  if (isLongWait(record)) showCancelAlert(running, next);
  else if (record.status === 'scheduled') showScheduledAlert(record, request, next);
  else if (isResumable(record.status)) {
    hideWaitingBanner('QVConsultationService 1083');
    return running;
  }
  return 'noAction';
}

export async function hasFollowUp(): Promise<boolean> {
  const { code, data } = await followUpConsultations({ sort: '-accepted_date', fields: 'accepted_date' });
  return code === 200 && Boolean(data?.length);
}

function showCancelAlert(running: ConsultationRequest, next: GoOn): void {
  offerToCancelWait(running.id, {
    onCancelled() {
      hideWaitingBanner('QVConsultationService 803');
      next({ medium: running.medium }, 'QVConsultationFlowHelper 723');
    },
    onKept() {
      hideWaitingBanner('QVConsultationService 1083');
      next(running, 'QVConsultationFlowHelper 734');
    },
  });
}

function showScheduledAlert(record: Consultation, request: ConsultationRequest, next: GoOn): void {
  const askAnotherDoctor = () => {
    Constants.store?.dispatch(clearConsultation());
    popToTop();
    trackEvent('FollowUp with another doctor', { 'Has Shifts': 'Undefined', Status: 'Cancelling Scheduled' });
    navigate('QVConsultAnotherDoctor', { preConsultation: record });
  };
  showCancelScheduled(record, {
    cancelCallback: (replaces) =>
      next({ ...request, replaces }, 'QVConsultationFlowHelper/showScheduledAlert'),
    onNewConsultation: askAnotherDoctor,
  });
}

function hideWaitingBanner(page: string): void {
  Constants.store?.dispatch(updateDoctorBannerStatus({ value: false, page }));
}
