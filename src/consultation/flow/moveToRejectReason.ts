import { trackStep } from '#/consultation/patient/trackStep';
import { cancelWait } from '#/consultation/tracking/closeConsultation';
import { takeBack } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { isOwnHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { askFirst } from '#/ui/overlays/askFirst';
import { canGiveBack, giveBackQuestion } from './steps';

/**
 * Asks why the member would cancel a waiting consultation. The screen's `onConfirm` cancels it and settles with the
 * server's reply: at any code but 200 the consultation goes on.
 */
export function moveToRejectReason(request: ConsultationRequest): void {
  const { id } = request;
  const followUp = { 'follow-up': String(Boolean(request.followUp)) };

  const beforeSending = async (send: () => unknown) => {
    await look();
    // By now the app may follow another one, whose doctor was booked.
    const followed = Constants.store?.getState().consultation;
    const hasDoctor = followed?.doctor && isSameId(followed.id, id);
    // Who gives up a doctor that never called knows that there is one.
    if (!hasDoctor || request.doctor) return send();
    return askFirst(
      { title: t('doctorHasTaken'), drops: t('cancelConsultation'), no: t('backToConsultation') },
      () => void send(),
    );
  };
  const onConfirm = async () => {
    // Its words have their place in the form, and the family need not read them.
    const response = await cancelWait(id, isOwnHere(id) && canGiveBack(request) ? takeBack : undefined);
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
    beforeSending,
    onConfirm,
    trackReasons,
    consultationId: id,
    mode: 'cancel',
    action: 'closed consultation',
    icon: 'ic_shape',
    headerLabel: t('cancelConsultationTitle'),
    details: [
      t(isOwnHere(id) ? 'cancelConsultationDetails' : 'waitsOnOtherPhone'),
      ...(canGiveBack(request) ? [t('questionKept')] : []),
    ].join('\n'),
    deed: t('cancelConsultation'),
    backCtaTitle: t('backToConsultation'),
  });
}
