import type { ReactElement } from 'react';
import { Keyboard } from 'react-native';
import type { DaleelCountry } from '#/core/records/directory';
import { slice } from './slice';
import type { MediumButton } from './types';

type General = {
  /** Shown over the whole screen, above everything. */
  modalView: ReactElement | null;
  questionImageCount: number;
  whatsappContactNumber: string | null;
  chatAgentUrl: string | null;
  /** The country chosen for the medical directory. */
  daleelCountry: DaleelCountry | null;
  unReadRecommendationsCount: number;
  /** Whether the pregnancy edition shows the child tab in place of the pregnancy tab. */
  childPage: false | { payload: boolean };
  tabBarMedium: MediumButton[] | null;
  userOnBoarding: unknown;
  newOnBoarding: unknown;
  notificationCenterCount: number | null;
  notificationChatCount: number | null;
};

/** `page` names the dispatching place in the log. */
type Labelled<Value> = { value: Value; page: string };

const initial: General = {
  modalView: null,
  questionImageCount: 1,
  whatsappContactNumber: null,
  chatAgentUrl: null,
  daleelCountry: null,
  unReadRecommendationsCount: 0,
  childPage: false,
  tabBarMedium: null,
  userOnBoarding: null,
  newOnBoarding: null,
  notificationCenterCount: null,
  notificationChatCount: null,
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
    updateChatAgentUrl: (state, chatAgentUrl: string) => ({ ...state, chatAgentUrl }),
    changeDaleelCountry: (state, daleelCountry: DaleelCountry | null) => ({ ...state, daleelCountry }),
    updateUnreadRecommendationsCount: (state, unReadRecommendationsCount: number) => ({
      ...state,
      unReadRecommendationsCount,
    }),
    updatePregnancyHomePage: (state, childPage: { payload: boolean }) => ({ ...state, childPage }),
    updateTabBarMedium: (state, { value }: Labelled<MediumButton[] | null>) => ({
      ...state,
      tabBarMedium: value,
    }),
    updateUserOnBoarding: (state, newOnBoarding: unknown) => ({ ...state, newOnBoarding }),
    updateNotificationCenterCount: (state, notificationCenterCount: number | null) => ({
      ...state,
      notificationCenterCount,
    }),
    updateNotificationChatCount: (state, notificationChatCount: number | null) => ({
      ...state,
      notificationChatCount,
    }),
  },
  { updateModalView: () => Keyboard.dismiss() },
);

export const {
  updateModalView,
  updateQuestionImagesCount,
  updateWhatsAppContactNumber,
  updateChatAgentUrl,
  changeDaleelCountry,
  updateUnreadRecommendationsCount,
  updatePregnancyHomePage,
  updateTabBarMedium,
  updateUserOnBoarding,
  updateNotificationCenterCount,
  updateNotificationChatCount,
} = general.actions;
