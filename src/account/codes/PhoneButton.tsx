/*
 * Shows the masked number as a button with an edit icon. It changes nothing itself: onPress
 * belongs to the parent, which passes the new number back in as phone.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { maskPhoneNumber } from './phones';

type Props = { phone?: string; onPress: () => void; style?: StyleProp<ViewStyle> };

/** The number that a code goes to. A press changes it. */
export function PhoneButton({ phone, onPress, style }: Props) {
  // When the masked text is empty, the button shows the words for changing the number instead, so
  // there is still something to press. The caller's style comes last and wins over the button's
  // own.
  return (
    <Pressable
      testID="change_phone"
      accessibilityLabel={`${t('changePhoneNumber')}, ${maskPhoneNumber(phone)}`}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      <Text style={styles.number}>{maskPhoneNumber(phone) || t('changePhoneNumber')}</Text>
      <QVImage source="ic_edit_login_flow" tintColor={themeValue('$primaryColor')} style={styles.icon} />
    </Pressable>
  );
}

const styles = createStyles({
  button: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  pressed: { opacity: 0.6 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
  icon: { width: 18, height: 18 },
});
