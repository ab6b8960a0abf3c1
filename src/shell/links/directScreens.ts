import type { PlainRouteName, TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import type { NotificationPayload } from '#/shell/notifications/notificationPayload';
import { openNamed } from '#/shell/notifications/openNamed';
import { signInFirst } from './signInFirst';

/** The offer to subscribe opens a sheet of its own, which needs a settled screen. */
const BEFORE_OFFER = 1000;

export const subscriptionOffer: TargetRoute = {
  name: 'QVSubscriptionInfoVC',
  params: { autoOpenSubscribe: true },
};

/** Screens that links and messages open by their own name. */
export const linkedScreens: PlainRouteName[] = [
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

export function openDirectScreen({
  deepLinkTarget,
  redirect_id,
  redirect_to,
  skipTimeouts,
}: NotificationPayload): void {
  const target = String(deepLinkTarget || redirect_id || redirect_to);
  const isOffer = [target, redirect_to].includes('openSubscribe');
  const name = directScreens.find((screen) => screen === target);
  const screen = isOffer || target === 'AddCoupon' ? subscriptionOffer : name && { name };
  if (!screen) return;

  const open = () => openNamed('QVMenuTab', screen);
  if (!currentMember()) signInFirst(open);
  else if (isOffer && !skipTimeouts) setTimeout(open, BEFORE_OFFER);
  else open();
}
