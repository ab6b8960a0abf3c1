import type { Member } from '#/core/records/member';
import type { RouteParams, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { signInFirst } from '#/shell/links/signInFirst';
import { isValue, type NotificationPayload } from './notificationPayload';
import { openNamed } from './openNamed';

/** After a sign-in the member's own health record may come later than the member. */
const BETWEEN_CHECKS = 2000;
const MOST_CHECKS = 4;

const source = 'notification';

const recordEditor =
  (kind: RouteParams['QVPHRAddEdit'] & { api_key_v2: string }) =>
  ({ myPhr }: Member): TargetRoute => ({
    name: 'QVPHRAddEdit',
    params: { ...kind, phr: myPhr ?? {}, isMe: true },
  });

const shortcuts: Record<string, ((member: Member) => TargetRoute) | null> = {
  // The sign-in was all that was asked for.
  userLogin: null,
  userInterests: ({ userId }) => ({ name: 'QVMyInterest', params: { source, userId } }),
  addFamilyMember: () => ({ name: 'QVAddEditPHRPerson', params: { source } }),
  personalInfo: () => ({ name: 'QVPersonalInformation', params: { source } }),
  addDrug: recordEditor({
    key: 'drugs',
    api_key: 'DrugsCommerical',
    api_key2: 'drug',
    api_key_v2: 'phrDrugs',
    icon: 'ic_drugs',
  }),
  addChronicDisease: recordEditor({
    key: 'disease',
    api_key: 'diseases',
    api_key2: 'disease',
    api_key_v2: 'phrDiseases',
    icon: 'ic_disease',
  }),
  addDrugAlarm: (member) => drugAlarms(member, { api_key2: 'drug' }),
};

export const shortcutKinds = Object.keys(shortcuts);

/** Opens a screen of the member's own data. A guest signs in first. */
export function openMemberShortcut({ redirect_to: kind, skipTimeouts }: NotificationPayload): void {
  const member = currentMember();
  if (member) {
    openShortcut(kind, member);
    return;
  }
  signInFirst(() => afterLoginRedirect(kind, skipTimeouts ? 0 : BETWEEN_CHECKS));
}

export function openDrugReminder({ qvo_drug_reminder_id, notificationAction }: NotificationPayload): void {
  const member = currentMember();
  if (!member) return;
  const alarms = drugAlarms(member, {
    ...(isValue(qvo_drug_reminder_id) && { reminderId: qvo_drug_reminder_id }),
    ...(isValue(notificationAction) && { notificationAction: String(notificationAction) }),
  });
  openNamed(pregnancyValue('pregnancyTools', 'QVMenuTab'), alarms);
}

function drugAlarms({ myPhr }: Member, more: RouteParams['QVPhrDrugs']): TargetRoute {
  const phr = myPhr ?? {};
  return {
    name: 'QVPhrDrugs',
    params: { phr, phrId: phr.phr_id, api_key: 'DrugsCommerical', showSwap: isPregnancyApp(), ...more },
  };
}

function openShortcut(kind: string, member: Member): void {
  const target = shortcuts[kind]?.(member);
  const tab = kind === 'addDrugAlarm' ? pregnancyValue('pregnancyTools', 'QVMenuTab') : 'QVMenuTab';
  if (target) openNamed(tab, target);
}

function afterLoginRedirect(kind: string, wait: number, check = 1): void {
  setTimeout(() => {
    const member = currentMember();
    if (member?.myPhr) openShortcut(kind, member);
    else if (check < MOST_CHECKS) afterLoginRedirect(kind, BETWEEN_CHECKS, check + 1);
  }, wait);
}
