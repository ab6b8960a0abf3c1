import { navigate } from '#/core/navigation';
import type { BookedCall, Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { FollowUpSheet, SHEET_GAP_MS } from './sheets/FollowUpSheet';
import { openFollowUpPopUp } from './sheets/QVFollowUpView';

type Actions = {
  /** What the member had begun goes on, and gives up the booked call once it is sent, if that still stands. */
  cancelCallback?: (replaces?: BookedCall) => void;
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
function QVCancelScheduled({ consultationData, hidePopUp, cancelCallback, onNewConsultation }: Props) {
  const { consultation_id } = consultationData;

  const replace = () => {
    hidePopUp();
    const booked: BookedCall = { consultation_id };
    navigate('QVRejectReasons', {
      consultationId: consultation_id,
      mode: 'cancel',
      action: 'cancel_schedule',
      stopAutoRedirect: true,
      icon: 'ic_call_cancel',
      headerLabel: t('followUpCancelTitle'),
      details: t('followUpCancelDescription'),
      keepReasons: (reasons) => Object.assign(booked, { reasons }),
      onClosed: () => cancelCallback?.(booked),
    });
  };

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
      <QVButton label={t('newConsultaion')} onPress={replace} />
      <QVButton secondary label={t('followUpViewCta')} onPress={view} />
    </FollowUpSheet>
  );
}
