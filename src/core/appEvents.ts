import type { CommunityId, CommunityPost } from '#/core/records/community';
import type { SubCategory } from '#/core/records/content';
import type { MoodEntry } from '#/core/records/mood';

/** Every event of the app, with what it carries: nothing, or one payload. */
export type AppEvents = {
  // Start and install links
  ABTESTLoaded: [];
  countryCodeChanged: [];
  handleAutoLogin: [linkOrCode?: string];
  handlePregInstallRedirect: [];

  /** The phone has a network again. What could not be read is read now. */
  lineIsBack: [];
  /** A push message, shown or tapped. It may tell of a doctor, in whichever words. */
  messageCame: [];
  /** Something that was read before is old: see `core/service/ledger.ts`. */
  changed: [];
  /** The member comes back to the app after a while. Other phones and the doctors have gone on. */
  cameBack: [];

  // Account
  openAuthFlow: [];

  // Consultations
  showCallDocPopUp: [];
  consultationClosed: [consultationId?: number];

  // Chat and calls
  ChatClosed: [{ consultation_id: number | string }];
  QVChangeChatInputBox: [{ text: string; msgId?: string | number }];
  /** The doctor has it after all. */
  failedTextArrived: [text: string];
  showUploadAction: [from?: 'fromLabPopUp'];
  voipCallAccepted: [];
  /** Whatever else plays falls silent. */
  callSounds: [];

  // Subscriptions
  /** Money may be on its way that the member's record doesn't show yet. */
  paymentExpected: [];

  // Home
  updateHeaderMood: [moodObj: MoodEntry<Date>];

  // Content and search
  changeInterests: [chosen?: SubCategory[]];
  loadSearchHistory: [];

  // Community
  addItemListener: [{ item: CommunityPost }];
  /** What is new of a post. */
  updateItemListener: [{ item: Pick<CommunityPost, 'post_id'> & Partial<CommunityPost> }];
  deleteItemListener: [{ post_id: CommunityId }];

  // Health programmes
  /** Days are "YYYY-MM-DD". What was not chosen is missing. */
  onPeriodChange: [{ from?: string; to?: string; tag_id?: number; filtration: true }];

  // Store and delivery
  startCheckExportPDF: [];
};
