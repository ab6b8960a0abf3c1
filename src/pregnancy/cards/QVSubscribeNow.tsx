import { navigationReset } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { Invitation } from './Invitation';

/** Invites guests, and members who are known to have no access, to subscribe. */
export function QVSubscribeNow() {
  const member = useAppSelector((state) => state.loggedUser);
  if (!isPregnancyApp() || (member && (member.canAccessService ?? true))) return null;

  const subscribe = () => {
    if (member) navigationReset('CallDoctorTab', { index: 0, routes: [{ name: 'QVSubscriptionOverview' }] });
    else openAuthFlow();
  };
  return <Invitation title={t('SubscribeTitle')} action={t('subscribeBtn')} onPress={subscribe} />;
}
