import type { CommunityId, CommunityPost } from '#/core/records/community';
import type { SubCategory } from '#/core/records/content';
import type { MoodEntry } from '#/core/records/mood';
import type { PhrPerson } from './records/health';

/** Every event of the app, with what it carries: nothing, or one payload. */
export type AppEvents = {
  // Start and install links
  ABTESTLoaded: [];
  countryCodeChanged: [];
  handleAutoLogin: [linkOrCode?: string];
  handlePregInstallRedirect: [];

  // Account
  openAuthFlow: [];
  stopMergerLoader: [];

  // Health record, medical files and reminders
  updateCountersForPhrFromList: [];
  DeleteFile: [true];
  UpdatedFiles: [true];
  reloadReminder: [];

  // Consultations
  showCallDocPopUp: [];
  PopToTop: [];
  consultationClosed: [];
  refreshInbox: [payload?: { cancelScheduled: boolean }];
  fetchHomeScreenScheduled: [];
  hideFollowUpBanner: [];
  personCompleted: [person: PhrPerson];
  recommendationSeen: [consultationId: number];

  // Chat and calls
  ChatClosed: [{ consultation_id: number | string }];
  QVChangeChatInputBox: [{ text: string }];
  showUploadAction: [from?: 'fromLabPopUp'];
  updateOfflineChat: [];
  checkUnseenChatCount: [];
  voipCallAccepted: [];

  // Subscriptions
  subscriptionChanged: [];

  // Home
  updateHeaderMood: [moodObj: MoodEntry<Date>];

  // Free questions
  AnswerThanks: [{ questionId: number; answerId: number; isThanks: boolean }];
  changeLastFreeQ: [];

  // Clinics
  updateBookingList: [];
  RefreshPatientTimeline: [];

  // Content and search
  changeInterests: [chosen?: SubCategory[]];
  changeTermsPhr: [];
  loadSearchHistory: [];

  // Community
  addItemListener: [{ item: CommunityPost }];
  updateItemListener: [{ item: CommunityPost }];
  updateItemValueListener: [{ post_id: CommunityId; attribute: keyof CommunityPost; value: unknown }];
  deleteItemListener: [{ post_id: CommunityId }];

  // Health programmes
  trackChanged: [];
  updateTrackersBanner: [];
  /** Days are "YYYY-MM-DD". What was not chosen is missing. */
  onPeriodChange: [{ from?: string; to?: string; tag_id?: number; filtration: true }];
  refreshAppointments: [];
  hideCdmAppointment: [];
  updateCdmChatInfo: [];

  // Store and delivery
  RefreshAddresses: [];
  updateGuestCartId: [];
  startCheckExportPDF: [];
};
