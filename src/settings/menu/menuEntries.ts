import type { useUnreadCount } from '#/consultation/shared/useUnreadCount';
import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { openOwnRecord } from '#/phr/shared/openProfile';
import { isRTL } from '#/platform/language';
import type { Offers } from '#/settings/offers';
import { showRateApp } from '#/settings/shared/showRateApp';
import type { IconName } from '#/ui/icons/registry';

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
  counter?: number | null;
  /** What it leads to exists in English too. */
  showInEnglish?: true;
};

/** An entry that this edition or user lacks leaves its place empty, so the others keep their test ids. */
export type MenuList = (MenuEntry | false)[];

type Unread = ReturnType<typeof useUnreadCount>;

export function personalEntries(unread: Unread, { hasProgrammes, mayHaveOrders }: Offers): MenuList {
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
      onPress: ({ myPhr }) => navigate('QVConsultationInbox', { phr: myPhr, phrId: myPhr?.phr_id }),
      counter: unread.ofConsultations,
      checkBioAuth: true,
    },
    {
      icon: pregnancyValue('ic_report_new', 'ic_report'),
      lbl: t('Phr'),
      onPress: openOwnRecord,
      showInEnglish: true,
    },
    {
      icon: 'ic_new_family_member',
      lbl: t('consAddPhrSubtitle'),
      onPress: () => navigate('QVPHRFamilyList'),
      showInEnglish: true,
    },
    {
      icon: 'ic_appoitment',
      lbl: t('appintmentNewKey'),
      onPress: () => navigate('QVBookingList'),
      showInEnglish: true,
    },
    !isRTL() && {
      icon: 'ic_medical_file',
      lbl: t('profileViewMedicalFiles'),
      onPress: () => navigate('QVMedicalFilesVC'),
      showInEnglish: true,
    },
    {
      icon: 'ic_medical_recordCopy',
      lbl: t('myQuestionsNewKey'),
      onPress: () => navigate('QVQuestionsInbox', {}),
    },
    hasProgrammes && {
      icon: 'ic_heart_rate',
      lbl: t('healthPlanPrograms'),
      onPress: ({ myPhr }) => navigate('QVPrograms', { phr_id: myPhr?.phr_id, withFamily: true }),
      counter: unread.ofProgrammes,
      showInEnglish: true,
    },
    // The day of a laboratory's visit stands there.
    mayHaveOrders && {
      icon: 'ic_shopping_cart',
      lbl: t('myOrder'),
      onPress: () => navigate('QVMyOrder'),
      showInEnglish: true,
    },
  ];
}

export function aboutEntries(unseen: number | null, isMember: boolean, hasStore: boolean): MenuList {
  const isMain = !isPregnancyApp();
  return [
    isMain && {
      icon: 'ic_newBellPreg_new',
      lbl: t('notification'),
      onPress: () => navigate('QVNotificationCenter'),
      counter: unseen,
      showInEnglish: true,
    },
    {
      icon: 'ic_bellNew_reskin',
      lbl: t('drugReminderScreenTitle'),
      onPress: () => navigate('QVPhrDrugs'),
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

const openStore = () => navigate('QVECommerceHome');

export function askForRating(loggedUser: Member | null): void {
  showRateApp({ enforce: true, props: { loggedUser } });
}
