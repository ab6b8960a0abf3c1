/*
 * Shows a closable card with the mediums and a note that consultations open soon. Whether it is
 * open is the banner's own state, which starts from showPopUp. The OK button, the shade and the
 * back button all end in the same close function, which hides the card and tells the caller. The
 * card is returned bare for a sheet, or wrapped in a shaded layer when it comes from the tab bar.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { pending } from '#/core/pending';
import type { MediumButton } from '#/core/store/types';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useBackButton } from '#/ui/overlays/backButton';
import { Text } from '#/ui/Text';
import { MediumOptions } from './MediumOptions';

/**
 * Added to the safe area's lower inset to keep the layer off the tab bar: with an inset of 34 the
 * layer ends 114 above the screen's edge.
 */
const TAB_BAR_HEIGHT = 80;

type Props = {
  medium: MediumButton[];
  disable?: boolean;
  /** Whether it starts open. */
  showPopUp: boolean;
  callCleverTapEvent?: boolean;
  /** Drawn above the tab bar, over a shade; a sheet has its own. */
  comingFromTabBar?: boolean;
  callBack?: (visible: boolean) => void;
};

/** The card that offers a doctor. Consultations are not open yet, so it says so in place of starting one. */
export function QVNewCallDoctorBanner({ medium, showPopUp, comingFromTabBar = false, callBack }: Props) {
  useEffect(() => pending('QVNewCallDoctorBanner'), []);
  const insets = useSafeAreaInsets();
  // Read at the first render only. A later change of showPopUp neither opens nor closes the card;
  // a fresh mount does.
  const [visible, setVisible] = useState(showPopUp);
  // callBack only ever hears false from here, as nothing in the banner opens it again.
  const close = () => {
    setVisible(false);
    callBack?.(false);
  };
  // Stands before the early return because hooks must run in the same order at each render. In a
  // sheet the back button is left alone.
  useBackButton(visible && comingFromTabBar, close);
  if (!visible) return null;

  const card = (
    <View accessibilityViewIsModal style={[styles.card, comingFromTabBar && styles.cardAboveTabs]}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('consultationsOpenSoon')}
      </Text>
      <MediumOptions mediums={medium} />
      <Text style={styles.note}>{t('consultationsOpenSoonNote')}</Text>
      <QVButton label={t('OK')} onPress={close} removeShadow />
    </View>
  );
  if (!comingFromTabBar) return card;
  return (
    <View style={[styles.layer, { bottom: TAB_BAR_HEIGHT + insets.bottom }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('close')}
        onPress={close}
        style={[StyleSheet.absoluteFill, styles.shade]}
      />
      {card}
    </View>
  );
}

const styles = createStyles({
  layer: { position: 'absolute', top: 0, start: 0, end: 0, justifyContent: 'flex-end' },
  shade: { backgroundColor: 'rgba(23, 23, 37, 0.5)' },
  card: { gap: 20, padding: 20, paddingTop: 24, backgroundColor: 'white' },
  cardAboveTabs: { borderTopStartRadius: 20, borderTopEndRadius: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  note: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
