import { api, type PathValue } from './endpoint';

const notifications = api.list('notifications', { skipEvent: true });
const oneNotification = {
  GET: api.get('notifications/{id}', { args: 'payload, id', skipEvent: true }),
  POST: api.post('notifications/{id}', { args: 'payload, id', skipEvent: true }),
};

/** The list; with an id one notification, which marks it as seen; with "seen" and "POST" all are marked. */
export function getNotification<Row = unknown>(
  payload: object | null,
  id?: PathValue,
  method: keyof typeof oneNotification = 'GET',
) {
  return id ? oneNotification[method]<never>(payload, id) : notifications<Row>(payload);
}

export const rateApp = api.post('app-ratings');
export const rateAppReason = api.get('app-ratings/reasons');
export const serviceConfig = api.get('countries/app-init');
export const getCountryById = api.get('countries/{id}');
export const getTermsAndConditions = api.list('about-uses');
export const getQelvoraMPUAds = api.list('banners');
