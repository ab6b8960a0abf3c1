import { useEffect } from 'react';
import type { DoctorInfo } from '#/consultation/shared/types';
import { pending } from '#/core/pending';

export type RatingViewProps = {
  consultationId: number | string;
  /** "Chat", "GSM" or "video", in any case. */
  medium?: string;
  doctorInfo: DoctorInfo;
  info?: unknown;
  consultationData?: unknown;
  /** The date of the consultation. */
  note?: string;
  duration?: number | string;
  isOfflineChat?: boolean;
  offlineChatServiceId?: number | string;
  callBack?: (score: number) => void;
  /** Leads the waiting room back to its first screen before the rating opens. */
  goBack?: boolean;
};

/** Asks how a consultation went. */
export function QVRatingView(_props: RatingViewProps) {
  useEffect(() => pending('QVRatingView'), []);
  return null;
}
