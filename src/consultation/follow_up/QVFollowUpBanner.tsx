import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

type Props = {
  consultationInfo: Consultation;
  latestWithReminder?: Consultation | null;
  scheduledConsultation?: Consultation | null;
  isMainPhr?: boolean;
  onHide: () => void;
};

export function QVFollowUpBanner(_props: Props) {
  pending('QVFollowUpBanner');
  return null;
}
