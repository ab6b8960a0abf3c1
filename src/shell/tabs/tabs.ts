import { QVConsultationInbox } from '#/consultation/records/inbox/QVConsultationInbox';
import { QVContentHomeVC } from '#/content/tab/QVContentHomeVC';
import type { TabRoute } from '#/core/navigation';
import type { LoadScreen } from '#/core/routes';
import type { TextKey } from '#/core/text/translate';
import { QVFlowOverview } from '#/home/QVFlowOverview';
import { QVNotificationCenter } from '#/shell/notifications/QVNotificationCenter';
import type { IconName } from '#/ui/icons/registry';
import { EmptyView } from './EmptyView';
import { ChildTab, CommunityTab, MenuTab, PregnancyTab, QuestionsTab, ToolsTab } from './laterTabs';

export type Tab = {
  name: TabRoute | typeof CENTRE_BUTTON;
  screen: LoadScreen;
  icon: IconName;
  selectedIcon?: IconName;
  label: TextKey;
  /** A guest who presses it signs in first, and the tab stays. */
  needsLogin?: true;
};

const home = () => QVFlowOverview;
const content = () => QVContentHomeVC;
const menu = () => MenuTab;
const notificationCenter = () => QVNotificationCenter;
const inbox = () => QVConsultationInbox;
const empty = () => EmptyView;

/** In place of a tab's screen, the bar has its round button here. */
export const CENTRE_BUTTON = 'button';

const mainHome: Tab = {
  name: 'QVCallDoctorTab',
  screen: home,
  icon: 'ic_new_bottom_bar_home',
  label: 'tabBarHome',
};
const centre: Tab = {
  name: CENTRE_BUTTON,
  screen: empty,
  icon: 'ic_new_bottom_bar_phone',
  label: 'howToTalkToDoctor',
};
const mainMenu: Tab = {
  name: 'QVMenuTab',
  screen: menu,
  icon: 'ic_new_bottom_bar_side_menu',
  label: 'moreTab',
};

const arabicTabs: Tab[] = [
  mainHome,
  { name: 'QVContentTab', screen: content, icon: 'ic_new_bottom_bar_pulse', label: 'medicalContentTab' },
  centre,
  {
    name: 'QVQuestionsTab',
    screen: () => QuestionsTab,
    icon: 'ic_new_bottom_bar_qanda',
    label: 'questions_and_answers_tab',
  },
  mainMenu,
];

const englishTabs: Tab[] = [
  mainHome,
  {
    name: 'QVConsultationsTab',
    screen: inbox,
    icon: 'ic_tab_bar_consultation',
    label: 'consultationsTab',
    needsLogin: true,
  },
  centre,
  {
    name: 'QVNotificationsTab',
    screen: notificationCenter,
    icon: 'ic_tab_bar_notification',
    label: 'notificationsTab',
    needsLogin: true,
  },
  mainMenu,
];

const pregnancyLife: Tab = {
  name: 'QVPregnancyLifeTab',
  screen: () => PregnancyTab,
  icon: 'ic_tabbar_icon_preg',
  label: 'pregnancyTabbarJurney',
};
const childPersona: Tab = {
  name: 'QVChildPersonaTab',
  screen: () => ChildTab,
  icon: 'ic_tabbar_icon_preg',
  label: 'profile_list_my_children',
};
const otherPregnancyTabs: Tab[] = [
  {
    name: 'QVPregnancyToolsTab',
    screen: () => ToolsTab,
    icon: 'ic_tabbar_icon_tools',
    label: 'pregnancyTabbarTools',
  },
  {
    name: 'QVCallDoctorTab',
    screen: home,
    icon: 'ic_call_tabbar_reskin_new',
    selectedIcon: 'ic_call_tabbar_pregnancy_active',
    label: 'pregnancyCallDoctorNow',
  },
  { name: 'QVPregnancyPISTAB', screen: () => CommunityTab, icon: 'ic_pis_community', label: 'community' },
  { name: 'QVMenuTab', screen: menu, icon: 'ic_more_tabbar_reskin', label: 'moreTab' },
];

export function mainTabs(rtl: boolean): Tab[] {
  return rtl ? arabicTabs : englishTabs;
}

/** Its first tab is the journey, or the child that the mother has chosen. */
export function pregnancyTabs(childChosen: boolean): Tab[] {
  return [childChosen ? childPersona : pregnancyLife, ...otherPregnancyTabs];
}
