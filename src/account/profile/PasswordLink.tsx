/*
 * Draws a row with a lock and a label that opens the password screen when pressed.
 */
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

export function PasswordLink() {
  // One text serves as both the visible label and the accessible name, so the two cannot drift
  // apart.
  const label = t('profileChangePassword');
  return (
    <Pressable
      testID="change_password"
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={() => navigate('QVEditPasswordVC')}
      style={({ pressed }) => [styles.password, pressed && styles.pressed]}
    >
      <QVImage source="ic_lock_new" tintColor={themeValue('$primaryColor')} style={styles.lock} />
      <Text style={styles.passwordLabel}>{label}</Text>
    </Pressable>
  );
}

/**
 * The minimum height keeps the row easy to hit although the icon is only 20 high. With flex-start
 * the pressable area is as wide as its content, not as the whole form.
 */
const styles = createStyles({
  password: { minHeight: 44, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 10 },
  pressed: { opacity: 0.6 },
  lock: { width: 20, height: 20 },
  passwordLabel: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$12n' },
});
