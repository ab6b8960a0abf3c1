import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

type Props = {
  consultation: Consultation;
  preStatus?: 'view' | 'newFollowUp';
  fromCheckCurrent?: boolean;
  onNewBooking?: () => void;
  onNewConsultation?: () => void;
  onCancel?: () => void;
};

export function openFollowUpPopUp(_props: Props): void {
  pending('openFollowUpPopUp');
}
