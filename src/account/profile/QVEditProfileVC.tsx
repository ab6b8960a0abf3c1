/*
 * Chooses what the profile screen shows from the logged user in the store: nothing without one, a
 * waiting view while it loads, otherwise the form.
 */
import { useLayoutEffect } from 'react';
import { MemberAwaited } from '#/account/shared/MemberAwaited';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { ProfileForm, type ProfileParams } from './ProfileForm';

/** The member's own profile. */
export function QVEditProfileVC({ navigation, route }: ScreenProps<ProfileParams>) {
  const member = useAppSelector((state) => state.loggedUser);

  useLayoutEffect(() => navigation.setOptions({ title: t('my_profile_navi_title') }), [navigation]);

  if (!member) return null;
  // If loading turns true later, the form unmounts and its unsaved edits are lost.
  if (member.loading) return <MemberAwaited />;
  return <ProfileForm member={member} navigation={navigation} route={route} />;
}
