import { cancelWait } from '#/consultation/tracking/closeConsultation';
import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { openRejectReasons } from '#/core/session/session';
import { t } from '#/core/text/translate';

/**
 * Asks why the member would cancel a waiting consultation. The screen's `onConfirm` cancels it and settles with the
 * server's reply: at any code but 200 the consultation goes on.
 */
export function moveToRejectReason(
  request: ConsultationRequest,
  member: Member | null,
  overrides?: object,
): void {
  const { id, medium } = request;
  const who = { 'member-id': member?.member_id, country: member?.country_id };
  const cancellation = { ...who, 'follow-up': String(Boolean(request.followUp)), medium };

  const onConfirm = async () => {
    const consultationId = request.consultationId ?? id;
    const response = await cancelWait(consultationId);
    if (response.code !== 200) return response;
    trackEvent('Waiting Room Presented', { Status: 'Canceled' });
    trackEvent('Consultation Finished', { Status: 'Canceled', 'consultation-id': consultationId, ...who });
    trackEvent('Consultation Cancellation Confirmed', { 'consultation-id': consultationId, ...cancellation });
    cleverTapProfileSet({ 'LastConsultation Date': new Date().toDateString() });
    return response;
  };
  const trackReasons = (reasons: unknown) =>
    trackEvent('Consultation Cancellation Reasons Submitted', {
      'consultation-id': id,
      ...cancellation,
      reasons,
    });

  openRejectReasons({
    newFlow: true,
    onConfirm,
    trackReasons,
    consultationId: id,
    mode: 'cancel',
    action: 'closed consultation',
    medium,
    icon: 'ic_shape',
    headerLabel: t('cancelConsultationTitle'),
    details: t('cancelConsultationDetails'),
    backCTA: true,
    backCtaTitle: t('backToConsultation'),
    popToTop: true,
    ...overrides,
  });
}
