/*
 * Draws the phone number next to a link for changing it, as one pressable area. It keeps no state:
 * the caller supplies the number and decides what a press does.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { shownPhone } from './phones';

/**
 * Without a phone, or with an empty one, just the link is shown and can still be pressed.
 */
type Props = { phone?: string; onPress: () => void; style?: StyleProp<ViewStyle> };

/** The number that a code goes to. A press changes it. */
export function PhoneButton({ phone, onPress, style }: Props) {
  // The caller's style comes last in the list, so it wins over the button's own and over the
  // pressed look.
  return (
    <Pressable
      testID="change_phone"
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      {phone ? <Text style={styles.number}>{shownPhone(phone)}</Text> : null}
      <View style={styles.change}>
        <QVImage source="ic_edit_login_flow" tintColor={themeValue('$primaryColor')} style={styles.icon} />
        <Text style={styles.link}>{t('changePhoneNumber')}</Text>
      </View>
    </Pressable>
  );
}

/**
 * Number and link wrap onto two lines when the row is too narrow. The height is therefore a
 * minimum, and alignContent keeps the wrapped lines in the middle of it.
 */
const styles = createStyles({
  button: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 12,
  },
  pressed: { opacity: 0.6 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
  change: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  link: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  icon: { width: 18, height: 18 },
});
