import { trackEvent } from '#/core/analytics';
import type { TargetRoute } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { guarded } from '#/core/utils/guarded';
import { campaignOf } from '#/shell/links/campaignOf';
import { signInFirst } from '#/shell/links/signInFirst';
import { askWithDoctor } from '#/shell/navigation/askWithDoctor';
import { untilRoutable } from '#/shell/navigation/canRoute';
import { openOver } from '#/ui/overlays/openOver';
import { chatChannel, type NotificationPayload, notificationPayload, unwrapped } from './notificationPayload';
import { notificationRoutes } from './notificationRoutes';
import { openNamed } from './openNamed';

/** The app may just be starting, and its first screen settles before another opens. */
const WAIT = 2000;
const WAIT_IN_APP = 100;

/** Opens what a push message, an in-app message, a link or a kept notification names. */
export function handleNotification(message: Record<string, unknown>): void {
  const fields = unwrapped(message);
  const channel = chatChannel(fields);
  if (channel) {
    guarded(() => openOver(() => openChat(channel)));
    return;
  }
  const payload = notificationPayload(fields);
  setTimeout(
    async () => {
      guarded(() => reportOpening(payload));
      await untilRoutable(payload.redirect_to === 'voipCall');
      guarded(() => openOver(() => openTarget(payload)));
    },
    payload.skipTimeouts ? WAIT_IN_APP : WAIT,
  );
}

/** The first row that fits decides. */
async function openTarget(payload: NotificationPayload): Promise<void> {
  const { redirect_to: kind, contentType } = payload;
  const route = notificationRoutes.find(
    ({ kinds, orContentType, when }) =>
      (!kinds || kinds.includes(kind) || (orContentType && kinds.includes(contentType))) &&
      (!when || when(payload)),
  );
  if (!route) return;
  const open = () =>
    'run' in route
      ? route.run(payload)
      : openNamed(route.tab, { name: route.screen, params: route.params?.(payload) } as TargetRoute);
  if (route.needsLogin && !currentMember()) signInFirst(open);
  else if (route.leavesScreens) askWithDoctor(open);
  else await open();
}

function reportOpening(payload: NotificationPayload): void {
  if (!payload.notification_target_name && !payload.notification_target) return;
  trackEvent(String(payload.event_name || 'Notification Did Opened'), campaignOf(payload));
}

async function openChat(channel: string): Promise<void> {
  await untilRoutable();
  const chat: TargetRoute = channel.includes('CDM')
    ? { name: 'QVOfflineChatList', params: { selectedTab: 1, chat_service_id: channel.replace('CDM_', '') } }
    : { name: 'QVNewChat', params: { offlineChat: { consultation_id: channel } } };
  const open = () => openNamed('QVMenuTab', chat);
  if (currentMember()) open();
  else signInFirst(open);
}
