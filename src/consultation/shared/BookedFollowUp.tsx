import { openFollowUpPopUp } from '#/consultation/follow_up/sheets/QVFollowUpView';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { Section, SmallButton } from '#/consultation/records/pieces';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { type TextKey, t } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';
import { useEachMinute } from '#/ui/hooks/useToday';
import { useAnnouncement } from '#/ui/text/announcements';
import { newsOfBooked } from './consultationRecord';
import { useKnownFollowUp } from './knownFollowUp';
import { QVConsultationHeader } from './QVConsultationHeader';
import { useIsOutOfReach } from './running';

/** What the member has booked with a doctor of the service, also when no doctor came at its hour. */
export function useBookedFollowUp(): Consultation | undefined {
  const { data } = useReply(fetchScheduledConsultation);
  const known = useKnownFollowUp();
  return data ? (data.scheduled ?? data.unattended) : known;
}

/** What must be said of it by now, also aloud. Nobody can come while the line is gone. */
export function useBookedNews(consultation: Consultation): TextKey | undefined {
  const news = useEachMinute(() => newsOfBooked(consultation));
  const isOutOfReach = useIsOutOfReach();
  const known = news === 'followUpIsNow' && isOutOfReach ? 'lineIsGone' : news;
  useAnnouncement(known ? t(known) : '');
  return known;
}

export function BookedFollowUp({ consultation }: { consultation: Consultation }) {
  const news = useBookedNews(consultation);
  const consultAnotherDoctor = () => {
    popToTop();
    trackEvent('FollowUp with another doctor', { 'Has Shifts': 'Undefined', Status: 'View Scheduled' });
    navigate('QVConsultAnotherDoctor', { preConsultation: consultation });
  };
  const view = () => {
    trackEvent('View appointment clicked', { source: 'Consultations List' });
    openFollowUpPopUp({ consultation, onNewConsultation: consultAnotherDoctor });
  };
  return (
    <Section title={t(news ?? 'followUpScheduledTitle')}>
      <QVConsultationHeader consultation={consultation} showDocInfo />
      <SmallButton label={t('followUpViewCta')} onPress={view} />
    </Section>
  );
}
