import { QVThanksView } from '#/consultation/shared/QVThanksView';
import { trackEvent } from '#/core/analytics';
import { cancelDiabetesAppointment, cdmUnsubscribe, rate, setReasons } from '#/core/endpoints';
import { getPreStackPage, stackRoutes } from '#/core/navigation';
import type { BookedCall } from '#/core/records/consultations';
import type { Navigation } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { ReasonsAnswer } from './useReasons';

const THANKS_DELAY = 1;

/** What the reasons are about, and what follows them. */
export type ReasonsRoad = {
  consultationId?: number | string;
  /** "cancel", "no_response" or "cancel_cdm". */
  mode?: string;
  /** What the server calls the occasion. */
  action?: string;
  /** The opener's own deed, a cancel for example. A reply other than 200 keeps the member on the screen. */
  onConfirm?: () => Promise<ApiResponse | undefined>;
  trackReasons?: (reasonIds: number[]) => void;
  /** The cancel is still to come, and its reasons with it. */
  keepReasons?: (reasons: NonNullable<BookedCall['reasons']>) => void;
  /** Whoever closes the screen goes on too, with or without an answer. */
  onClosed?: () => void;
  /** No thanks follow: the screen just closes. */
  stopAutoRedirect?: boolean;

  /** What follows once a health programme is left. The other three name it. */
  dismissModal?: () => void;
  phrId?: number;
  patientCategory?: number;
  phrRefill?: { tw_user_refill_id?: number } | null;
};

export async function sendReasons(
  road: ReasonsRoad,
  { reasons, words }: ReasonsAnswer,
  navigation: Navigation,
): Promise<void> {
  const { reason_ids, service_id } = reasons;
  trackEvent('Consultation Cancelling Submitted', {
    Platform: device.os,
    Status: 'Submitted',
    Reason: JSON.stringify(words),
  });
  // Reasons that get lost must not keep anybody from cancelling.
  if (reason_ids.length > 0) {
    if (road.keepReasons) road.keepReasons(reasons);
    else await setReasons(reasons);
  }
  if (road.mode !== 'cancel') rate({ consultation_id: service_id, reason_ids, score: '-1' });
  road.trackReasons?.(reason_ids);
  const response = await road.onConfirm?.();
  if (response && response.code !== 200) return showAllResponseMessage(response);
  closeReasons(navigation);
  // They come once the reasons have closed.
  if (!road.stopAutoRedirect) setTimeout(() => QVThanksView.show({ mode: 'splash' }), THANKS_DELAY);
}

/** Leaves a health programme, and gives up its next appointment. */
export async function cancelCdm(
  road: ReasonsRoad,
  reasonIds: number[],
  navigation: Navigation,
): Promise<void> {
  const response = await cdmUnsubscribe({
    phr_id: road.phrId,
    reason_ids: reasonIds,
    tw_patient_category_id: road.patientCategory,
  });
  if (response.code !== 200) return showAllResponseMessage(response);

  const refill_id = road.phrRefill?.tw_user_refill_id;
  if (refill_id) {
    cancelDiabetesAppointment({ refill_id }).then((body) => {
      if (body?.code !== 200) return;
      trackEvent('CDM Cancel Diabetes Appointment', { Platform: device.os, sourcePage: 'CDM' });
    });
  }
  closeReasons(navigation);
  QVAlert.show({ title: t('successAlert') });
  road.dismissModal?.();
}

/** Goes back to the screen below the reasons, unless the member has left them meanwhile. */
export function closeReasons(navigation: Navigation): void {
  if (!stackRoutes().some(({ name }) => name === 'QVRejectReasons')) return;
  navigation.pop(getPreStackPage(navigation, 'QVRejectReasons'));
}
