import type { Doctor } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { FollowUpSheet, Stressed } from './FollowUpSheet';

type Props = {
  doctorData?: Doctor | null;
  /** There is one that was to be moved. */
  isBooked?: boolean;
  onNewConsultation: () => void;
};

export function openNoShiftsFollowUp(props: Props): void {
  QVActionSheet.show({ customView: <QVFollowUpNoShifts {...props} /> });
}

/** Says that the doctor has no hour to book, and offers another doctor. */
function QVFollowUpNoShifts({ doctorData, isBooked, onNewConsultation }: Props) {
  const consultAnother = () => {
    QVActionSheet.hide();
    onNewConsultation();
  };
  return (
    <FollowUpSheet
      picture="ic_medical_circles"
      title={t('followUpNoReminderTitle')}
      description={
        <>
          {t('apologizeWord')}
          <Stressed>{doctorData?.nameWithPrefix ?? ''}</Stressed>
          {t(doctorData?.gender === 'male' ? 'apologizeNoShiftsMale' : 'apologizeNoShiftsFemale')}
          {isBooked && `\n${t('bookedUntilDoctor')}`}
        </>
      }
      onClose={QVActionSheet.hide}
    >
      <QVButton label={t('followUpWithOtherCta')} onPress={consultAnother} />
    </FollowUpSheet>
  );
}
