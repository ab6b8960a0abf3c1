/*
 * Fills the app's modal with a thank-you page. Callers don't render it themselves: `show` puts an
 * element in the store and `toggleModal(null)` takes it out again, whether by a splash's timer or
 * by a button. Whether the page offers rating or sharing depends on a mark in the device's
 * storage, which is read after the page appears and written when the member leaves by rating or
 * continuing.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { shareContent } from '#/core/links/sharing';
import { openStorePage } from '#/core/links/storePage';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { updateModalView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { keyValue } from '#/platform/storage/keyValue';
import { QVButton } from '#/ui/buttons/QVButton';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

const SPLASH_MS = 3000;
/** Present once the member has been offered to rate the app in the store. */
const RATING_OFFERED = '@showAppRatingView';

type Props = {
  /** What the thanks are for. */
  type?: 'booking' | 'phr' | 'rateApp';
  /** A splash closes by itself; a view stays, and has buttons. */
  mode?: 'splash' | 'view';
  /** What was added to the health record. */
  disease?: string;
};

/** Thanks the member, over the whole screen. */
export function QVThanksView({ type, mode, disease }: Props) {
  const { bottom } = useSafeAreaInsets();
  // False until storage has answered, so the button reads "share" at first and may change to
  // rating. A splash never reads the mark and keeps false.
  const [offersRating, setOffersRating] = useState(false);

  useEffect(() => {
    if (mode !== 'splash') {
      keyValue.get(RATING_OFFERED).then((offered) => setOffersRating(offered === null));
      return;
    }
    const timer = setTimeout(() => toggleModal(null), SPLASH_MS);
    // Whatever replaces the splash unmounts it, and the timer must go with it: it empties the
    // modal without looking at what is inside.
    return () => clearTimeout(timer);
  }, [mode]);

  // Used by "continue" as well as by rating, so passing over the offer uses it up just the same.
  const leave = () => {
    toggleModal(null);
    keyValue.set(RATING_OFFERED, 'no');
  };

  const rateOrShare = () => {
    keyValue.set('rateShow', '0');
    if (offersRating) {
      leave();
      openStorePage();
    } else {
      // Closes the page without writing the mark, then opens the share sheet.
      toggleModal(null);
      shareContent(deployment.shareLink);
    }
  };

  return (
    <View style={styles.page}>
      {mode && <DarkStatusBar />}
      <ScrollView contentContainerStyle={styles.middle}>
        <QVImage source="ic_chat_success" tintColor={themeValue('$primaryColor')} style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          {titleOf(type)}
        </Text>
        <AnnouncedText style={styles.subtitle}>{subtitleOf({ type, disease }, offersRating)}</AnnouncedText>
      </ScrollView>
      {mode === 'view' && (
        <View style={[styles.buttons, { marginBottom: bottom }]}>
          <QVButton label={t(offersRating ? 'rateApp' : 'share')} onPress={rateOrShare} />
          <QVButton secondary label={t('continue')} onPress={leave} />
        </View>
      )}
    </View>
  );
}

/**
 * Null closes whatever the modal shows, not just these thanks. Before the store exists the call
 * does nothing.
 */
function toggleModal(view: ReactElement | null): void {
  Constants.store?.dispatch(updateModalView(view));
}

/**
 * Lives outside the component, so the count goes on from one showing to the next and no key comes
 * twice.
 */
let showings = 0;

QVThanksView.toggleModal = toggleModal;
QVThanksView.show = (props: Props): void => {
  // With a key of its own, a splash that replaces another gets its full time.
  showings += 1;
  toggleModal(<QVThanksView key={showings} {...props} />);
};

/**
 * "rateApp" and a missing type share the general title; only the subtitle tells them apart.
 */
function titleOf(type: Props['type']): string {
  if (type === 'booking') return t('BookingSuccessfully');
  return t(type === 'phr' ? 'phrSuccessAlert' : 'thankYou');
}

/**
 * The order decides. Thanks for a rating or a booking stand whatever the offer, but the offer
 * comes before the health record: a view of type "phr" names the disease only if rating was
 * offered before.
 */
function subtitleOf({ type, disease = '' }: Props, offersRating: boolean): string {
  if (type === 'rateApp') return t('thankRating');
  if (type === 'booking') return t('ThanksForBooking');
  if (offersRating) return t('rateAppSubHeader');
  // Arabic in both languages, as the names of the diseases are.
  return type === 'phr' ? `تمت إضافة ${disease} إلى سجلك الطبي` : t('thanksDetails');
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  middle: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 32,
    paddingBottom: 82,
  },
  picture: { width: 140, height: 130, marginBottom: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 34, textAlign: 'center' },
  subtitle: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  buttons: { gap: 12, padding: 20 },
});
