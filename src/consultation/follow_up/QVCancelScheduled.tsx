import { patientIdOf } from '#/consultation/shared/consultationRecord';
import { patientOf } from '#/consultation/shared/PatientChip';
import { navigate } from '#/core/navigation';
import type { BookedCall, Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { sayLoss } from './cancelBooked';
import { Appointment, FollowUpSheet, SHEET_GAP_MS } from './sheets/FollowUpSheet';
import { openFollowUpPopUp } from './sheets/QVFollowUpView';

type Actions = {
  /** What the member had begun goes on, and gives up the booked call once it is sent, if that still stands. */
  cancelCallback?: (replaces?: BookedCall) => void;
  /** The member would rather have another doctor now, in place of the one who is booked. */
  onNewConsultation?: () => void;
};

type Props = Actions & { consultationData: Consultation };

export function showCancelScheduled(consultationData: Consultation, actions: Actions): void {
  QVActionSheet.show({ customView: <QVCancelScheduled {...actions} consultationData={consultationData} /> });
}

/** A booked follow-up stands in the way of a consultation or of another one: cancel it, or look at it. */
function QVCancelScheduled({ consultationData, cancelCallback, onNewConsultation }: Props) {
  const { consultation_id, scheduled_to } = consultationData;
  const patient = patientOf(consultationData);
  const loss = sayLoss({ patient, scheduled_to });

  const replace = () => {
    QVActionSheet.hide();
    const booked: BookedCall = {
      consultation_id,
      scheduled_to,
      phr_id: patientIdOf(consultationData),
      patient,
    };
    let isMeant = false;
    navigate('QVRejectReasons', {
      consultationId: consultation_id,
      mode: 'cancel',
      action: 'cancel_schedule',
      stopAutoRedirect: true,
      icon: 'ic_call_cancel',
      headerLabel: t('followUpCancelTitle'),
      details: [loss, t('bookedUntilSent'), t('followUpCancelDescription')].join('\n'),
      deed: t('replaceAppointment'),
      backCtaTitle: t('back'),
      keepReasons: (reasons) => Object.assign(booked, { reasons }),
      onConfirm: async () => {
        isMeant = true;
        return undefined;
      },
      onClosed: () => isMeant && cancelCallback?.(booked),
    });
  };

  const view = () => {
    QVActionSheet.hide();
    const props = { consultation: consultationData, onCancel: cancelCallback, onNewConsultation };
    setTimeout(() => openFollowUpPopUp({ ...props, fromCheckCurrent: true }), SHEET_GAP_MS);
  };

  return (
    <FollowUpSheet
      picture="ic_scheduled_circles"
      title={t('scheduledAlertTitle')}
      description={`${t('scheduledAlertDesc')}\n${loss}`}
      onClose={QVActionSheet.hide}
    >
      <Appointment consultation={consultationData} />
      <QVButton label={t('replaceAppointment')} onPress={replace} />
      <QVButton secondary label={t('followUpViewCta')} onPress={view} />
    </FollowUpSheet>
  );
}
