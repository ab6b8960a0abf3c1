import { showCancelScheduled } from '#/consultation/follow_up/QVCancelScheduled';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { dropQuestion } from '#/core/store/actions';
import type { GoOn } from './goOn';

/** A follow-up is booked: the member cancels it for this request, looks at it, or has another doctor now. */
export function showScheduledAlert(record: Consultation, request: ConsultationRequest, next: GoOn): void {
  const askAnotherDoctor = () => {
    Constants.store?.dispatch(dropQuestion());
    popToTop();
    trackEvent('FollowUp with another doctor', { 'Has Shifts': 'Undefined', Status: 'Cancelling Scheduled' });
    navigate('QVConsultAnotherDoctor', { preConsultation: record });
  };
  showCancelScheduled(record, {
    cancelCallback: (replaces) => next({ ...request, replaces }),
    onNewConsultation: askAnotherDoctor,
  });
}
