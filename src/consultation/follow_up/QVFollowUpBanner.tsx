import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { QVDotsLoader } from '#/consultation/chat/widgets/QVDotsLoader';
import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { QVDoctorInfoHeader } from '#/consultation/records/banners/QVDoctorInfoHeader';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import { trackEvent } from '#/core/analytics';
import { getLocation } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { Consultation, Doctor } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/Text';
import { useAction } from '#/ui/useAction';
import { FeelingCard, ReminderCard, Thanks } from './BannerCards';
import { continueToFollowUp, startFollowUp } from './followUpEntry';
import { openFollowUpPopUp } from './followUpSheets';

const BANNER_NAME = 'Follow Up';
const UNTIL_THANKS_MS = 3000;

type Props = {
  /** The member's last consultation. */
  consultationInfo: Consultation;
  /** The latest one for which the doctor has asked for a follow-up. */
  latestWithReminder?: Consultation | null;
  scheduledConsultation?: Consultation | null;
  /** The member was the patient. */
  isMainPhr?: boolean;
  onHide: () => void;
};

/** The home screen's banner: the booked follow-up, the doctor's advice to book one, or "how are you?". */
export function QVFollowUpBanner(props: Props) {
  const { consultationInfo, latestWithReminder, scheduledConsultation } = props;
  const { consultation_id, location, date_added } = consultationInfo;
  const [stage, setStage] = useState<'asking' | 'loading' | 'thanked' | 'hidden'>('asking');

  // The doctor whose hours would be booked. A press waits for the answer.
  const locationId = (latestWithReminder?.location ?? location)?.location_id;
  const nextShift = useRef<Promise<Doctor['nextShift']>>(undefined);
  useEffect(() => {
    nextShift.current = readNextShift(locationId);
  }, [locationId]);

  useEvent('hideFollowUpBanner', () => {
    hideBanner(consultation_id, BANNER_NAME);
    props.onHide();
  });

  useEffect(() => {
    if (stage !== 'loading') return;
    const timer = setTimeout(() => setStage('thanked'), UNTIL_THANKS_MS);
    return () => clearTimeout(timer);
  }, [stage]);

  const showSuccess = () => {
    setStage('loading');
    hideBanner(consultation_id, BANNER_NAME);
  };

  const withShift = async (consultation: Consultation): Promise<Consultation> => {
    const shift = await nextShift.current;
    return {
      ...consultation,
      location: consultation.location && { ...consultation.location, nextShift: shift },
    };
  };
  const [checkFollowUp, isChecking] = useAction(async () =>
    startFollowUp(await withShift(consultationInfo), 'banner'),
  );
  const [checkReminderFollowUp, isCheckingReminder] = useAction(async (reminded: Consultation) =>
    continueToFollowUp(await withShift(reminded), 'reminder'),
  );

  const viewAppointment = (consultation: Consultation) => {
    trackEvent('View appointment clicked', { source: 'Consultations List' });
    const onNewConsultation = () => {
      nextShift.current?.then((shift) =>
        trackEvent('FollowUp with another doctor', {
          'Has Shifts': shift ? 'Yes' : 'No',
          Status: 'Home Banner',
        }),
      );
      navigate('QVConsultAnotherDoctor', { preConsultation: consultation });
    };
    openFollowUpPopUp({
      consultation,
      fromCheckCurrent: true,
      onCancel: () => setStage('hidden'),
      onNewConsultation,
    });
  };

  if (stage === 'hidden') return null;
  if (scheduledConsultation) {
    return (
      <Banner title={t('scheduledBannerTitle')}>
        <QVConsultationHeader
          consultation={scheduledConsultation}
          showDetails
          showDocInfo
          isScheduled
          doctorImgSize={48}
        />
        <QVButton
          secondary
          label={t('followUpViewCta')}
          onPress={() => viewAppointment(scheduledConsultation)}
        />
      </Banner>
    );
  }
  return (
    <Banner title={t(latestWithReminder ? 'ConsFollowUpCta' : 'followUpBannerTitle')}>
      {location && <QVDoctorInfoHeader locationData={location} consultationDate={date_added} newDesign />}
      {stage === 'loading' && (
        <View
          accessible
          accessibilityRole="progressbar"
          accessibilityLabel={t('pleaseWait')}
          style={styles.loading}
        >
          <QVDotsLoader minOpacity={0.25} style={styles.dot} />
        </View>
      )}
      {stage === 'thanked' && <Thanks />}
      {stage === 'asking' &&
        (latestWithReminder ? (
          <ReminderCard
            days={latestWithReminder.recommendationInfo?.reminder?.number_of_days}
            isBusy={isCheckingReminder}
            onFollowUp={() => checkReminderFollowUp(latestWithReminder)}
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
    </Banner>
  );
}

async function readNextShift(id: number | undefined): Promise<Doctor['nextShift']> {
  if (!id) return undefined;
  const { code, data } = await getLocation({ id, expand: 'nextShift', fields: 'nextShift' });
  return code === 200 ? data?.nextShift : undefined;
}

function Banner({ title, children }: { title: string; children: React.ReactNode }) {
  return (
    <View testID="followUpBanner" style={styles.banner}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={styles.box}>{children}</View>
    </View>
  );
}

const styles = createStyles({
  banner: { gap: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  box: {
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
    backgroundColor: 'white',
  },
  loading: { height: 120, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, backgroundColor: '$primaryColor' },
});
