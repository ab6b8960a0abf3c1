import type { NavigationAction } from '@react-navigation/native';
import type { FreeRecord } from '#/core/records/values';
import type { Navigation } from '#/core/routes';

/** What a sign-in uses of the calling screen's navigation, or of the shared navigator. */
export type SignInNavigation = {
  navigate: Navigation['navigate'];
  getState(): { routes: readonly { name: string }[] };
  dispatch(action: NavigationAction): void;
};

export type SocialMethod = 'google' | 'facebook' | 'apple';
export type LoginMethod = 'mobile' | 'email' | SocialMethod | 'Magic Link';
type Credentials = { mobile: string; password: string } | { email: string; password: string };

/** What a screen hands to one attempt to sign in. */
export type LoginContext = {
  startLoading(): void;
  stopLoading(): void;
  navigation: SignInNavigation;
  /** Gets the text of a refusal. Without it the text goes to the alert. */
  errorCallback?(text: string): void;
  method: LoginMethod;
  /** For a sign-in by password. Without them a vendor's account signs in. */
  credentials?: Credentials;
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

/** What was sent to sign in. */
export type LoginPayload = { login_method?: string; email?: string } & FreeRecord;
