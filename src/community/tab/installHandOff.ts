import { signInByLink } from '#/account/shared/signInByLink';
import { getMemberInfo } from '#/core/endpoints';
import { decodeHandOff, encodeHandOff, HAND_OFF_CAMPAIGN } from '#/core/links/handOff';
import type { Member } from '#/core/records/member';
import type { LoginUser } from '#/core/records/signIn';
import type { Navigation } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';

const MEMBER_FIELDS =
  'canAccessService,country,city,subscription.subscription.subscriptionPlan.paymentType,myPhr';

/** Where the hand-off leads, without its token. It waits here for the start that follows the sign-in. */
const WAITING = 'handOffAfterAutoLogin';

/** Signs in the member whom the main edition has sent with the install link, and opens what she was about to see. */
export async function takeInstallHandOff(navigation: Navigation): Promise<void> {
  const { creative, ...attribution } = Constants.adjustData;
  if (attribution.campaign !== HAND_OFF_CAMPAIGN || !creative) return;
  // Its token is for one use.
  Constants.adjustData = attribution;
  const { accessToken, ...record } = decodeHandOff(creative);

  if (await hasSignedIn()) return routeOnce(record);
  if (currentMember() || !accessToken) return;

  Constants.oneTimeToken = accessToken;
  const { code, data } = await getMemberInfo({ expand: MEMBER_FIELDS });
  const member: (Member & LoginUser) | undefined = data;
  if (code !== 200 || !member?.jwt) return;
  signInByLink(
    { ...member, id: member.member_id },
    { navigation, accessToken, autoLoginRedirect: true },
    () => keyValue.set(WAITING, encodeHandOff(Object.entries(record))),
  );
}

export async function routeWaitingHandOff(): Promise<void> {
  const waiting = await keyValue.get(WAITING);
  if (!waiting) return;
  await keyValue.remove(WAITING);
  if (await hasSignedIn()) await routeOnce(decodeHandOff(waiting));
}

const hasSignedIn = async (): Promise<boolean> => (await keyValue.get('autoLoginFromRedirect')) === 'Done';

async function routeOnce(record: Record<string, string>): Promise<void> {
  if (await keyValue.get('redirectedAfterAutoLogin')) return;
  upward.openLinkedRecord(record);
  await keyValue.set('redirectedAfterAutoLogin', 'Done');
}
