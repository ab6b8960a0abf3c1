import { checkCurrentAndLatest } from '#/consultation/shared/checkCurrentAndLatest';
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import { useFollowUp } from '#/consultation/shared/useFollowUp';
import { useAppSelector } from '#/core/store/store';
import { isSubscribed } from '#/subscriptions/shared/planRules';

/** For a member: an appointment with the doctor, or a call that she has missed, comes before any week or age. */
export function ConsultationCards() {
  const isSubscriber = useAppSelector((state) => isSubscribed(state.loggedUser));
  const [followUp, isComing] = useFollowUp(checkCurrentAndLatest);
  if (!followUp.hasAny && (isComing || !isSubscriber)) return null;
  return <QVLastConsultationBanners {...followUp} customContainer={{ marginHorizontal: 0 }} />;
}
