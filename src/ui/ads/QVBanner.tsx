/*
 * Shows a two-line strip with a close button, and nothing at all where the country is not
 * supported. It holds no state of its own: both presses go to the caller, and the strip stays
 * until the caller stops rendering it.
 */
import { View } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { Text } from '#/ui/text/Text';

type Props = {
  label: string;
  /** The second line, which can be pressed. */
  subLabel: string;
  onPress?: () => void;
  /**
   * Has to make the parent drop the banner, as the close button hides nothing by itself.
   */
  onDismiss?: () => void;
};

/** Leads to a paid service, in the countries that have it, until it is closed. */
export function QVBanner({ label, subLabel, onPress, onDismiss }: Props) {
  // The hook must run before the early return, so that every render calls the same hooks.
  const isOffered = useSupportedCountry();
  if (!isOffered) return null;

  const { customSecondaryColor } = Constants;
  // The close button sits beside the pressable texts, not inside them, so closing does not also
  // call `onPress`.
  return (
    <View style={[styles.banner, customSecondaryColor ? { backgroundColor: customSecondaryColor } : null]}>
      <Pressable accessibilityLabel={`${label}. ${subLabel}`} onPress={onPress} style={styles.texts}>
        <Text testID="bannerLabel1" style={styles.label}>
          {label}
        </Text>
        <Text testID="bannerLabel2" style={[styles.label, styles.action]}>
          {subLabel}
        </Text>
      </Pressable>
      <IconButton
        icon="ic_close_reskin"
        label={t('close')}
        tintColor="#FFFFFF"
        size={16}
        onPress={onDismiss}
      />
    </View>
  );
}

/**
 * The radius is half the minimum height of 56, which gives round ends.
 */
const styles = createStyles({
  banner: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    paddingStart: 20,
    borderRadius: 28,
    backgroundColor: '$gray1',
  },
  texts: { flex: 1, minHeight: 44, justifyContent: 'center' },
  label: { color: 'white', fontSize: '$12n', lineHeight: 22 },
  action: { fontFamily: '$fontBoldNew', textDecorationLine: 'underline' },
});
