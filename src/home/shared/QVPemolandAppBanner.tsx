/*
 * Shows a tappable banner that leads to the store page of the pregnancy app, and renders nothing
 * when the language is not written from right to left. A tap first records an analytics event that
 * names the page the banner stood on, then opens the store link. The page name comes from the
 * caller and serves the event only.
 */
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { openWebAddress } from '#/core/links/openWebAddress';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { SectionTitle } from './SectionTitle';

type Props = { source?: string; showTitle?: boolean };

/** Invites the member to install the pregnancy edition, which speaks Arabic only. */
export function QVPemolandAppBanner({ source = '', showTitle }: Props) {
  // No hook runs in this component, so the early return cannot upset the order of hooks.
  if (!isRTL()) return null;
  const openStoreApp = () => {
    trackEvent('Download Maternity App Clicked', { page: source });
    openWebAddress(Constants.PREGNANCY_STORE_LINK);
  };
  // The spoken label includes the title even when `showTitle` is off, so a screen reader hears the
  // whole invitation in one piece.
  return (
    <View style={look.section}>
      {showTitle && <SectionTitle>{t('installPemoAppBannerTitle')}</SectionTitle>}
      <Pressable
        testID="pemoland_banner"
        accessibilityRole="link"
        accessibilityLabel={`${t('installPemoAppBannerTitle')}, ${t('installPemoAppDesc')}, ${t('installPemoAppCta')}`}
        onPress={openStoreApp}
        style={({ pressed }) => [styles.banner, pressed && look.pressed]}
      >
        <View style={styles.words}>
          <QVImage source="ic_ar_preg_logo" tintColor={themeValue('$pinkDark')} style={styles.logo} />
          <Text style={look.note}>{t('installPemoAppDesc')}</Text>
          <View style={styles.call}>
            <Text style={styles.callLabel}>{t('installPemoAppCta')}</Text>
          </View>
        </View>
        <QVImage source="art_expecting" style={styles.picture} />
      </Pressable>
    </View>
  );
}

/**
 * The picture sets the height: 124 plus 16 of padding on both sides is 156, which fits in the
 * minimum of 160. The words take the width that is left.
 */
const styles = createStyles({
  banner: {
    minHeight: 160,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '#FCEAF3',
  },
  words: { flex: 1, alignItems: 'flex-start', gap: 8 },
  logo: { width: 90, height: 30 },
  call: { paddingHorizontal: 16, paddingVertical: 7, borderRadius: 18, backgroundColor: '$pinkDark' },
  callLabel: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
  picture: { width: 124, height: 124 },
});
