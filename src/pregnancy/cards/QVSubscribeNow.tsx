import { navigationReset } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { sayUsedUp } from '#/subscriptions/shared/nextPayment';
import { Invitation } from './Invitation';

/** Invites guests, and members who are known to have no access, to subscribe. */
export function QVSubscribeNow({ title = 'SubscribeTitle' }: { title?: TextKey }) {
  const member = useAppSelector((state) => state.loggedUser);
  if (!isPregnancyApp() || (member && (member.canAccessService ?? true))) return null;

  const subscribe = () => {
    if (member) navigationReset('CallDoctorTab', { index: 0, routes: [{ name: 'QVSubscriptionOverview' }] });
    else openAuthFlow();
  };
  const usedUp = sayUsedUp(member?.subscription);
  const action = t(usedUp ? 'RenewalSubscription' : 'subscribeBtn');
  return <Invitation title={usedUp || t(title)} action={action} onPress={subscribe} />;
}
