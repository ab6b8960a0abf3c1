/*
 * Draws a pressable bell that opens the notification center and, while the stored count is above
 * zero, carries that count in a badge. The count is read straight from the store, so the badge
 * follows it without any prop. The edition decides the colours: the pregnancy edition ignores the
 * campaign colour and turns the badge into tinted digits on white.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The disc stands on a coloured band, in every edition and campaign. */
const DISC_COLOR = 'rgba(255, 255, 255, 0.22)';

/** The bell, with the number of notifications that the member has not seen. */
export function QVNotificationCenterBtn({ style }: { style?: StyleProp<ViewStyle> }) {
  // A count that the store does not hold yet reads as 0, which hides the badge and keeps the
  // number out of the spoken label.
  const count = useAppSelector((state) => state.general.notificationCenterCount) ?? 0;
  const isPregnancy = isPregnancyApp();
  // Undefined, like an empty campaign colour, falls through the `||` below to DISC_COLOR.
  const campaignColor = isPregnancy ? undefined : Constants.customSecondaryColor;
  return (
    <Pressable
      testID="notification_bell"
      accessibilityLabel={count > 0 ? `${t('notification')}, ${count}` : t('notification')}
      onPress={() => navigate('QVNotificationCenter')}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      <View>
        <QVImage
          source="ic_notification_newBell"
          tintColor={campaignColor || DISC_COLOR}
          style={styles.disc}
        />
        {count > 0 && (
          <View style={[styles.badge, isPregnancy && styles.whiteBadge]}>
            <Text
              testID="notification_count"
              maxFontSizeMultiplier={1}
              style={[styles.count, isPregnancy && styles.tintedCount]}
            >
              {count}
            </Text>
          </View>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The badge is placed with `end`, so it changes sides with the layout direction. One digit sits in
 * a 21 by 21 circle, and longer counts widen it into a pill.
 */
const styles = createStyles({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  disc: { width: 32, height: 32 },
  badge: {
    position: 'absolute',
    top: -5,
    end: -10,
    minWidth: 21,
    height: 21,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 11,
    backgroundColor: '$red4',
  },
  whiteBadge: { backgroundColor: 'white' },
  count: { color: 'white', fontFamily: '$fontBoldNew', fontSize: 11, lineHeight: 16 },
  tintedCount: { color: '$primaryColor' },
});
