import { useEffect, useState } from 'react';
import { BannerFrame } from '#/consultation/records/banners/BannerFrame';
import type { BannerProps } from '#/consultation/records/banners/chooseBanner';
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { Dots } from '#/consultation/records/banners/YesOrNo';
import { ChatButton, MissedChatButton } from '#/consultation/records/ChatButton';
import { fateOf, type InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { useBookedNews } from '#/consultation/shared/BookedFollowUp';
import { isToCome, untilCall } from '#/consultation/shared/consultationRecord';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import { whenFree } from '#/consultation/shared/whenFree';
import { trackEvent } from '#/core/analytics';
import { navigate, rememberScreen } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { noteChange } from '#/core/service/ledger';
import { hasAnswered } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { useEachMinute } from '#/ui/hooks/useToday';
import { useIsSilentAbout } from '#/ui/overlays/askToRing';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useAnnouncement } from '#/ui/text/announcements';
import { comesAgainOn, refusalOf } from './advice';
import { FeelingCard, ReminderCard, Thanks } from './BannerCards';
import { BookAgain } from './BookAgain';
import { awaitedBy, expectDoctor } from './expectDoctor';
import { startFollowUp } from './followUpEntry';
import { openFollowUpPopUp, readNextShift } from './sheets/QVFollowUpView';

const UNTIL_THANKS_MS = 3000;
const DAY_MS = 86_400_000;

type Props = Omit<BannerProps, 'onHide'> & {
  /** Its doctor has asked for a follow-up. */
  isAdvised?: boolean;
};

/** The home screen's banner: the doctor's advice to book a follow-up, or "how are you?". */
export function QVFollowUpBanner(props: Props) {
  const { consultationInfo, isAdvised } = props;
  const { consultation_id, location } = consultationInfo;
  const [stage, setStage] = useState<'asking' | 'loading' | 'thanked'>('asking');

  useAfter(UNTIL_THANKS_MS, () => setStage('thanked'), stage === 'loading');

  const showSuccess = () => {
    setStage('loading');
    hideBanner(consultation_id, isAdvised ? refusalOf(consultationInfo) : 'Feels Well');
  };

  const [checkFollowUp, isChecking] = useAction(async () => {
    const isStillHere = rememberScreen();
    const response = await readNextShift(location?.location_id);
    if (!isStillHere()) return;
    // No answer is no "the doctor has no hours".
    if (!hasAnswered(response)) return showAllResponseMessage(response);
    const withShift = location && { ...location, nextShift: response.data?.nextShift };
    await startFollowUp({ ...consultationInfo, location: withShift }, isAdvised ? 'reminder' : 'banner');
  });

  return (
    <BannerFrame
      title={t(isAdvised ? 'ConsFollowUpCta' : 'followUpBannerTitle')}
      consultation={consultationInfo}
      newDesign
    >
      {stage === 'loading' && <Dots />}
      {stage === 'thanked' && <Thanks comesAgain={isAdvised ? comesAgainOn(consultationInfo) : undefined} />}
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
      <ChatButton consultation={consultationInfo} />
    </BannerFrame>
  );
}

/** A phone that stays silent says so the day before, on the day and at the hour. It may not be the one that booked. */
function Ringing({ awaited, consultation }: { awaited: string; consultation: Consultation }) {
  const { medium } = consultation;
  const isNow = useEachMinute(() => untilCall(consultation) <= 0);
  useEffect(() => {
    let isDue = true;
    // The home lies under whatever the member is doing.
    whenFree(() => isDue).then((isFree) => {
      if (isFree) expectDoctor(awaited, medium);
    });
    return () => {
      isDue = false;
    };
  }, [awaited, medium]);
  const isSilent = useIsSilentAbout('doctorIsNotHeard', awaited);
  return isNow && isSilent ? <ScreenOn /> : null;
}

/** The follow-up that is booked, also when no doctor came at its hour. */
export function BookedBanner({ consultation }: { consultation: Consultation }) {
  const news = useBookedNews(consultation);
  const awaited = useEachMinute(() => {
    const isSoon = isToCome(consultation) && untilCall(consultation) < DAY_MS;
    return isSoon ? awaitedBy(consultation) : undefined;
  });
  const consultAnotherDoctor = async () => {
    navigate('QVConsultAnotherDoctor', { preConsultation: consultation });
    const { data } = await readNextShift(consultation.location?.location_id);
    trackEvent('FollowUp with another doctor', {
      'Has Shifts': data?.nextShift ? 'Yes' : 'No',
      Status: 'Home Banner',
    });
  };
  const view = () => {
    trackEvent('View appointment clicked', { source: 'Consultations List' });
    openFollowUpPopUp({ consultation, fromCheckCurrent: true, onNewConsultation: consultAnotherDoctor });
  };
  return (
    <BannerFrame title={t(news ?? 'scheduledBannerTitle')}>
      {awaited && <Ringing awaited={awaited} consultation={consultation} />}
      <QVConsultationHeader consultation={consultation} showDocInfo doctorImgSize={48} />
      <QVButton secondary label={t('followUpViewCta')} onPress={view} />
    </BannerFrame>
  );
}

/** It was missed, or another phone or the clinic has cancelled or moved it. It stands until somebody has read that. */
export function LostBanner({ consultation }: { consultation: InboxRow }) {
  const [isRead, setIsRead] = useState(false);
  const fate = fateOf(consultation);
  useAnnouncement(fate && !isRead ? t(fate) : '');
  if (isRead || !fate) return null;
  const close = () => {
    hideBanner(consultation.consultation_id, 'Lost Appointment');
    setIsRead(true);
    // What the doctor advised shows again in its place.
    noteChange(['consultations']);
  };
  return (
    <BannerFrame title={t(fate)}>
      <QVConsultationHeader consultation={consultation} showDocInfo doctorImgSize={48} />
      <MissedChatButton consultation={consultation} />
      <BookAgain consultation={consultation} />
      <QVButton secondary label={t('OK')} onPress={close} />
    </BannerFrame>
  );
}
