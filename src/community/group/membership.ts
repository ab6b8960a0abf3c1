import { trackEvent } from '#/core/analytics';
import { getPISGroups, joinPISGroup, leavePISGroup } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { asMember } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { updateGroupStatus } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const READ_AFTER_SIGN_IN_MS = 1000;

/** Whether somebody is signed in who belongs to the group. */
export function useIsJoined(): boolean {
  return useAppSelector(({ loggedUser, pis }) => Boolean(loggedUser && pis.joined));
}

/** Makes the user one of the group, and then goes on. A guest signs in first. */
export async function joinGroup(continuation?: () => void): Promise<void> {
  trackEvent('Learn More Button', { country: Constants.COUNTRY_CODE });
  if (!currentMember()) {
    const join = () => byMembership(continuation, () => joinGroup(continuation));
    return asMember(() => void setTimeout(join, READ_AFTER_SIGN_IN_MS));
  }
  const reply = await joinPISGroup(Constants.PIS_GROUP_ID());
  if (reply.code !== 200) return showAllResponseMessage(reply);
  Constants.store?.dispatch(updateGroupStatus(true));
  continuation?.();
}

/**
 * The gate before what only members may do: a guest signs in, and whoever does not belong is invited. It takes the
 * bare action, since one that asks for the membership itself would still see what was true at the press.
 */
export function AskToJoinGroup(continuation: () => void): void {
  asMember(() => void byMembership(continuation, () => invite(continuation)));
}

export async function leaveGroup(): Promise<void> {
  const reply = await leavePISGroup(Constants.PIS_GROUP_ID());
  if (reply.code !== 200) return showAllResponseMessage(reply);
  Constants.store?.dispatch(updateGroupStatus(false));
  trackEvent('leave_group');
}

async function byMembership(ifMember: (() => void) | undefined, ifNot: () => void): Promise<void> {
  const reply = await getPISGroups(Constants.PIS_GROUP_ID());
  if (reply.code !== 200) showAllResponseMessage(reply);
  else if (reply.data?.is_joined) ifMember?.();
  else ifNot();
}

function invite(continuation: () => void): void {
  askFirst(
    { title: t('GroupWelcomeTitle'), body: t('GroupDescription'), yes: t('joinNow'), no: t('cancel') },
    () => joinGroup(continuation),
  );
}
