import { BookAgain } from '#/consultation/follow_up/BookAgain';
import { MissedChatButton } from '#/consultation/records/ChatButton';
import { fateOf, missingAdvice } from '#/consultation/records/inbox/inboxRequests';
import { EmptyCard } from '#/consultation/records/pieces';
import { BookedFollowUp } from '#/consultation/shared/BookedFollowUp';
import { recall } from '#/consultation/shared/recall';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import type { ConsultationDetails } from './loadDetails';

/** The consultation is still to come, the doctor has yet to write it, or nobody will. */
export function NoRecommendation({ record }: { record: ConsultationDetails }) {
  const [askAgain, isAsking] = useAction(() => recall({ consultationId: record.consultation_id }));
  const booked = record.followUps?.booked;
  if (booked && isSameId(booked.consultation_id, record.consultation_id))
    return <BookedFollowUp consultation={booked} />;

  const { title, text } = missingAdvice(record);
  const isLate = title === 'recommendationLateTitle';
  const isLost = isLate || text === 'recommendationDetailsUnValidBody';
  const fate = fateOf(record);
  return (
    <EmptyCard
      icon={isLost || fate ? 'ic_alert_warning_reskin' : 'ic_clock_reskin2'}
      title={t(title)}
      text={t(text)}
    >
      <MissedChatButton consultation={record} />
      {isLate && <QVContactWhatsapp />}
      {isLost && <QVButton label={t('callDoctorNow')} loading={isAsking} onPress={askAgain} />}
      {fate && <BookAgain consultation={record} />}
    </EmptyCard>
  );
}
