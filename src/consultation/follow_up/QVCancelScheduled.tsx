import { cancelConference } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { openRejectReasons } from '#/core/session/session';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { updateSubscriptionStatus } from '#/subscriptions/shared/updateSubscriptionStatus';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useAction } from '#/ui/useAction';
import { announceCancel } from './announceCancel';
import { openFollowUpPopUp } from './followUpSheets';
import { FollowUpSheet, SHEET_GAP_MS } from './sheets/FollowUpSheet';

const REFUSAL_DELAY_MS = 1000;

type Actions = {
  /** The appointment is cancelled and the reasons are given: what the member had begun can go on. */
  cancelCallback?: () => void;
  /** The member would rather have another doctor now. */
  onNewConsultation?: () => void;
};

type Props = Actions & { consultationData: Consultation; hidePopUp: () => void };

/** `current` is the record as the server sends it, with its `scheduledWithLocation`. */
export function showCancelScheduled(current: Consultation, actions: Actions): void {
  const consultationData = { ...current, location: current.scheduledWithLocation };
  QVActionSheet.show({
    customView: (
      <QVCancelScheduled {...actions} consultationData={consultationData} hidePopUp={QVActionSheet.hide} />
    ),
  });
}

/** A booked follow-up stands in the way of another consultation: cancel it, or look at it. */
export function QVCancelScheduled({ consultationData, hidePopUp, cancelCallback, onNewConsultation }: Props) {
  const dispatch = useAppDispatch();
  const { consultation_id } = consultationData;

  const [cancel, isCancelling] = useAction(async () => {
    const response = await cancelConference({ consultation_id });
    hidePopUp();
    if (response.code !== 200) {
      setTimeout(() => showAllResponseMessage(response), REFUSAL_DELAY_MS);
      return;
    }
    // The member may leave the reasons unanswered.
    announceCancel();
    openRejectReasons({
      consultationId: response.data?.consultation_id ?? consultation_id,
      mode: 'cancel',
      action: 'cancel_schedule',
      stopAutoRedirect: true,
      icon: 'ic_call_cancel',
      headerLabel: t('cancelCallConsultationTitle'),
      details: t('cancelCallConsultationDetails'),
      dismissModal: () => {
        dispatch(updateSubscriptionStatus());
        cancelCallback?.();
      },
    });
  });

  const view = () => {
    hidePopUp();
    const props = { consultation: consultationData, onCancel: cancelCallback, onNewConsultation };
    setTimeout(() => openFollowUpPopUp({ ...props, fromCheckCurrent: true }), SHEET_GAP_MS);
  };

  return (
    <FollowUpSheet
      picture="ic_scheduled_circles"
      title={t('scheduledAlertTitle')}
      description={t('scheduledAlertDesc')}
      onClose={hidePopUp}
    >
      <QVButton label={t('newConsultaion')} loading={isCancelling} onPress={cancel} />
      <QVButton secondary label={t('followUpViewCta')} disabled={isCancelling} onPress={view} />
    </FollowUpSheet>
  );
}
