import { EmptyCard } from '#/consultation/records/pieces';
import { isCallCompleted, stageOf, unheldFate } from '#/consultation/shared/consultationRecord';
import { Next } from '#/consultation/shared/Next';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';

/** It is still to come, or the consultation was too short for one. */
export function NoRecommendation({ record }: { record: Consultation }) {
  const { consultation_id, medium, language_id, info } = record;
  const [askAgain, isAsking] = useAction(() =>
    Next({
      questionBody: info?.questionBody,
      languageId: language_id,
      parentConsultationId: consultation_id,
      medium,
    }),
  );

  if (isCallCompleted(record)) {
    return (
      <EmptyCard
        icon="ic_clock_reskin2"
        title={t('recommendationDetailsSoonTitle')}
        text={t('recommendationDetailsSoonBody')}
      />
    );
  }
  const fate = unheldFate(record);
  if (fate) {
    return <EmptyCard icon="ic_alert_warning_reskin" title={t(fate)} text={t('followUpMsg')} />;
  }
  // Booked, waited for or running.
  if (stageOf(record, 'over') !== 'over') {
    return <EmptyCard icon="ic_clock_reskin2" title={t('recommendationDetailsSoonTitle')} />;
  }
  return (
    <EmptyCard
      icon="ic_alert_warning_reskin"
      title={t('recommendationDetailsUnValidTitle')}
      text={t('recommendationDetailsUnValidBody')}
    >
      <QVButton label={t('callDoctorNow')} loading={isAsking} onPress={askAgain} />
    </EmptyCard>
  );
}
