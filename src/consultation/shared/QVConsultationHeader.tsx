import type { StyleProp, ViewStyle } from 'react-native';
import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

type Props = {
  consultation: Consultation;
  showDocInfo?: boolean;
  showDetails?: boolean;
  isScheduled?: boolean;
  openDoctorScreen?: () => void;
  customContainer?: StyleProp<ViewStyle>;
  doctorImgSize?: number;
};

export function QVConsultationHeader(_props: Props) {
  pending('QVConsultationHeader');
  return null;
}
