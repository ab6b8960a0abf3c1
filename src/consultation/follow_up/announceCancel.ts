import { events } from '#/core/events';

/** Has the inbox and the home screen drop the appointment that they show. */
export function announceCancel(): void {
  events.emit('refreshInbox', { cancelScheduled: true });
  events.emit('fetchHomeScreenScheduled');
}
