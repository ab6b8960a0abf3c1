import { trackStep } from '#/consultation/patient/trackStep';
import { cancelWait } from '#/consultation/tracking/closeConsultation';
import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { giveBackQuestion } from './steps';

/**
 * Asks why the member would cancel a waiting consultation. The screen's `onConfirm` cancels it and settles with the
 * server's reply: at any code but 200 the consultation goes on.
 */
export function moveToRejectReason(request: ConsultationRequest): void {
  const { id } = request;
  const followUp = { 'follow-up': String(Boolean(request.followUp)) };

  const onConfirm = async () => {
    const response = await cancelWait(id);
    if (response.code !== 200) return response;
    // It never had its answer, and may be put differently.
    giveBackQuestion(request);
    trackEvent('Waiting Room Presented', { Status: 'Canceled' });
    trackStep('Consultation Finished', { id }, { Status: 'Canceled' });
    trackStep('Consultation Cancellation Confirmed', request, followUp);
    cleverTapProfileSet({ 'LastConsultation Date': new Date().toDateString() });
    return response;
  };
  const trackReasons = (reasons: number[]) =>
    trackStep('Consultation Cancellation Reasons Submitted', request, { ...followUp, reasons });

  navigate('QVRejectReasons', {
    onConfirm,
    trackReasons,
    consultationId: id,
    mode: 'cancel',
    action: 'closed consultation',
    icon: 'ic_shape',
    headerLabel: t('cancelConsultationTitle'),
    details: t('cancelConsultationDetails'),
    backCtaTitle: t('backToConsultation'),
  });
}
