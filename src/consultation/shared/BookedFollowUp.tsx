import { openFollowUpPopUp } from '#/consultation/follow_up/sheets/QVFollowUpView';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { Section, SmallButton } from '#/consultation/records/pieces';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';
import { unheldFate } from './consultationRecord';
import { QVConsultationHeader } from './QVConsultationHeader';

/** What the member has booked with a doctor of the service, also when no doctor came at its hour. */
export function useBookedFollowUp(): Consultation | undefined {
  const { data } = useReply(fetchScheduledConsultation);
  return data?.booked;
}

export function BookedFollowUp({ consultation }: { consultation: Consultation }) {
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
    <Section title={t(unheldFate(consultation) ?? 'followUpScheduledTitle')}>
      <QVConsultationHeader consultation={consultation} showDocInfo isScheduled />
      <SmallButton label={t('followUpViewCta')} onPress={view} />
    </Section>
  );
}
