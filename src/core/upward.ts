import type { PhrPerson } from './records/health';
import type { Member } from './records/member';
import type { OpenScreen } from './routes';

type ContentScreen = 'QVArticleDetailsVC' | 'QVNewQuestionDetails' | 'QVDaleelDetails';

export type DeepLink = {
  /** A screen, or what is done in place of opening one. */
  redirectAction: ContentScreen | 'QVWebView' | 'CONSULTATION' | 'askFreeQuestion' | 'NONE' | '';
  redirectParams?: { contentId?: string; contentType?: string; url?: string };
  extractLink?: string;
};

type Upward = {
  /** The member has just been read. `known` are the persons whom the app showed before. */
  followMember(member: Member, known?: PhrPerson[]): void;
  /** For a record that came in a link, also in the one that installed the app. */
  openLinkedRecord(record: Record<string, unknown>): void;
  exportContentDeepLinking(link: string, ownDomainOnly?: boolean): Promise<DeepLink | null>;
  handleDeepLinkingRedirect(
    link: DeepLink | null,
    navigate?: OpenScreen,
    openExternally?: boolean,
    isAwaited?: () => boolean,
  ): void;
  handleHashInfo(link: string, navigation: unknown, autoLogin?: boolean): void;
  handleOpenSubscription(isLoggedIn: boolean, url: string, done?: () => void): void;
  /** The service refuses this version of the app. */
  demandUpdate(link?: string): void;
};

/**
 * What the core needs of the folders above it. They fill it at start with `Object.assign(upward, {…})`;
 * until then every call is answered quietly.
 */
export const upward: Upward = {
  followMember() {},
  openLinkedRecord() {},
  exportContentDeepLinking: async () => null,
  handleDeepLinkingRedirect() {},
  handleHashInfo() {},
  handleOpenSubscription() {},
  demandUpdate() {},
};
