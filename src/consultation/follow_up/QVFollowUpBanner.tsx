/*
 * Puts the follow-up on the home screen in two forms: an offer that the member takes up or waves
 * away, and a card for the one already booked. Taking it up reads the doctor's next shift and
 * hands it, with the consultation, to startFollowUp. Waving it away stores the refusal and runs
 * through dots to a word of thanks. The booked card opens a pop-up, from which the member can go
 * on to another doctor. Both components read shifts through the helper at the end.
 */
import { useState } from 'react';
import { BannerFrame } from '#/consultation/records/banners/BannerFrame';
import type { BannerProps } from '#/consultation/records/banners/chooseBanner';
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { Dots } from '#/consultation/records/banners/YesOrNo';
import { unheldFate } from '#/consultation/shared/consultationRecord';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import { trackEvent } from '#/core/analytics';
import { getLocation } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Consultation, Doctor } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { refusalOf } from './advice';
import { FeelingCard, ReminderCard, Thanks } from './BannerCards';
import { startFollowUp } from './followUpEntry';
import { openFollowUpPopUp } from './sheets/QVFollowUpView';

const UNTIL_THANKS_MS = 3000;

type Props = Omit<BannerProps, 'onHide'> & {
  /** Its doctor has asked for a follow-up. */
  isAdvised?: boolean;
};

/** The home screen's banner: the doctor's advice to book a follow-up, or "how are you?". */
export function QVFollowUpBanner(props: Props) {
  const { consultationInfo, isAdvised } = props;
  const { consultation_id, location } = consultationInfo;
  // Runs one way, from asking through loading to thanked. Nothing here leads back, so a card that
  // was dismissed cannot be pressed again.
  const [stage, setStage] = useState<'asking' | 'loading' | 'thanked'>('asking');

  useAfter(UNTIL_THANKS_MS, () => setStage('thanked'), stage === 'loading');

  // The stage changes without waiting for hideBanner, so the dots measure time and not its
  // outcome. Refused advice is stored as refusalOf names it, so a "no" before the advised day does
  // not count once that day has come. The unasked offer is stored as 'Follow Up', which isRefused
  // accepts on either side of that day.
  const showSuccess = () => {
    setStage('loading');
    hideBanner(consultation_id, isAdvised ? refusalOf(consultationInfo) : 'Follow Up');
  };

  // Without a location no shift is read, and the follow-up starts without one. A reply other than
  // 200 shows its message and ends here, before startFollowUp.
  const [checkFollowUp, isChecking] = useAction(async () => {
    const response = location && (await readNextShift(location));
    if (response && response.code !== 200) return showAllResponseMessage(response);
    // A copy, so the record in the props stays as it was. nextShift is overwritten even by
    // undefined, so an older shift does not outlive a reply that names none.
    const withShift = location && { ...location, nextShift: response?.data?.nextShift };
    return startFollowUp({ ...consultationInfo, location: withShift }, isAdvised ? 'reminder' : 'banner');
  });

  return (
    <BannerFrame
      title={t(isAdvised ? 'ConsFollowUpCta' : 'followUpBannerTitle')}
      consultation={consultationInfo}
      newDesign
    >
      {stage === 'loading' && <Dots />}
      {stage === 'thanked' && <Thanks />}
      {stage === 'asking' &&
        (isAdvised ? (
          <ReminderCard
            advisedIn={consultationInfo}
            isBusy={isChecking}
            onFollowUp={checkFollowUp}
            onDismiss={showSuccess}
          />
        ) : (
          <FeelingCard
            patient={consultationInfo.info?.patient}
            isMainPhr={props.isMainPhr}
            isBusy={isChecking}
            onFollowUp={checkFollowUp}
            onDismiss={showSuccess}
          />
        ))}
    </BannerFrame>
  );
}

/** The follow-up that is booked, also when no doctor came at its hour. */
export function BookedBanner({ consultation }: { consultation: Consultation }) {
  // Navigates first and does not wait: the shift is read for the event alone. A reply without data
  // counts as 'No'.
  const consultAnotherDoctor = async () => {
    navigate('QVConsultAnotherDoctor', { preConsultation: consultation });
    const { data } = await readNextShift(consultation.location ?? {});
    const hasShifts = data?.nextShift ? 'Yes' : 'No';
    trackEvent('FollowUp with another doctor', { 'Has Shifts': hasShifts, Status: 'Home Banner' });
  };
  const view = () => {
    trackEvent('View appointment clicked', { source: 'Consultations List' });
    openFollowUpPopUp({ consultation, fromCheckCurrent: true, onNewConsultation: consultAnotherDoctor });
  };
  return (
    <BannerFrame title={t(unheldFate(consultation) ?? 'scheduledBannerTitle')}>
      <QVConsultationHeader consultation={consultation} showDocInfo isScheduled doctorImgSize={48} />
      <QVButton secondary label={t('followUpViewCta')} onPress={view} />
    </BannerFrame>
  );
}

/**
 * Called from handlers only, which run after the module has loaded, so this const may stand below
 * them.
 */
const readNextShift = ({ location_id: id }: Doctor) =>
  getLocation({ id, expand: 'nextShift', fields: 'nextShift' });
