import type { Reason } from '#/core/records/consultations';
import type { StoredNotification } from '#/core/records/notifications';
import type { AdBanner, CountryFlags, LegalText, ServiceConfig } from '#/core/records/service';
import type { DeliveryCity } from '#/core/records/store';
import { about, api, type PathValue } from './endpoint';

const notifications = about('notifications').list('notifications', { skipEvent: true })<StoredNotification>;
const oneNotification = {
  GET: api.get('notifications/{id}', { args: 'payload, id', skipEvent: true })<never>,
  POST: api.post('notifications/{id}', { args: 'payload, id', skipEvent: true })<never>,
};

/** The list; with an id one notification, which marks it as seen; with "seen" and "POST" all are marked. */
export function getNotification(
  payload: object | null,
  id?: PathValue,
  method: keyof typeof oneNotification = 'GET',
) {
  return id ? oneNotification[method](payload, id) : notifications(payload);
}

export const rateApp = api.post('app-ratings');
export const rateAppReason = api.list('app-ratings/reasons')<Reason>;
export const serviceConfig = api.get('countries/app-init')<ServiceConfig>;
export const getCountryById = api.get('countries/{id}')<CountryFlags & { cities?: DeliveryCity[] }>;
export const getTermsAndConditions = api.list('about-uses')<LegalText>;
export const getQelvoraMPUAds = api.list('banners')<AdBanner>;
