/*
 * Draws the settings menu from a list of rows that depends on the member, the country, the
 * edition, the shop and the lock. A row names the screen it opens and whether a guest must sign in
 * first. Sharing the app has a fixed row of its own, and members also get a card for logging out
 * or deleting the account. Both ways of leaving run through one action, whose progress covers the
 * page with a loader.
 */
import { useEffect, useState } from 'react';
import { inviteFriend } from '#/core/links/sharing';
import { navigate } from '#/core/navigation';
import type { PlainRouteName, ScreenProps } from '#/core/routes';
import { asMember } from '#/core/session/session';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { Card } from '#/settings/Card';
import { useOffers } from '#/settings/offers';
import { Page } from '#/settings/Page';
import { isLockOn } from '#/settings/shared/bioLock';
import { checkAuthSettings } from '#/settings/shared/checkAuthSettings';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { useAction } from '#/ui/hooks/useAction';
import { useAfter } from '#/ui/hooks/useAfter';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import type { IconName } from '#/ui/icons/registry';
import { QVLoader } from '#/ui/status/QVLoader';
import { LeaveCard } from './LeaveCard';
import { deleteAccount, logout } from './logout';

/** The screen is on its way in before the phone's share sheet covers it. */
const SHARE_AFTER_MS = 100;

/**
 * The view also serves as the React key in the list, so two rows must not open the same screen.
 */
type Row = { icon: IconName; title: TextKey; view: PlainRouteName; requireLogin?: true };

export function QVSettingVC({ route }: ScreenProps<{ showReferTo?: boolean } | undefined>) {
  const member = useAppSelector((state) => state.loggedUser);
  const { hasStore } = useOffers();
  // Only a strict false hides the subscription row. An undefined result would leave it in place.
  const isSupportedCountry = useSupportedCountry() !== false;
  const [showAuthSettings, setShowAuthSettings] = useState(false);
  // Takes the way of leaving as an argument, so one busy flag serves both logout and
  // deleteAccount.
  const [leave, isLeaving] = useAction((way: () => Promise<void>) => way());

  // Asked once, when the screen mounts. The row stays out until both answers are in, and one true
  // is enough: [false, true] shows it.
  useEffect(() => {
    // Who has taken their phone's own lock off can still switch off the app's.
    Promise.all([checkAuthSettings(), isLockOn()]).then((all) => setShowAuthSettings(all.includes(true)));
  }, []);
  useAfter(SHARE_AFTER_MS, inviteFriend, Boolean(route.params?.showReferTo));

  // A row whose condition fails stays in the list as false and is skipped when drawn. The first
  // entry has no condition, so place 0 is a row that is drawn and isFirst can't fall on a gap.
  const rows: (Row | false)[] = [
    {
      icon: 'ic_personal_information',
      title: member ? 'editPersonalInfo' : 'profileInformation',
      view: 'QVEditProfileVC',
      requireLogin: true,
    },
    // A plan renews wherever its member is.
    (isSupportedCountry || Boolean(member?.subscription)) && {
      icon: 'ic_subInformation',
      title: 'profileViewPaymentAndSubscription',
      view: 'QVSubscriptionInfoVC',
      requireLogin: true,
    },
    hasStore && { icon: 'ic_shopping_cart', title: 'shop_tab_label', view: 'QVECommerceHome' },
    hasStore && { icon: 'ic_newAddresses', title: 'MyAddresses', view: 'QVMyAddresses', requireLogin: true },
    !isPregnancyApp() && {
      icon: 'ic_changeLanguage',
      title: 'Changethelanguage',
      view: 'QVChangeLanguageVC',
    },
    showAuthSettings && { icon: 'ic_fingerprint', title: 'authLoginOptions', view: 'QVAuthOptionsSettings' },
    { icon: pregnancyValue('ic_support_pregNew', 'ic_supportNew'), title: 'guideTab', view: 'QVHelperVC' },
  ];

  // For a guest, asMember holds the navigation back until the sign-in is done, and then the chosen
  // screen opens.
  const open = ({ view, requireLogin }: Row) =>
    requireLogin ? asMember(() => navigate(view)) : navigate(view);

  return (
    <>
      <Page>
        <Card>
          {rows.map(
            (row, place) =>
              row && (
                <MenuRow
                  key={row.view}
                  isFirst={place === 0}
                  icon={row.icon}
                  label={t(row.title)}
                  onPress={() => open(row)}
                />
              ),
          )}
          <MenuRow icon="ic_inviteFriend" label={t('shareTheApp')} onPress={inviteFriend} />
        </Card>
        {member && (
          <LeaveCard member={member} onLogout={() => leave(logout)} onDelete={() => leave(deleteAccount)} />
        )}
      </Page>
      <QVLoader visible={isLeaving} />
    </>
  );
}
