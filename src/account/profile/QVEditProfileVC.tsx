import { useLayoutEffect } from 'react';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { ProfileForm, type ProfileParams } from './ProfileForm';

/** The member's own profile. */
export function QVEditProfileVC({ navigation, route }: ScreenProps<ProfileParams>) {
  const member = useAppSelector((state) => state.loggedUser);

  useLayoutEffect(() => navigation.setOptions({ title: t('my_profile_navi_title') }), [navigation]);

  if (!member) return null;
  if (member.loading) return <MemberLoader />;
  return <ProfileForm member={member} navigation={navigation} params={route.params} />;
}

/** Right after a login the member's record is still on its way. It is asked for again, should it have got lost. */
function MemberLoader() {
  return <ReplyView reply={useReply(readMember)}>{() => null}</ReplyView>;
}
