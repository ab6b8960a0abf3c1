import { BookAgain } from '#/consultation/follow_up/BookAgain';
import { fateOf, type InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { EmptyCard } from '#/consultation/records/pieces';
import {
  awaitedAdvice,
  isCallCompleted,
  isRecommendationLate,
} from '#/consultation/shared/consultationRecord';
import { recall } from '#/consultation/shared/recall';
import { t } from '#/core/text/translate';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';

/** The doctor has yet to write it, or the consultation was too short for one. */
export function NoRecommendation({ record }: { record: InboxRow }) {
  const [askAgain, isAsking] = useAction(() => recall({ consultationId: record.consultation_id }));

  const consultNow = <QVButton label={t('callDoctorNow')} loading={isAsking} onPress={askAgain} />;
  if (isCallCompleted(record)) {
    const { title, text } = awaitedAdvice(record);
    if (!isRecommendationLate(record)) {
      return <EmptyCard icon="ic_clock_reskin2" title={t(title)} text={t(text)} />;
    }
    return (
      <EmptyCard icon="ic_alert_warning_reskin" title={t(title)} text={t(text)}>
        <QVContactWhatsapp />
        {consultNow}
      </EmptyCard>
    );
  }
  const fate = fateOf(record);
  if (fate) {
    return (
      <EmptyCard icon="ic_alert_warning_reskin" title={t(fate)} text={t('followUpMsg')}>
        <BookAgain consultation={record} />
      </EmptyCard>
    );
  }
  return (
    <EmptyCard
      icon="ic_alert_warning_reskin"
      title={t('recommendationDetailsUnValidTitle')}
      text={t('recommendationDetailsUnValidBody')}
    >
      {consultNow}
    </EmptyCard>
  );
}
