/*
 * Lays out the menu: the profile card, two lists of entries, and a footer with contacts and
 * offers. Member and counters come from the store and country-bound offers from useOffers; on each
 * render they go into personalEntries and aboutEntries, which return the lists as data. Entries
 * leaves out what is absent or not meant for the language, and hands a press to listItemOnPress,
 * which settles sign-in and lock before the action runs.
 */
import { useEffect, useEffectEvent } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { SubscriptionStatus } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPemolandAppBanner } from '#/home/shared/QVPemolandAppBanner';
import { isRTL } from '#/platform/language';
import { Card } from '#/settings/Card';
import { useOffers } from '#/settings/offers';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVEmailWithAction } from '#/settings/shared/QVEmailWithAction';
import { QVSubscriptionSimpleActions } from '#/subscriptions/shared/QVSubscriptionSimpleActions';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { listItemOnPress } from './listItemOnPress';
import { aboutEntries, askForRating, type MenuList, personalEntries } from './menuEntries';
import { ProfileCard } from './ProfileCard';

/** From this age on a woman is told of the pregnancy edition. */
const PREGNANCY_BANNER_AGE = 16;

/** The last tab: who is signed in, and the way to everything of theirs. */
export function QVProfileVC({ navigation, route }: ScreenProps<{ isRatingApp?: boolean } | undefined>) {
  const { top, bottom } = useSafeAreaInsets();
  // Null for a guest, which is what the checks below go by. The unread count is passed on only
  // with a member, so a guest's consultations carry no badge.
  const member = useAppSelector((state) => state.loggedUser);
  const unseen = useAppSelector((state) => state.general.notificationCenterCount);
  const unread = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const { hasProgrammes, hasStore } = useOffers();
  // The screen serves both as a tab and on a stack. On a stack it shows a back button and keeps
  // the bottom inset free itself; elsewhere it has neither, and the lists start 28 points down
  // instead of 4.
  const isOnStack = navigation.getState().type === 'stack';

  const isRatingApp = route.params?.isRatingApp;
  // An effect event sees the latest member without being a dependency. Were the member one, each
  // change of the record would ask for the rating again.
  const rate = useEffectEvent(() => askForRating(member));
  // Runs on mounting and when the flag changes, so re-renders with the same flag don't ask twice.
  useEffect(() => {
    if (isRatingApp) rate();
  }, [isRatingApp]);

  return (
    <View style={styles.screen}>
      <View style={[styles.bar, { paddingTop: top }]}>{isOnStack && navigationBack(navigation.goBack)}</View>
      <ScrollView>
        <View style={styles.backdrop} />
        <View style={[styles.lists, !isOnStack && styles.belowStatusBar]}>
          <ProfileCard member={member} />
          {member && !member.loading && (
            <QVSubscriptionSimpleActions
              onRequestUpdate={() => navigate('QVCreditCardPayment', { updatePaymentInfo: true })}
            />
          )}
          <Entries
            title={t('phr_personalInfo')}
            list={personalEntries(member && unread, member !== null && hasProgrammes)}
          />
          <Entries title={t('AboutApp')} list={aboutEntries(unseen, member !== null, hasStore)} />
        </View>
        <View style={[styles.footer, isOnStack && { marginBottom: bottom }]}>
          <QVEmailWithAction onlyView />
          {member && mayExpect(member) && <QVPemolandAppBanner source="Profile" />}
          {member?.subscription?.qvo_subscription_status_id === SubscriptionStatus.active && (
            <Card title={t('guideTab')}>
              <QVContactWhatsapp />
            </Card>
          )}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * An age of 16 is enough, 15 is not. A missing age counts as 0, so the banner stays away when the
 * age is unknown.
 */
function mayExpect({ gender, age = 0 }: Member): boolean {
  return !isPregnancyApp() && gender === 'female' && age >= PREGNANCY_BANNER_AGE;
}

/**
 * Right-to-left languages show each entry that is present, the others only those marked
 * showInEnglish.
 */
function Entries({ title, list }: { title: string; list: MenuList }) {
  // The place is taken before filtering and the row after it. In the English main edition the
  // personal places 2, 3 and 5 become rows 0, 1 and 2: the place gives a stable key and test id,
  // while the row tells which entry is drawn as the first.
  const shown = list.flatMap((entry, place) =>
    entry && (isRTL() || entry.showInEnglish) ? [{ entry, place }] : [],
  );
  return (
    <Card title={title}>
      {shown.map(({ entry, place }, row) => (
        <MenuRow
          key={place}
          testID={`main_list_${place}`}
          isLarge
          isFirst={row === 0}
          icon={entry.icon}
          label={entry.lbl}
          badge={entry.counter}
          onPress={() => listItemOnPress(entry)}
        />
      ))}
    </Card>
  );
}

/**
 * The backdrop is absolute and so takes no room. It comes before the lists, which are drawn over
 * it, and it scrolls away with them.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  bar: { alignItems: 'flex-start', backgroundColor: '$primaryColor' },
  backdrop: { position: 'absolute', top: 0, start: 0, end: 0, height: 112, backgroundColor: '$primaryColor' },
  lists: { gap: 20, padding: 16, paddingTop: 4, paddingBottom: 20 },
  belowStatusBar: { paddingTop: 28 },
  // The raised tab of the pregnancy edition stands in the last points.
  footer: { gap: 20, paddingHorizontal: 16, paddingBottom: 40 },
});
