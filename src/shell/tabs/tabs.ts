/*
 * Defines the tabs of the two bars, tying each route name to a screen, an icon and a label.
 * mainTabs picks one of two fixed lists by text direction, while pregnancyTabs puts a chosen first
 * tab before four fixed ones. The order within a list carries meaning, because the bars place
 * their middle item by it.
 */
import type { TabRoute } from '#/core/navigation';
import type { LoadScreen } from '#/core/routes';
import type { TextKey } from '#/core/text/translate';
import { QVFlowOverview } from '#/home/QVFlowOverview';
import { later } from '#/shell/navigation/laterViews';
import type { IconName } from '#/ui/icons/registry';
import { EmptyView } from './EmptyView';

/**
 * The bars find an entry by its name, so a name may occur only once in a list. The label is a text
 * key, translated when the bar is drawn.
 */
export type Tab = {
  name: TabRoute | typeof CENTRE_BUTTON;
  screen: ReturnType<LoadScreen>;
  icon: IconName;
  /**
   * Without one, the pregnancy bar keeps the plain icon and changes only its tint.
   */
  selectedIcon?: IconName;
  label: TextKey;
  /** A guest who presses it signs in first, and the tab stays. */
  needsLogin?: true;
};

/** In place of a tab's screen, the bar has its round button here. */
export const CENTRE_BUTTON = 'button';

const mainHome: Tab = {
  name: 'QVCallDoctorTab',
  screen: QVFlowOverview,
  icon: 'ic_new_bottom_bar_home',
  label: 'tabBarHome',
};
/**
 * Holds the middle place in the row. The main bar draws a gap for this name and no tab item, so no
 * press on a tab leads to EmptyView.
 */
const centre: Tab = {
  name: CENTRE_BUTTON,
  screen: EmptyView,
  icon: 'ic_new_bottom_bar_phone',
  label: 'howToTalkToDoctor',
};
const mainMenu: Tab = {
  name: 'QVMenuTab',
  screen: later('QVProfileVC'),
  icon: 'ic_new_bottom_bar_side_menu',
  label: 'moreTab',
};

/**
 * Two tabs stand on each side of the centre. The round button is centred on the whole bar, so an
 * uneven list would move the gap away from under it.
 */
const arabicTabs: Tab[] = [
  mainHome,
  {
    name: 'QVContentTab',
    screen: later('QVContentHomeVC'),
    icon: 'ic_new_bottom_bar_pulse',
    label: 'medicalContentTab',
  },
  centre,
  {
    name: 'QVQuestionsTab',
    screen: later('QVLatestQuestions'),
    icon: 'ic_new_bottom_bar_qanda',
    label: 'questions_and_answers_tab',
  },
  mainMenu,
];

const englishTabs: Tab[] = [
  mainHome,
  {
    name: 'QVConsultationsTab',
    screen: later('QVConsultationInbox'),
    icon: 'ic_tab_bar_consultation',
    label: 'consultationsTab',
    needsLogin: true,
  },
  centre,
  {
    name: 'QVNotificationsTab',
    screen: later('QVNotificationCenter'),
    icon: 'ic_tab_bar_notification',
    label: 'notificationsTab',
    needsLogin: true,
  },
  mainMenu,
];

const pregnancyLife: Tab = {
  name: 'QVPregnancyLifeTab',
  screen: later('QVPregnancyDetails'),
  icon: 'ic_tabbar_icon_preg',
  label: 'pregnancyTabbarJurney',
};
/**
 * Keeps the name and screen of pregnancyLife, so both variants are the same route and differ only
 * in icon and label.
 */
const homeWithoutWeeks: Tab = { ...pregnancyLife, icon: 'ic_home', label: 'tabBarHome' };
const childPersona: Tab = {
  name: 'QVChildPersonaTab',
  screen: later('QVPregnancyPersona'),
  icon: 'ic_tabbar_icon_preg',
  label: 'profile_list_my_children',
};
/**
 * The doctor's tab is second here and becomes third once pregnancyTabs puts the first tab in
 * front, which is the position that the bar raises.
 */
const otherPregnancyTabs: Tab[] = [
  {
    name: 'QVPregnancyToolsTab',
    screen: later('QVPregnancyTools'),
    icon: 'ic_tabbar_icon_tools',
    label: 'pregnancyTabbarTools',
  },
  {
    name: 'QVCallDoctorTab',
    screen: QVFlowOverview,
    icon: 'ic_call_tabbar_reskin_new',
    selectedIcon: 'ic_call_tabbar_pregnancy_active',
    label: 'pregnancyCallDoctorNow',
  },
  {
    name: 'QVPregnancyPISTAB',
    screen: later('QVPregnancyPIS'),
    icon: 'ic_pis_community',
    label: 'community',
  },
  { name: 'QVMenuTab', screen: later('QVProfileVC'), icon: 'ic_more_tabbar_reskin', label: 'moreTab' },
];

export function mainTabs(rtl: boolean): Tab[] {
  return rtl ? arabicTabs : englishTabs;
}

/** Its first tab is the journey, or the child that the mother has chosen. */
export function pregnancyTabs(childChosen: boolean, tellsOfWeeks: boolean): Tab[] {
  // A chosen child wins whatever tellsOfWeeks says: (true, false) starts with childPersona,
  // (false, false) with homeWithoutWeeks.
  const life = tellsOfWeeks ? pregnancyLife : homeWithoutWeeks;
  return [childChosen ? childPersona : life, ...otherPregnancyTabs];
}
