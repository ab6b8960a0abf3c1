/*
 * Draws a country as a pressable row with its flag or a given icon, its name and, on request, its
 * dialling code. It keeps no state and calls onPress without saying which country was pressed, so
 * the list that draws it must bind the country itself. The name comes from countryName, which is
 * exported so that other places show the same one.
 */
import type { Country } from '#/core/countries/countries';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { CountryFlag } from './CountryFlag';

type Props = {
  country: Country;
  /** The name of an icon in the flag's place. */
  icon?: IconName;
  showCode?: boolean;
  onPress: () => void;
};

/** A country to choose, with its flag and its dialling code. */
export function CountryRow({ country, icon, showCode = false, onPress }: Props) {
  const name = countryName(country);
  // A country without a code gives an empty text, not a lone "+", and so drops out of both the
  // spoken label and the row. With "962" both have "+962".
  const code = showCode && country.country_code ? `+${country.country_code}` : '';
  return (
    <Pressable
      accessibilityLabel={[name, code].filter(Boolean).join(', ')}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {icon ? (
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      ) : (
        <CountryFlag code={country.iso2} />
      )}
      <Text style={styles.name}>{name}</Text>
      {code ? <Text style={styles.code}>{leftToRight(code)}</Text> : null}
    </Pressable>
  );
}

/**
 * Goes by the writing direction. A row with a text of its own must therefore set both names, as
 * the location row of QVSelectCountry does.
 */
export function countryName(country: Country): string {
  return isRTL() ? country.country_arabic : country.country_english;
}

const styles = createStyles({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    backgroundColor: 'white',
  },
  pressed: { backgroundColor: '$gray7' },
  icon: { width: 24, height: 24 },
  name: { flex: 1, fontSize: '$14n' },
  code: { color: '$gray3', fontSize: '$14n' },
});
