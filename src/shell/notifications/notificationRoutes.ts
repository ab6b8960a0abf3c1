import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { askMentalHealthDoctor } from '#/core/links/contact';
import { navigationReset, type TabName } from '#/core/navigation';
import type { PlainRouteName, RouteName, RouteParams, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { isPregnancyApp } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { isPregnant } from '#/pregnancy/shared/isPregnant';
import { directScreens, openDirectScreen } from '#/shell/links/directScreens';
import { RedirectToStore } from '#/shell/links/editionHandOff';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { openDrugReminder, openMemberShortcut, shortcutKinds } from './memberShortcuts';
import {
  openAppointment,
  openCall,
  openCommunity,
  openCommunityPost,
  openPregnancy,
  openQuestions,
  openRating,
  openWebPage,
  webAddress,
} from './notificationActions';
import type { NotificationPayload as Payload } from './notificationPayload';

type Screen<Name extends RouteName = RouteName> = Name extends PlainRouteName
  ? { screen: Name; params?: (payload: Payload) => RouteParams[Name] }
  : { screen: Name; params: (payload: Payload) => RouteParams[Name] };

type NotificationRoute = {
  /** The kinds of message that it is for. */
  kinds?: readonly string[];
  /** The content type may name the kind, too. */
  orContentType?: true;
  /** What must hold besides. */
  when?: (payload: Payload) => boolean;
  /** It shows what is the member's own, so a guest signs in first. */
  needsLogin?: true;
  /** It shows a tab, and closes the screens above it. */
  leavesScreens?: true;
} & (({ tab: TabName } & Screen) | { run: (payload: Payload) => unknown });

const isMainApp = () => !isPregnancyApp();
const isMember = () => currentMember() !== null;
const isPregnancyMember = () => isPregnancyApp() && isMember();
const ownPerson = () => currentMember()?.myPhr;
const hasId = ({ redirect_id }: Payload) => Boolean(redirect_id);
const isPost = ({ type, contentType, redirect_to }: Payload) =>
  [type, contentType, redirect_to].includes('pis_new_post') ||
  (redirect_to === 'PregnancyPISTAB' && isPregnancyApp());
const isOfPost = (payload: Payload) => /pis/i.test(payload.redirect_to) && hasId(payload);

const termLists: Record<string, { termTypeId: string; title: TextKey }> = {
  drugsList: { termTypeId: '10', title: 'drugs_section' },
  diseasesList: { termTypeId: '1', title: 'diseases' },
  symptomsList: { termTypeId: '11', title: 'diagnosis_section' },
};

/**
 * What a message opens: the first row that fits. The order counts, since some messages fit several rows. The old
 * tab names "pregnancyTools" and "pregnancyLife" select no tab: the screen opens above the one that shows.
 */
export const notificationRoutes: readonly NotificationRoute[] = [
  { kinds: ['PregnancyNotification'], when: isMainApp, run: RedirectToStore },
  { when: ({ appRedirect }) => appRedirect === 'pemoland' && isMainApp(), run: RedirectToStore },
  {
    kinds: ['rocket_chat_msg'],
    needsLogin: true,
    tab: 'QVMenuTab',
    screen: 'QVNewChat',
    params: ({ consultation_id }) => ({ id: String(consultation_id ?? ''), notification: true }),
  },
  { kinds: ['voipCall'], run: openCall },
  { kinds: ['questionsList', 'askFreeQuestion'], leavesScreens: true, run: openQuestions },

  // Medical content
  {
    kinds: ['articlesList', 'newsList', 'videosList'],
    orContentType: true,
    tab: 'QVContentTab',
    screen: 'QVContentArticleVideo',
    params: ({ redirect_to, contentType }) => {
      const names = [redirect_to, contentType];
      const tabIndex = names.includes('videosList') ? 2 : names.includes('newsList') ? 1 : 0;
      return { tabIndex, fromNotification: true };
    },
  },
  {
    kinds: Object.keys(termLists),
    orContentType: true,
    tab: 'QVContentTab',
    screen: 'QVTermsList',
    params: ({ redirect_to, contentType }) => {
      const list = termLists[redirect_to || contentType];
      return { termTypeId: list?.termTypeId ?? '', title: list ? t(list.title) : '' };
    },
  },
  {
    kinds: ['video', 'article', 'news'],
    orContentType: true,
    tab: 'QVContentTab',
    screen: 'QVArticleDetailsVC',
    params: ({ redirect_id, redirect_to, contentType }) => ({
      contentId: redirect_id,
      contentType: contentType || redirect_to,
    }),
  },
  {
    kinds: ['term'],
    orContentType: true,
    tab: 'QVContentTab',
    screen: 'QVTermDetailsVC',
    params: ({ redirect_id }) => ({ termId: redirect_id }),
  },
  {
    kinds: ['drug', 'drugCommercial'],
    orContentType: true,
    tab: 'QVContentTab',
    screen: 'QVDrugDetailsVC',
    params: ({ redirect_id, redirect_to, contentType }) => ({
      drugId: redirect_id,
      drugType: (contentType || redirect_to) === 'drugCommercial' ? 'commercial' : 'drug',
    }),
  },

  // Consultations and questions
  {
    kinds: ['userPostCallNotification'],
    needsLogin: true,
    tab: 'QVMenuTab',
    screen: 'QVConsultationDetails',
    params: (payload) => ({
      consultationId: String(payload.redirect_id || payload['consultation.consultationId'] || ''),
    }),
  },
  {
    kinds: ['answer', 'question'],
    tab: 'QVMenuTab',
    screen: 'QVNewQuestionDetails',
    params: ({ redirect_id }) => ({ questionId: redirect_id }),
  },
  {
    kinds: ['category'],
    tab: 'QVMenuTab',
    screen: 'QVContentArticleVideo',
    params: ({ sub_category_id }) => ({ subCategoryId: sub_category_id ? [String(sub_category_id)] : [] }),
  },
  { kinds: ['consultation_reminder'], run: openAppointment },
  {
    kinds: ['scheduled_consultation', 'reject_scheduled_consultation'],
    run: ({ title, body }) => QVAlert.show({ title: String(title ?? ''), body: String(body ?? '') }),
  },

  {
    kinds: ['baby_size', 'week_advice'],
    when: () => isPregnancyMember() && isPregnant(ownPerson()) === true,
    leavesScreens: true,
    run: openPregnancy,
  },
  {
    kinds: ['baby_size', 'week_advice'],
    when: isPregnancyMember,
    tab: 'QVMenuTab',
    screen: 'QVPregnancyCalculator',
  },
  { kinds: ['web_view'], when: (payload) => webAddress(payload) !== null, run: openWebPage },
  { kinds: ['openSubscribe', 'deepLinkTarget', ...directScreens], run: openDirectScreen },

  // The health record
  {
    kinds: ['clinicPatientNotification'],
    when: isMember,
    tab: 'QVMenuTab',
    screen: 'QVClinicVisits',
    params: ({ phr_id }) => ({ phrId: Number(phr_id) || undefined }),
  },
  {
    kinds: ['vaccine_notification'],
    when: isMember,
    tab: 'pregnancyTools',
    screen: 'QVVaccinationBook',
    params: ({ phr_id }) => ({ notificationPhrID: String(phr_id ?? ''), scrollTo: true }),
  },
  {
    kinds: ['phrAgeChangeNotification'],
    when: isPregnancyMember,
    tab: 'pregnancyLife',
    screen: 'QVDevelopmentalMilestones',
    params: ({ phr_id, no_of_days }) => ({
      notificationPhrID: String(phr_id ?? ''),
      no_of_days: String(no_of_days ?? ''),
    }),
  },
  {
    kinds: ['bookingList'],
    tab: 'QVContentTab',
    screen: 'QVDaleelSearchNew',
    params: ({ specialty_id, specialty_name }) => ({
      specialtyId: String(specialty_id ?? ''),
      specialtyName: String(specialty_name ?? ''),
    }),
  },
  {
    kinds: ['lactationReminder'],
    needsLogin: true,
    tab: 'QVPregnancyLifeTab',
    screen: 'QVLactationAlarms',
    params: ({ phr_id }) => ({ phr_id: String(phr_id ?? '') }),
  },
  { kinds: ['initiateConsultation'], run: () => showConsultationMediums() },
  { kinds: ['drugReminder'], when: () => Boolean(ownPerson()), run: openDrugReminder },
  {
    kinds: ['pregnancyCalculator'],
    when: isPregnancyApp,
    tab: 'pregnancyTools',
    screen: 'QVPregnancyCalculator',
  },
  { kinds: ['addNewChild'], when: isMember, tab: 'QVMenuTab', screen: 'QVAddEditPHRPerson' },
  { kinds: ['addNewChild'], tab: 'QVMenuTab', screen: 'QVAuthLandingPage' },
  { kinds: ['appRate'], run: openRating },
  {
    kinds: ['offlineChatRedirect', 'labRequestInChat'],
    needsLogin: true,
    tab: 'QVMenuTab',
    screen: 'QVNewChat',
    params: ({ redirect_id, consultationId }) => ({
      offlineChat: { consultation_id: String(redirect_id || consultationId || '') },
    }),
  },
  {
    kinds: ['AllergyNotification'],
    tab: 'QVContentTab',
    screen: 'QVTermDetailsVC',
    params: ({ redirect_id }) => ({ termId: redirect_id }),
  },
  { kinds: shortcutKinds, run: openMemberShortcut },
  {
    kinds: ['drugDeliveryOrderNotification'],
    needsLogin: true,
    tab: 'QVMenuTab',
    screen: 'QVConsultationDetails',
    params: ({ redirect_id, consultationId }) => ({
      consultationId: String(redirect_id || consultationId || ''),
    }),
  },

  // Tools
  { kinds: ['calculatorList'], tab: 'QVContentTab', screen: 'QVCalculatorsList' },
  {
    kinds: ['DietPlanView'],
    when: (payload) => hasId(payload) && isPregnancyApp(),
    leavesScreens: true,
    run: ({ redirect_id }) =>
      openMenu(undefined, { name: 'QVDietDetails', params: { qvo_diet_plan_id: redirect_id } }),
  },
  {
    kinds: ['DietPlanView'],
    when: hasId,
    tab: 'QVContentTab',
    screen: 'QVDietDetails',
    params: ({ redirect_id }) => ({ qvo_diet_plan_id: redirect_id }),
  },
  {
    kinds: ['calculatorView'],
    when: hasId,
    tab: 'QVContentTab',
    screen: 'QVCalculatorsList',
    params: ({ redirect_id }) => ({ redirect_id }),
  },

  // The community, which the pregnancy edition has. Its store page closes no screen.
  { when: (payload) => isPost(payload) && isPregnancyApp(), leavesScreens: true, run: openCommunity },
  { when: (payload) => isOfPost(payload) && isPregnancyApp(), leavesScreens: true, run: openCommunityPost },
  { when: (payload) => isPost(payload) || isOfPost(payload), run: RedirectToStore },
  { kinds: ['baby_size'], when: isMainApp, run: RedirectToStore },

  // The menu and what stands above it
  { kinds: ['appRating'], leavesScreens: true, run: () => openMenu({ isRatingApp: true }) },
  { kinds: ['moreTab'], leavesScreens: true, run: () => openMenu() },
  {
    kinds: ['referToFriend'],
    leavesScreens: true,
    run: () => openMenu(undefined, { name: 'QVSettingVC', params: { showReferTo: true } }),
  },
  {
    kinds: ['cdm_content'],
    needsLogin: true,
    when: hasId,
    tab: 'QVMenuTab',
    screen: 'QVOfflineChatList',
    params: ({ redirect_id }) => ({ selectedTab: 1, chat_service_id: redirect_id }),
  },
  {
    kinds: ['plan'],
    needsLogin: true,
    when: hasId,
    tab: 'QVMenuTab',
    screen: 'QVSubscriptionInfoVC',
    params: ({ redirect_id }) => ({ autoOpenSubscribe: true, redirectPlanID: redirect_id }),
  },
  { kinds: ['mental_health_test'], run: askMentalHealthDoctor },
];

function openMenu(params?: RouteParams['QVProfileVC'], ...screens: TargetRoute[]): void {
  navigationReset('moreTab', { index: 1, routes: [{ name: 'QVProfileVC', params }, ...screens] });
}
