import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { useHeardLabel } from '#/ui/buttons/Subject';
import { QVImage } from '#/ui/icons/QVImage';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  value: number;
  isLocked?: boolean;
  /** Ends the test ids. */
  place?: string;
  onStep: (step: 'plus' | 'minus') => void;
};

/** Plus, a number of units, and minus, which stops at one. */
export function Quantity({ value, isLocked = false, place = '', onStep }: Props) {
  const labels = { plus: useHeardLabel(t('raiseQuantity')), minus: useHeardLabel(t('lowerQuantity')) };
  // Who opens a cart hears no row of bare numbers, and who presses hears what came of it.
  const said = useRef(value);
  useEffect(() => {
    if (said.current !== value) announce(String(value));
    said.current = value;
  }, [value]);

  const button = (step: 'plus' | 'minus', isOff: boolean) => (
    <Pressable
      testID={`quantity_${step}${place}`}
      accessibilityLabel={labels[step]}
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
      <Text testID={`quantity${place}`} style={styles.value}>
        {value}
      </Text>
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
