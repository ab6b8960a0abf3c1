import { isPregnancyApp } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';
import type { IconName } from '#/ui/icons/registry';

export type ProfileShortcut = {
  icon: IconName;
  label: string;
  view: 'QVPHRHome' | 'QVConsultationInbox' | 'QVQuestionsInbox' | 'QVClinicVisits' | 'QVPhrDrugs';
  /** Beside the person. */
  params?: object;
};

/**
 * What a person's profile leads to, in the order in which it is listed. `unseenCount` says how many of the doctors'
 * recommendations are new.
 */
export function profileShortcuts(name = '', unseenCount = 0): ProfileShortcut[] {
  const isPregnancy = isPregnancyApp();
  /** Arabic says whose they are in the middle of the phrase. */
  const label = (before: TextKey, after: TextKey, english: TextKey) => {
    if (isRTL()) return [t(before), name, t(after)].join(' ');
    return isPregnancy ? `${name} ${t(english)}` : t(english);
  };

  const record = isRTL() || isPregnancy ? [t('Record'), name, t('qelvoraTxt')].join(' ') : t('phr');
  const consultations = label('waitingRoomTitle2New_sing', 'medical', 'phr_inboxDoctorRecommendation');
  const questions: ProfileShortcut = {
    icon: 'ic_medical_recordCopy',
    label: label('questionT', 'TheFREE', 'freeQuestions'),
    view: 'QVQuestionsInbox',
    params: { filterPhr: true },
  };
  const reminders: ProfileShortcut = {
    icon: 'ic_bellNew_reskin',
    label: t('drugReminderScreenTitle'),
    view: 'QVPhrDrugs',
    params: { api_key: 'DrugsCommerical', api_key2: 'drug' },
  };
  return [
    { icon: 'ic_report', label: record, view: 'QVPHRHome' },
    {
      icon: 'ic_heartbeat',
      label: `${consultations}${unseenCount > 0 ? ` (${unseenCount})` : ''}`,
      view: 'QVConsultationInbox',
      params: { filtered: true },
    },
    ...(isRTL() || isPregnancy ? [questions] : []),
    {
      icon: 'ic_appoitment',
      label: label('VisitsClinicT', 'medical', 'medicalVisits'),
      view: 'QVClinicVisits',
    },
    ...(isPregnancy ? [] : [reminders]),
  ];
}
