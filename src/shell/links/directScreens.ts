import type { PlainRouteName, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import type { NotificationPayload } from '#/shell/notifications/notificationPayload';
import { openNamed } from '#/shell/notifications/openNamed';
import { signInFirst } from './signInFirst';

/** The offer to subscribe opens a sheet of its own, which needs a settled screen. */
const BEFORE_OFFER = 1000;

/** Screens that links and messages open by their own name. */
const linkedScreens: PlainRouteName[] = [
  'QVConsultationInbox',
  'QVPHRFamilyList',
  'QVQuestionsInbox',
  'QVBookingList',
  'QVMedicalFilesVC',
  'QVSubscriptionInfoVC',
];

/** Messages open more screens than links do. */
export const directScreens: PlainRouteName[] = [
  ...linkedScreens,
  'QVProfileVC',
  'QVBmiCalculator',
  'QVCalorieIntake',
  'QVPregnancyDueDateTool',
  'QVDiet',
  'QVOvulationCalculator',
  'QVWaterCalculator',
];

/** What a link or a message means by a name. */
export function screenNamed(target: unknown, screens = linkedScreens): TargetRoute | undefined {
  if (target === 'openSubscribe' || target === 'AddCoupon')
    return { name: 'QVSubscriptionInfoVC', params: { autoOpenSubscribe: true } };
  const name = screens.find((screen) => screen === target);
  return name && { name };
}

export function openDirectScreen({
  deepLinkTarget,
  redirect_id,
  redirect_to,
  skipTimeouts,
}: NotificationPayload): void {
  const target = deepLinkTarget || redirect_id || redirect_to;
  const isOffer = [target, redirect_to].includes('openSubscribe');
  const screen = screenNamed(isOffer ? 'openSubscribe' : target, directScreens);
  if (!screen) return;

  const open = () => openNamed('QVMenuTab', screen);
  if (!currentMember()) signInFirst(open);
  else if (isOffer && !skipTimeouts) setTimeout(open, BEFORE_OFFER);
  else open();
}
