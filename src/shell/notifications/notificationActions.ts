import { openConsultation, voiceCalls } from '#/consultation/shared/running';
import { hasJustLeft } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import { openWebAddress } from '#/core/links/openWebAddress';
import { closeScreens, navigate, navigationReset, selectTab } from '#/core/navigation';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { updatePregnancyHomePage } from '#/core/store/actions';
import { within } from '#/core/utils/within';
import { isRTL } from '#/platform/language';
import { rateAction } from '#/settings/shared/rateAction';
import { handleOpenSubscription } from '#/shell/links/handleOpenSubscription';
import { askWithDoctor } from '#/shell/navigation/askWithDoctor';
import { isForeign } from '#/ui/html/webRules';
import type { NotificationPayload } from './notificationPayload';
import { openNamed } from './openNamed';

/** A slow line holds up nothing that the phone knows. */
const PATIENCE = 1500;

/** A call rings above whatever the user is doing, but another call. The screen of one that is over gives way. */
export function openCall(payload: NotificationPayload): void {
  if (voiceCalls.size > 0 || hasJustLeft(payload.consultationId)) return;
  closeScreens(({ name }) => name === 'QVVoIPPage');
  navigate('QVVoIPPage', { info: payload });
}

/** The doctor may be there already: nobody is led away from him, or asked about that. */
export async function openAppointment(): Promise<void> {
  await within(PATIENCE, look());
  const request = Constants.store?.getState().consultation;
  if (!request?.chat && !request?.voip) return askWithDoctor(() => selectTab('QVCallDoctorTab'));
  openConsultation(request);
}

export function openQuestions({ redirect_id }: NotificationPayload): void {
  const question = redirect_id ? { redirectId: redirect_id } : {};
  selectTab(pregnancyValue('QVCallDoctorTab', 'QVQuestionsTab'), { ...question, fromNotification: true });
  if (!redirect_id) navigate('QVAskFreeQuestion');
  // The English tabs have none for the questions.
  else if (!isRTL() && !isPregnancyApp()) navigate('QVLatestQuestions', question);
}

/** Opens the journey of a mother who may have been looking at a child's pages, which stand in the same tab. */
export function openPregnancy(): void {
  Constants.store?.dispatch(updatePregnancyHomePage({ payload: false }));
  // The tab exists again once the tabs have been drawn anew.
  setTimeout(() => selectTab('QVPregnancyLifeTab'));
}

/** Null unless the message names a page that may be opened in the app. */
export function webAddress({ redirect_id, web_view_url }: NotificationPayload): string | null {
  const address = String(redirect_id || web_view_url || '').trim();
  return /^https:\/\//i.test(address) ? address : null;
}

export async function openWebPage(payload: NotificationPayload): Promise<void> {
  const url = webAddress(payload);
  if (!url) return;
  if (/\/subscription|\/subscribe/.test(url)) handleOpenSubscription(Boolean(await getToken()), url);
  // Nothing that is open has to give way to it.
  else if (isForeign(url)) openWebAddress(url);
  else openNamed('QVMenuTab', { name: 'QVWebView', params: { url } });
}

export function openCommunity(): void {
  navigationReset('QVPregnancyPISTAB', { index: 1, routes: [{ name: 'QVPregnancyPIS' }] });
}

/** The community's home opens the post. */
export function openCommunityPost({ redirect_id }: NotificationPayload): void {
  Constants.redirect_post_id = redirect_id;
  openCommunity();
}

export function openRating(): void {
  openNamed('QVMenuTab', { name: 'QVProfileVC' });
  rateAction();
}
