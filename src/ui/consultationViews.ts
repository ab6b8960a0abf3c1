import type { ComponentType } from 'react';

import type { AppDispatch } from '#/core/store/store';

export type DoctorInfo = { name?: string; image?: string; country?: string };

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

export type RecallPopUpProps = {
  consultationId?: number | string | null;
  question?: string;
  doctorInfo?: DoctorInfo | null;
  /** Seconds. */
  duration?: number | string | null;
  dateAdded?: string;
  dispatch: AppDispatch;
};

export type ChatInfoAnswer = { value: unknown; id: number | string };

export type ConfirmChatInfoProps = {
  navigation?: unknown;
  /** What the doctor noted during the chat and the patient has not confirmed yet, by type. */
  data: Record<string, ChatInfoAnswer[]>;
  consultationId: number | string;
};

/** The popups of the waiting room that the functions of `popups` open. The waiting room puts them here at start. */
export const consultationViews: {
  QVRatingView?: ComponentType<RatingViewProps>;
  QVRecallPopUp?: ComponentType<RecallPopUpProps>;
  ConfirmChatInfoPopup?: ComponentType<ConfirmChatInfoProps>;
} = {};
