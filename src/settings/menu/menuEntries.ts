/*
 * Describes the rows of the menu as data: two builders return lists of entries, each with its
 * looks, its action and the flags that listItemOnPress reads to decide how the action runs.
 * Labels, icons and conditions are worked out at each call, so a change of language, edition or
 * offers shows once the builders are called again. Order matters, because an entry's index becomes
 * its test id; a new entry in the middle would shift those after it. The actions that do more than
 * navigate stand at the end.
 */
import { getNotification } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { updateNotificationCenterCount } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import { showRateApp } from '#/settings/shared/showRateApp';
import type { IconName } from '#/ui/icons/registry';

/**
 * Needs no row of its own: the crown on the profile card runs such an action too. For a guest
 * onGuestPress comes before everything else, and ignoreFlow matters only when a sign-in is
 * started. checkBioAuth counts for a press made while signed in.
 */
export type MenuAction = {
  /** Gets whoever is signed in when it runs, since a guest's press waits for the sign-in. */
  onPress: (member: Member) => void;
  /** Passes the biometric lock first, when that is on. */
  checkBioAuth?: true;
  /** A guest who signs in from it lands on the menu. */
  ignoreFlow?: true;
  /** What a guest's press does in place of the sign-in. */
  onGuestPress?: () => void;
};

type MenuEntry = MenuAction & {
  icon: IconName;
  lbl: string;
  /**
   * Shown as the row's badge; null where there is no member to count for.
   */
  counter?: number | null;
  /** What it leads to exists in English too. */
  showInEnglish?: true;
};

/** An entry that this edition or user lacks leaves its place empty, so the others keep their test ids. */
export type MenuList = (MenuEntry | false)[];

/**
 * Parameters shared by the screens that open on the member's own record. A record with phr_id 31
 * gives phrId 31, and a member without one gives undefined for both.
 */
const ownRecord = ({ myPhr }: Member) => ({ phr: myPhr, phrId: myPhr?.phr_id });

/**
 * The medical files need both conditions: !isRTL() puts them on the list, and without
 * showInEnglish the screen would drop them again in just those languages.
 */
export function personalEntries(unread: number | null, hasProgrammes: boolean): MenuList {
  return [
    {
      icon: 'ic_user_new',
      lbl: t('my_profile_navi_title'),
      onPress: () => navigate('QVEditProfileVC'),
      checkBioAuth: true,
    },
    {
      icon: 'ic_heartbeat',
      lbl: t('consultationsNewKey'),
      onPress: (member) => navigate('QVConsultationInbox', ownRecord(member)),
      counter: unread,
      checkBioAuth: true,
    },
    {
      icon: pregnancyValue('ic_report_new', 'ic_report'),
      lbl: t('Phr'),
      onPress: (member) => navigate('QVPHRHome', ownRecord(member)),
      showInEnglish: true,
    },
    {
      icon: 'ic_new_family_member',
      lbl: t('consAddPhrSubtitle'),
      onPress: () => navigate('QVPHRFamilyList'),
      showInEnglish: true,
    },
    { icon: 'ic_appoitment', lbl: t('appintmentNewKey'), onPress: () => navigate('QVBookingList') },
    !isRTL() && {
      icon: 'ic_medical_file',
      lbl: t('profileViewMedicalFiles'),
      onPress: () => navigate('QVMedicalFilesVC'),
      showInEnglish: true,
    },
    {
      icon: 'ic_medical_recordCopy',
      lbl: t('myQuestionsNewKey'),
      onPress: (member) => navigate('QVQuestionsInbox', ownRecord(member)),
    },
    hasProgrammes && {
      icon: 'ic_heart_rate',
      lbl: t('healthPlanPrograms'),
      // This screen takes the id as phr_id and not as phrId, so ownRecord doesn't fit here.
      onPress: ({ myPhr }) => navigate('QVPrograms', { phr_id: myPhr?.phr_id, withFamily: true }),
      showInEnglish: true,
    },
  ];
}

export function aboutEntries(unseen: number | null, isMember: boolean, hasStore: boolean): MenuList {
  // Entries of the two editions exclude each other: the main one fills places 0 and 4 and leaves 2
  // and 3 empty, the pregnancy edition the reverse. Those at 2, 3 and 4 lack showInEnglish and so
  // appear in right-to-left languages only.
  const isMain = !isPregnancyApp();
  return [
    isMain && {
      icon: 'ic_newBellPreg_new',
      lbl: t('notification'),
      onPress: openNotifications,
      counter: unseen,
      showInEnglish: true,
    },
    {
      icon: 'ic_bellNew_reskin',
      lbl: t('drugReminderScreenTitle'),
      // Because of ignoreFlow this runs only for a press made while signed in. A guest's press
      // ends on the menu after the sign-in.
      onPress: (member) =>
        navigate('QVPhrDrugs', {
          ...ownRecord(member),
          ...{ api_key: 'DrugsCommerical', api_key2: 'drug', showSwap: isPregnancyApp() },
        }),
      showInEnglish: true,
      ignoreFlow: true,
    },
    !isMain && {
      icon: 'ic_two_people',
      lbl: t('questions_and_answers_tab'),
      onPress: () => navigate('QVLatestQuestions'),
    },
    !isMain && {
      icon: 'ic_content_tabbar_reskin_new_one',
      lbl: t('medicalContentTabV'),
      onPress: () => navigate('QVContentHomeVC'),
    },
    isMain && {
      icon: 'ic_intrestReskin',
      lbl: t('interests'),
      onPress: ({ userId }) => navigate('QVMyInterest', { userId, source: 'more menu' }),
    },
    isMember && {
      icon: pregnancyValue('ic_rate_pregNew', 'ic_star_menu'),
      lbl: t('rateApp'),
      onPress: askForRating,
      showInEnglish: true,
    },
    {
      icon: pregnancyValue('ic_setting_new_one', 'ic_setting_new'),
      lbl: t('OpenSettings'),
      onPress: () => navigate('QVSettingVC'),
      showInEnglish: true,
      checkBioAuth: true,
    },
    // Members find the store in the settings, which a guest can't open.
    hasStore &&
      !isMember && {
        icon: 'ic_shopping_cart',
        lbl: t('shop_tab_label'),
        onPress: openStore,
        onGuestPress: openStore,
        showInEnglish: true,
      },
  ];
}

/**
 * Serves as both onPress and onGuestPress, so a guest gets to the store without signing in. It may
 * stand below aboutEntries because it is read only when that function is called, after the module
 * has loaded.
 */
const openStore = () => navigate('QVECommerceHome');

/**
 * Takes null as well, since the screen can call it on arrival with nobody signed in. As a menu
 * entry it gets the current member.
 */
export function askForRating(loggedUser: Member | null): void {
  showRateApp({ enforce: true, props: { loggedUser } });
}

/**
 * Navigates first, so the screen doesn't wait for the request. The badge is cleared only after the
 * request has gone through; if that throws, the count stays as it was.
 */
async function openNotifications(): Promise<void> {
  navigate('QVNotificationCenter');
  await getNotification(null, 'seen', 'POST');
  Constants.store?.dispatch(updateNotificationCenterCount(0));
}
