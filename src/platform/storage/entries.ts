// What the app keeps in the phone's stores, by name. A new entry is declared here, or it does not compile.

/**
 * The phone's own entries of the general store. They outlast every logout: so nothing that tells of a person, unless
 * its reason stands beside it. All others go, those of earlier versions too.
 */
const PHONE_ENTRIES = [
  // The installation, and what its first start has shown and asked
  '@firstOpen',
  '@ShowRegistrationOnOpen',
  'permissionAsked',
  'buildNumber',
  'initialLink',
  'ADJUST_VALUES',
  'pregnancy_Instal_Redirect_Campaign',
  'autoLoginFromRedirect',
  'redirectedAfterAutoLogin',
  // A logout without a connection leaves it for the next time that a token is asked for.
  'pushTokenToDelete',
  // It came with the installation, and waits for the next sign-in.
  'referral_code',

  // What the servers say of the app, and where the phone is
  'experimentData',
  'ApplastCheckedLanguages',
  'CHECKOUT_SDK_KEYS',
  'contactNumber',
  'supportedCountryCodes',
  'userCountryCode',
  'lastCurrencyCheck',
  'daleelCountry',

  // Only the logout that a member asks for lifts the lock.
  'bioAuthSettings',

  // How often the phone was asked to rate the app, and the cards that it shows no more
  'rateShow',
  'newRateAppState',
  'newRateAppTriggerTime',
  'RateAppO',
  '@showAppRatingView',
  'isPhrBannerHidden',
  'isInterestsBannerHidden',
  'addEmail',

  // Lists that whoever holds the phone shares. No server has them, so a logout would lose them for good.
  'LikedNamesList',
  'addedItems',
] as const;

/** A person's entries of the general store. */
type PersonalEntry =
  // Who is signed in, and what a sign-in by a link leaves to be opened
  | 'memberMobile'
  | 'deviceToken'
  | 'registeredToken'
  | 'jwtData'
  | 'appleLogin'
  | 'pin_code_request'
  | 'handOffAfterAutoLogin'
  | '@consultationRedirect'
  | 'FollowUpAutoLogin'
  | 'subscriptionRedirect'
  // What they feel, read and look for
  | 'currentMoodItem'
  | 'SearchHistory'
  | 'usefulContent'
  | 'MemberInterests'
  // Their family's health
  | 'mainPhrId'
  | 'childSelected'
  | 'childSelectedIndex'
  | 'pregnancyInfo'
  | 'timeOfPregnancyGender'
  | `${'term' | 'drug'}_${'related_array' | 'time_related_array' | 'week_key'}_${boolean}`
  | 'currentPatientCategory'
  | 'skipVideo'
  // Their consultations
  | 'voipCallAccepted'
  | `waitingRoomTimeStamp_${string}`
  | `consultationStoredBanners_${string}`
  | `consultation_useful_score_${string}`
  | `ConfirmChatInfoPopUp${string}`
  | `${CardEntry}${string}`
  | `${FollowUpEntry}${string}`
  // Their cart
  | 'magentoGuestCart'
  | 'cartData';

/** Followed by an id, as the ones below. */
export type CardEntry =
  `${'Gender' | 'Tag' | 'Interest' | 'Insurance' | 'Advice'}_Question_` | 'Video_Question_B_';

export type FollowUpEntry =
  | 'firstLabPopUp_'
  | 'doctorsInstructionsPopUp_'
  | 'firstNoLabNoDrug'
  | 'healthImproved_'
  | `genericPopUp${1 | 2}_`
  | 'medicationPopUp_';

/** An entry of the general store. */
export type Entry = (typeof PHONE_ENTRIES)[number] | PersonalEntry;

/** The same for the fast store. */
const FAST_PHONE_ENTRIES = [
  'engagementLeft',
  'clockBehind',
  // Ids alone. Whoever has skipped a question is not asked again after somebody else has used the phone.
  'consultationsAsked',
  // Ids too: who signs in again is still the one who has begun them here.
  'consultationsBegun',
  // An id: the phone may tell of the tap again, also once somebody has left.
  'messageOpened',
  // A time, and a mark that a member's own account recognises: they may have paid, and signed out and in again.
  'heldPayment',
  // Ids and times again: a dose that was taken is not asked about after the next sign-in.
  'drugReminders',
  'lactationReminder',
] as const;

export type FastEntry =
  | (typeof FAST_PHONE_ENTRIES)[number]
  // The saved state: it goes at once, so that the next start finds nobody, however soon the app is closed.
  | 'root'
  | 'consultationPopUp'
  | 'expectedPayment'
  | 'photoFor'
  | `givenUp_${string}`
  | `homeFollowUpHeight_${string}`;

const phones = new Set<string>([...PHONE_ENTRIES, ...FAST_PHONE_ENTRIES]);

export const isPersonal = (entry: string): boolean => !phones.has(entry);

/** A person's secrets. They are removed by name: an iPhone doesn't list them, and keeps them when the app is deleted. */
export const PERSONAL_SECRETS = [
  'credentials',
  'refresh_credentials',
  'magentoCustomerToken',
  'sendBirdFCM',
] as const;

/** The phone's own are the keys to the saved state, and what it takes to tell the servers that somebody has left. */
export type Secret =
  (typeof PERSONAL_SECRETS)[number] | 'farewells' | `${string}.${'stateKey' | 'encryptKey'}`;
