/*
 * The opener puts the component in the shared action sheet and hands it that sheet's own `hide`,
 * so a caller gives only the doctor and the step that follows. Nothing is stored or fetched here.
 */
import type { Doctor } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { FollowUpSheet, Stressed } from './FollowUpSheet';

type Props = { doctorData?: Doctor | null; onNewConsultation: () => void; hidePopUp: () => void };

export function openNoShiftsFollowUp(props: Omit<Props, 'hidePopUp'>): void {
  QVActionSheet.show({ customView: <QVFollowUpNoShifts {...props} hidePopUp={QVActionSheet.hide} /> });
}

/** Says that the doctor has no hour to book, and offers another doctor. */
function QVFollowUpNoShifts({ doctorData, onNewConsultation, hidePopUp }: Props) {
  // Hiding comes first, so that it cannot close a sheet which the caller's next step may open.
  const consultAnother = () => {
    hidePopUp();
    onNewConsultation();
  };
  // Only the gender 'male' picks the masculine apology. A missing doctor or gender takes the other
  // text, with an empty name.
  return (
    <FollowUpSheet
      picture="ic_medical_circles"
      title={t('followUpNoReminderTitle')}
      description={
        <>
          {t('apologizeWord')}
          <Stressed>{doctorData?.nameWithPrefix ?? ''}</Stressed>
          {t(doctorData?.gender === 'male' ? 'apologizeNoShiftsMale' : 'apologizeNoShiftsFemale')}
        </>
      }
      onClose={hidePopUp}
    >
      <QVButton label={t('followUpWithOtherCta')} onPress={consultAnother} />
    </FollowUpSheet>
  );
}
