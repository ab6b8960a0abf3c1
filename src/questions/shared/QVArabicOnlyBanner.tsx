/*
 * Draws a strip with an icon, two texts and a close button, and builds on it a notice about Arabic
 * content. The strip doesn't hide itself when closed: whoever shows it has to stop doing so in
 * onDismiss. The notice does that with a flag that lasts as long as the component, so it is back
 * when the screen is mounted anew.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  label: string;
  /**
   * Becomes a link when onPress is given, and is plain text otherwise.
   */
  subLabel: string;
  /** Where the notice leads. */
  onPress?: () => void;
  onDismiss: () => void;
};

/** A notice along the lower edge of a screen. */
export function QVArabicOnlyBanner({ label, subLabel, onPress, onDismiss }: Props) {
  // The inset keeps the texts clear of the system's area at the lower edge: 34 gives a padding of
  // 42, and a device without an inset still gets 8.
  const { bottom } = useSafeAreaInsets();
  // Only false hides the strip, so a result of undefined would let it show.
  if (useSupportedCountry() === false) return null;
  return (
    <View style={[styles.banner, { paddingBottom: bottom + 8 }]}>
      <QVImage source="ic_alert_warning_reskin" tintColor={themeValue('$blue3')} style={styles.icon} />
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        {onPress ? (
          <TextButton label={subLabel} onPress={onPress} style={styles.link} />
        ) : (
          <Text style={styles.subLabel}>{subLabel}</Text>
        )}
      </View>
      <IconButton icon="ic_close_popup" label={t('close')} size={16} onPress={onDismiss} />
    </View>
  );
}

/** Tells readers of English that the screen's content is Arabic, until they close it. */
export function ArabicOnlyNotice() {
  const [isDismissed, setIsDismissed] = useState(false);
  // The state hook has to stay above this return, as React needs the same hooks in each render.
  if (isDismissed || isRTL() || isPregnancyApp()) return null;
  return (
    <QVArabicOnlyBanner
      label={t('attention').toUpperCase()}
      subLabel={t('arabicOnlyContent')}
      onDismiss={() => setIsDismissed(true)}
    />
  );
}

const styles = createStyles({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 8,
    paddingStart: 16,
    paddingEnd: 4,
    borderTopWidth: 1,
    borderColor: '$blue4',
    backgroundColor: '$blue5',
  },
  icon: { width: 24, height: 24 },
  texts: { flex: 1 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  subLabel: { color: '$gray2', fontSize: '$11n', lineHeight: 20 },
});
