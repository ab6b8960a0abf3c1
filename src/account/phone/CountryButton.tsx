/*
 * Draws a pressable flag and dialling code, with an optional arrow, from the `PhoneCountry` it is
 * given. It keeps no state: the caller decides what a press does and passes in whether the list is
 * open. The country record is looked up only for the spoken label.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { countryInfo } from '#/core/countries/countries';
import { createStyles, themeValue } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { countryName } from '#/ui/countries/CountryRow';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { PhoneCountry } from './phoneNumber';

type Props = {
  country: PhoneCountry;
  showArrow?: boolean;
  /** Whether the list that the button opens in place is open. */
  expanded?: boolean;
  disabled?: boolean;
  onPress: () => void;
  testID?: string;
  style?: StyleProp<ViewStyle>;
};

/** The country of a phone field, by its flag and its dialling code. */
export function CountryButton(props: Props) {
  const { country, showArrow = false, disabled = false } = props;
  // The plus sign is added here, so `countryCode` has to come without it: "962" is shown as
  // "+962".
  const code = `+${country.countryCode}`;
  const info = countryInfo(country.iso2);

  // The label joins the country's name and the code, and leaves out the name when no record was
  // found, so no stray comma is read. The caller's style stands last and wins over the button's
  // own.
  return (
    <Pressable
      testID={props.testID}
      accessibilityLabel={[info && countryName(info), code].filter(Boolean).join(', ')}
      aria-expanded={props.expanded}
      {...disabledState(disabled)}
      onPress={props.onPress}
      style={({ pressed }) => [styles.button, pressed && !disabled && styles.pressed, props.style]}
    >
      {country.iso2 && <CountryFlag code={country.iso2} />}
      {showArrow && <QVImage source="ic_caret-down" tintColor={themeValue('$gray3')} style={styles.arrow} />}
      <Text style={[styles.code, disabled && styles.disabledCode]}>{leftToRight(code)}</Text>
    </Pressable>
  );
}

/**
 * The minimum size keeps the button easy to hit even when there is no flag or arrow.
 */
const styles = createStyles({
  button: { minWidth: 44, minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 6 },
  pressed: { opacity: 0.6 },
  arrow: { width: 12, height: 12 },
  code: { color: '$gray2', fontSize: '$12n' },
  disabledCode: { color: '$gray4' },
});
