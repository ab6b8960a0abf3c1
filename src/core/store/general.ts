import type { ReactElement } from 'react';
import { Keyboard } from 'react-native';
import type { DaleelCountry } from '#/core/records/directory';
import { slice } from './slice';

type General = {
  /** Shown over the whole screen, above everything. */
  modalView: ReactElement | null;
  questionImageCount: number;
  whatsappContactNumber: string | null;
  /** The country chosen for the medical directory. */
  daleelCountry: DaleelCountry | null;
  unReadRecommendationsCount: number;
  /** Whether the pregnancy edition shows the child tab in place of the pregnancy tab. */
  childPage: false | { payload: boolean };
  notificationCenterCount: number | null;
};

const initial: General = {
  modalView: null,
  questionImageCount: 1,
  whatsappContactNumber: null,
  daleelCountry: null,
  unReadRecommendationsCount: 0,
  childPage: false,
  notificationCenterCount: null,
};

/** The view state of the running process, which is never stored. */
export const general = slice(
  'general',
  initial,
  {
    updateModalView: (state, modalView: ReactElement | null) => ({ ...state, modalView }),
    updateQuestionImagesCount: (state, questionImageCount: number) => ({ ...state, questionImageCount }),
    updateWhatsAppContactNumber: (state, whatsappContactNumber: string | null) => ({
      ...state,
      whatsappContactNumber,
    }),
    changeDaleelCountry: (state, daleelCountry: DaleelCountry | null) => ({ ...state, daleelCountry }),
    updateUnreadRecommendationsCount: (state, unReadRecommendationsCount: number) => ({
      ...state,
      unReadRecommendationsCount,
    }),
    updatePregnancyHomePage: (state, childPage: { payload: boolean }) => ({ ...state, childPage }),
    updateNotificationCenterCount: (state, notificationCenterCount: number | null) => ({
      ...state,
      notificationCenterCount,
    }),
  },
  { updateModalView: () => Keyboard.dismiss() },
);

export const {
  updateModalView,
  updateQuestionImagesCount,
  updateWhatsAppContactNumber,
  changeDaleelCountry,
  updateUnreadRecommendationsCount,
  updatePregnancyHomePage,
  updateNotificationCenterCount,
} = general.actions;
