import { isOwnSite } from '#/core/links/addresses';
import { openWebAddress } from '#/core/links/openWebAddress';
import { handleNotification } from '#/shell/notifications/handleNotification';
import { webAddress } from '#/shell/notifications/notificationActions';
import { isValue, notificationPayload, unwrapped } from '#/shell/notifications/notificationPayload';
import { kindsWithTexts } from './editionHandOff';

type Fields = Record<string, unknown>;

/** What chooses a screen and the record on it. A field that is not listed here never leaves a link. */
const idFields = [
  'redirect_to',
  'redirect_id',
  'contentType',
  'type',
  'deepLinkTarget',
  'id',
  'consultationId',
  'consultation_id',
  'consultation.consultationId',
  'sub_category_id',
  'specialty_id',
  'phr_id',
  'date_of_birth',
  'no_of_days',
  'qvo_drug_reminder_id',
  'notificationAction',
];
/** Only the analytics read these. */
const campaignFields = [
  'notification_target',
  'notification_target_name',
  'notification_source',
  'notification_type',
];

/** A number, a date or a name: neither a sentence nor an address. */
const ID = /^[\w-]{1,64}$/;

const isId = (value: unknown): boolean => isValue(value) && ID.test(String(value));

/**
 * Opens what the record in a link names: an alarm, a call, the other edition's hand-off. Any web page can write
 * such a link, so the record may choose one of our screens and nothing more. Its texts, a call's credentials and
 * the addresses of other sites stay out of the app.
 */
export function openLinkedRecord(record: Fields, source?: 'callkit' | 'background'): void {
  const payload = notificationPayload(unwrapped(record));
  const kept: Fields = Object.fromEntries([
    ...idFields.filter((name) => isId(payload[name])).map((name) => [name, payload[name]]),
    ...campaignFields.filter((name) => isValue(payload[name])).map((name) => [name, payload[name]]),
  ]);

  // Such a notice is all text. The home screen shows what the service itself says of the appointment.
  if (kindsWithTexts.includes(payload.redirect_to)) kept.redirect_to = 'consultation_reminder';

  const page = payload.redirect_to === 'web_view' && webAddress(payload);
  if (page && !isOwnSite(page)) {
    openWebAddress(page);
    return;
  }
  if (page) kept.redirect_id = page;

  handleNotification({ ...kept, ...(source && { source }), fromLink: true });
}
