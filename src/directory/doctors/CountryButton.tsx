/*
 * Shows a country's flag and name, and works as a button only when it is given something to do.
 */
import { countryInfo } from '#/core/countries/countries';
import { Constants } from '#/core/settings/constants';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The app's country when absent. */
  code?: string;
  /** Without it the country only shows. */
  onPress?: () => void;
};

/** A country at the end of a screen's bar. */
export function CountryButton({ code, onPress }: Props) {
  // An empty code falls back to the app's country just as an absent one does, because of || in
  // place of ??.
  const country = countryInfo(code || Constants.COUNTRY_CODE);
  // A code that matches no country leaves the place empty.
  if (!country) return null;
  // Without onPress the row is disabled and loses its down arrow, so nothing suggests that it
  // opens a choice.
  return (
    <Pressable testID="header_country" disabled={!onPress} onPress={onPress} style={styles.button}>
      <CountryFlag code={country.iso2} size={20} />
      <Text numberOfLines={1} style={styles.name}>
        {isRTL() ? country.country_arabic : country.country_english}
      </Text>
      {onPress && <QVImage source="ic_arrow_down_thick" tintColor="#FFFFFF" style={styles.arrow} />}
    </Pressable>
  );
}

/**
 * The name is held to 72 points and one line, so a long one is cut short and does not push into
 * the title.
 */
const styles = createStyles({
  button: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 8 },
  name: { maxWidth: 72, color: 'white', fontSize: '$11n', lineHeight: 22 },
  arrow: { width: 12, height: 8 },
});
