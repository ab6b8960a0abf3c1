/*
 * Takes a link from outside the app and opens the matching screen, call, record or sign-in. It
 * waits until the app can route, works out whether someone is signed in, resolves a short link,
 * and then lets the first fitting row of `linkRoutes` open it; a link that fits no row is treated
 * as a page of the web site. Screens that need a member go through `signInFirst` for guests.
 */
import { events } from '#/core/events';
import { hostOf, queryOf } from '#/core/links/addresses';
import { decodeHandOff } from '#/core/links/handOff';
import { selectTab } from '#/core/navigation';
import type { RouteName, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { isPregnancyApp } from '#/core/settings/edition';
import { readJson } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { askWithDoctor } from '#/shell/navigation/askWithDoctor';
import { untilRoutable } from '#/shell/navigation/canRoute';
import { openNamed } from '#/shell/notifications/openNamed';
import { openOver } from '#/ui/overlays/openOver';
import { exportContentDeepLinking, handleDeepLinkingRedirect, resolveShortLink } from './deepLinks';
import { screenNamed } from './directScreens';
import { handleHashInfo } from './handleHashInfo';
import { handleOpenSubscription } from './handleOpenSubscription';
import { openLinkedRecord } from './linkedRecord';
import { signInFirst } from './signInFirst';

type LinkRoute = {
  /** The link holds one of these texts. */
  marks: readonly string[];
  /**
   * Where this is false the row is passed over, and later rows may still fit.
   */
  when?: () => boolean;
  open: (url: string, isSignedIn: boolean) => unknown;
};

/** What a link opens: the first row that fits. */
const linkRoutes: readonly LinkRoute[] = [
  { marks: ['Noapp'], open: extractLinkFn },
  {
    marks: ['subscribe', 'subscription'],
    open: (url, isSignedIn) => handleOpenSubscription(isSignedIn, url),
  },
  { marks: ['voipAccept'], open: acceptCall },
  { marks: ['voipCall', 'alarmAction'], open: openRecord },
  { marks: ['consultation/ask-question'], open: () => askWithDoctor(() => selectTab('QVCallDoctorTab')) },
  { marks: ['redirectFromUserApp'], when: isPregnancyApp, open: openHandOff },
  { marks: ['medical-consultation'], open: openConsultation },
  { marks: ['/r/'], open: signInByLink },
  { marks: ['deepLinkTarget='], open: openNamedScreen },
];

/** Opens what a link names that opened the app or came while it ran. */
export async function handleOpenURL(event: { url?: string | null }): Promise<void> {
  if (!event.url) return;
  await untilRoutable();
  // A stored `memberMobile` counts as signed in even while no member is loaded.
  const isSignedIn = Boolean(currentMember() || (await keyValue.get('memberMobile')));
  try {
    // Must come before the search, as the marks stand in the address behind a short link. It
    // rejects when nobody answers, so it belongs inside the `try`.
    const url = await resolveShortLink(event.url);
    // Marks match anywhere, the query included, so order matters:
    // `/subscription?id=4&from=medical-consultation` must meet the subscription row first.
    const route = linkRoutes.find(
      ({ marks, when }) => marks.some((mark) => url.includes(mark)) && (!when || when()),
    );
    await openOver(() => (route ? route.open(url, isSignedIn) : extractLinkFn(url)));
  } catch {
    // A link that can't be read opens nothing.
  }
}

/** A page of the web site. Those of other sites open in the phone's browser. */
async function extractLinkFn(url: string): Promise<void> {
  const page = url.replace('/amp/', '/').replace(/qelvoraUser:\/\//i, '');
  handleDeepLinkingRedirect(await exportContentDeepLinking(page, true), openAboveMenu);
}

/** The user has answered a call on the phone's own call screen. */
async function acceptCall(url: string): Promise<void> {
  // The data is escaped base64 of UTF-8 JSON. `atob` gives one letter per byte, so text beyond
  // ASCII needs the decoder to become whole again.
  const bytes = Uint8Array.from(atob(decodeURIComponent(dataOf(url))), (letter) => letter.charCodeAt(0));
  const call = JSON.parse(new TextDecoder().decode(bytes));
  const accepted = { consultationId: call.consultationId, startTime: Date.now() };
  // Stored before the event goes out, so that a listener can already read it.
  await keyValue.set('voipCallAccepted', JSON.stringify(accepted));
  openLinkedRecord(call, 'callkit');
  events.emit('voipCallAccepted');
}

function openRecord(url: string): void {
  openLinkedRecord(recordOf(dataOf(url)), 'background');
}

function openHandOff(url: string): void {
  const text = dataOf(url);
  try {
    // One phone hands the text over as it was written, the other with its letters escaped.
    openLinkedRecord(decodeHandOff(decodeURI(text)));
  } catch {
    // Reached when unescaping or reading failed, for example on a bare percent sign, which
    // `decodeURI` rejects.
    openLinkedRecord(decodeHandOff(text));
  }
}

function openConsultation(url: string, isSignedIn: boolean): void {
  const query = queryOf(url);
  const consultationId = query.get('id');
  // Without an id there is no consultation to show, and a guest is not asked to sign in for
  // nothing.
  if (!consultationId) return;
  const params = { consultationId, redirect_to: query.get('redirect_to') };
  openOwnScreen({ name: 'QVConsultationDetails', params }, isSignedIn);
}

function signInByLink(url: string, isSignedIn: boolean): void {
  if (isSignedIn) return;
  // A short link that the resolver returned nothing for may still carry its target in `link`.
  const inner = hostOf(url) === deployment.shortLinkHost && queryOf(url).get('link');
  handleHashInfo(inner || url, Constants.navigator, true);
}

function openNamedScreen(url: string, isSignedIn: boolean): void {
  // Searches the shorter list meant for links, so a name outside it, such as `QVNewChat`, opens
  // nothing.
  const screen = screenNamed(queryOf(url).get('deepLinkTarget'));
  if (screen) openOwnScreen(screen, isSignedIn);
}

function openOwnScreen(screen: TargetRoute, isSignedIn: boolean): void {
  const open = () => openNamed('QVMenuTab', screen);
  if (isSignedIn) open();
  else signInFirst(open);
}

function openAboveMenu(name: RouteName, params?: object): void {
  openNamed('QVMenuTab', { name, params } as TargetRoute);
}

/**
 * Gives an empty text without `data=`, and stops at a second one.
 */
function dataOf(url: string): string {
  return url.split('data=')[1] ?? '';
}

/**
 * Tries the text as it came, then unescaped. Throws if neither is JSON.
 */
const recordOf = (text: string): Record<string, unknown> =>
  readJson(text) ?? JSON.parse(decodeURIComponent(text));
