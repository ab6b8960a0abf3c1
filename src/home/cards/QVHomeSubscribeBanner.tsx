/*
 * Lists the benefits of a subscription on a tinted card and ends with the button to subscribe,
 * whose width is limited by the window.
 */
import { useWindowDimensions, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { ORANGE_TINT, PURPLE_ACCENT, SubscribeButton } from './subscribeOffer';

/**
 * `as const` keeps the exact keys as types; as plain strings they would no longer count as text
 * keys for `t`.
 */
const features = ['subscribeBannerFeature1', 'subscribeBannerFeature2', 'subscribeBannerFeature3'] as const;
const BUTTON_SHARE = 0.4;

/** What a subscription brings. */
export function QVHomeSubscribeBanner() {
  // The hook draws the card again when the window changes, for instance on rotation. A width of
  // 390 limits the button to 156.
  const { width } = useWindowDimensions();
  // The coloured words are nested in the title, so both wrap as one text and form one header.
  return (
    <View style={[styles.card, look.inset]}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('subscribeBannerTitle')} <Text style={styles.accent}>{t('subscribeBannerColorTitle')}</Text>
      </Text>
      <Text style={look.note}>{t('subscribeBannerDesc')}</Text>
      {features.map((feature) => (
        <View key={feature} style={look.row}>
          <QVImage source="ic_checked_box" tintColor={PURPLE_ACCENT} style={{ size: 20 }} />
          <Text style={styles.feature}>{t(feature)}</Text>
        </View>
      ))}
      <SubscribeButton style={[styles.button, { maxWidth: Math.round(width * BUTTON_SHARE) }]} />
    </View>
  );
}

const styles = createStyles({
  card: { gap: 8, padding: 16, borderRadius: 16, backgroundColor: ORANGE_TINT },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  accent: { color: PURPLE_ACCENT },
  feature: { flex: 1, fontSize: '$13n', lineHeight: 24 },
  button: { marginTop: 8 },
});
