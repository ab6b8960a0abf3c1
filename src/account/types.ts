import type { NavigationAction } from '@react-navigation/native';
import type { Navigation } from '#/core/routes';
import type { TokenPair } from '#/core/session/tokens';
import type { Flag, FreeRecord } from '#/core/store/types';

/** What a sign-in uses of the calling screen's navigation, or of the shared navigator. */
export type SignInNavigation = {
  navigate: Navigation['navigate'];
  getState(): { routes: readonly { name: string }[] };
  dispatch(action: NavigationAction): void;
};

export type SocialMethod = 'google' | 'facebook' | 'apple';
export type LoginMethod = 'mobile' | 'email' | SocialMethod | 'Magic Link';
export type Credentials = { mobile: string; password: string } | { email: string; password: string };

/** What a screen hands to one attempt to sign in. */
export type LoginContext = {
  startLoading(): void;
  stopLoading(): void;
  navigation: SignInNavigation;
  /** Gets the text of a refusal. Without it the text goes to the alert. */
  errorCallback?(text: string): void;
  method: LoginMethod;
  /** For a sign-in by password. */
  credentials?: Credentials;
  isSocial?: boolean;
  /** The vendor's token. */
  accessToken?: string;
  /** The vendor's id of the user, with the names and the e-mail as the vendor gave them. */
  user_id?: string;
  firstName?: string;
  lastName?: string;
  email?: string;
  /** The magic link came from outside, so the user waits for no screen of the sign-in. */
  autoLoginRedirect?: boolean;
};

/** The user of a sign-in's answer. */
export type LoginUser = {
  id?: number | string;
  username?: string;
  date_of_birth?: string | null;
  gender?: string | null;
  phone?: { msisdn?: string | null } | string | null;
  phone_verified?: Flag;
  /** The member's own person in the health record. */
  phr_id?: number;
  jwt?: TokenPair;
};

/** What was sent to sign in. */
export type LoginPayload = { login_method?: string; email?: string } & FreeRecord;

/** The answer of a sign-in. The type 2 is a doctor's. */
export type LoginAnswer = { user?: LoginUser; member?: { type_id?: number } };
