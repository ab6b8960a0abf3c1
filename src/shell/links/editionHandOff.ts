import { type EditionHandOff, encodeHandOff, HAND_OFF_CAMPAIGN } from '#/core/links/handOff';
import { openWebAddress } from '#/core/links/openWebAddress';
import { currentMember } from '#/core/session/currentMember';
import { getToken } from '#/core/session/secureStore';
import { deployment } from '#/core/settings/deployment';
import { device } from '#/platform/device';
import { links } from '#/platform/links/links';
import { isValue, type NotificationPayload } from '#/shell/notifications/notificationPayload';

const WAIT = 2000;

const OTHER_APP = 'pemoland://';

const carriedFields = [
  'contentType',
  'drugType',
  'consultation',
  'question_id',
  'web_view_url',
  'deepLinkTarget',
  'sub_category_name',
  'sub_category_id',
  'date_of_birth',
  'no_of_days',
  'specialty_id',
  'specialty_name',
  'contentId',
];
export const kindsWithTexts = ['scheduled_consultation', 'reject_scheduled_consultation'];

/** Has the pregnancy edition open what this message names, or leads to its store page. */
export async function RedirectToStore(payload: NotificationPayload): Promise<void> {
  // The member's token travels with it, so only our own messages may ask for this.
  if (payload.fromLink) return;
  const token = await getToken();
  const handOff = handOffOf(payload);
  await new Promise((resolve) => setTimeout(resolve, payload.skipTimeouts ? 0 : WAIT));

  if (await links.canOpen(`${OTHER_APP}app`)) {
    // Any app can claim the address, and the installed edition has its own sign-in.
    const text = encodeHandOff([['accessToken', null], ...handOff]);
    await links.open(`${OTHER_APP}appredirectFromUserApp/data=${text}`);
    return;
  }
  const creative = encodeHandOff([['accessToken', token], ...handOff]);
  await openWebAddress(installLink(new URLSearchParams({ campaign: HAND_OFF_CAMPAIGN, creative })));
}

/**
 * Leads to the store, and hands these values to the new app as its first link. Android's store carries them itself.
 * Apple's does not, so there the service's short-link host keeps the link and sends the user on.
 */
function installLink(values: URLSearchParams): string {
  const { playStorePage, shortLinkHost, pregnancyPackageId, pregnancyAppStoreId } = deployment;
  const playPage = playStorePage + pregnancyPackageId;
  if (device.os !== 'ios') return `${playPage}&referrer=${encodeURIComponent(String(values))}`;
  const query = new URLSearchParams({
    link: `${playPage}&${values}`,
    apn: pregnancyPackageId,
    ibi: pregnancyPackageId,
    isi: pregnancyAppStoreId,
  });
  return `https://${shortLinkHost}/?${query}`;
}

function handOffOf(payload: NotificationPayload): EditionHandOff {
  const { redirect_to: kind, redirect_id, phr_id } = payload;
  const values: Record<string, unknown> = { ...payload, contentId: payload.contentId || redirect_id };
  const names = kindsWithTexts.includes(kind) ? [...carriedFields, 'title', 'body'] : carriedFields;
  return [
    ['phr_id', phr_id || currentMember()?.myPhr?.phr_id],
    ['redirectTo', kind],
    ...names.filter((name) => isValue(values[name])).map((name): [string, unknown] => [name, values[name]]),
  ];
}
