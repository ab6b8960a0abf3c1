import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';

type Props = { value: number; isLocked?: boolean; onStep: (step: 'plus' | 'minus') => void };

/** Plus, a number of units, and minus, which stops at one. */
export function Quantity({ value, isLocked = false, onStep }: Props) {
  const button = (step: 'plus' | 'minus', isOff: boolean) => (
    <Pressable
      testID={`quantity_${step}`}
      accessibilityLabel={t(step === 'plus' ? 'raiseQuantity' : 'lowerQuantity')}
      {...disabledState(isOff)}
      onPress={() => !isOff && onStep(step)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <QVImage
        source={`ic_eCom_${step}`}
        tintColor={themeValue(isOff ? '$gray5' : '$primaryColor')}
        style={{ size: 18 }}
      />
    </Pressable>
  );
  return (
    <View style={styles.row}>
      {button('plus', isLocked)}
      <AnnouncedText testID="quantity" style={styles.value}>
        {value}
      </AnnouncedText>
      {button('minus', isLocked || value <= 1)}
    </View>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  value: { minWidth: 20, fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
});
