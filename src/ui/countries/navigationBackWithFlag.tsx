/*
 * Builds a header row with a back button, a title and, for a known country, a button with its name
 * and flag. It is a plain function that returns an element and keeps no state, so the caller has
 * to call it again when the title or the country changes. Both presses go straight to the caller's
 * functions, and the country is looked up anew from its code at each call.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { countryInfo } from '#/core/countries/countries';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { CountryFlag } from './CountryFlag';
import { countryName } from './CountryRow';

/** A header row of its own: the way back, the title and, with a country, the button that changes it. */
export function navigationBackWithFlag(
  title: string,
  callBack: () => void,
  countryCode?: string | null,
  onCountry?: () => void,
): ReactElement {
  // Without a match the country button is left out, and the title, which has flex 1, takes up its
  // room.
  const country = countryInfo(countryCode);
  // Text in the header grows by at most 1.3 times with the system's font size, which keeps the
  // title and the country's name from crowding each other out. The back icon is mirrored only
  // where the writing runs from left to right.
  return (
    <View style={[styles.header, device.os === 'ios' ? styles.iosHeader : styles.androidHeader]}>
      <Pressable
        testID="touchable_ic_back_reskin"
        accessibilityRole="button"
        accessibilityLabel={t('back')}
        onPress={callBack}
        style={({ pressed }) => [styles.back, pressed && styles.pressed]}
      >
        <QVImage source="ic_back_reskin" tintColor="#FFFFFF" mirrored={!isRTL()} style={styles.backIcon} />
      </Pressable>
      <Text
        accessibilityRole="header"
        numberOfLines={2}
        maxFontSizeMultiplier={1.3}
        style={[styles.title, { fontSize: titleSize() }]}
      >
        {title}
      </Text>
      {country && (
        <Pressable
          testID="header_country"
          accessibilityRole="button"
          accessibilityLabel={countryName(country)}
          onPress={onCountry}
          style={({ pressed }) => [styles.country, isRTL() && styles.fromRight, pressed && styles.pressed]}
        >
          <QVImage source="ic_arrow_down_thick" tintColor="#FFFFFF" style={styles.arrow} />
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={styles.countryName}>
            {countryName(country)}
          </Text>
          <CountryFlag code={country.iso2} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Titles are set smaller in right-to-left languages. The direction is read at each call, so the
 * size fits the language at the time of drawing.
 */
function titleSize(): number {
  return themeValue(isRTL() ? '$18n' : '$20n');
}

/**
 * The button holds arrow, name and flag in this order. From left to right a plain row ends with
 * the flag at the right; from right to left it would end at the left, so fromRight reverses it.
 */
const styles = createStyles({
  pressed: { opacity: 0.6 },
  header: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  iosHeader: { marginBottom: 6 },
  androidHeader: { marginTop: 16 },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  backIcon: { width: 24, height: 20 },
  title: { flex: 1, paddingHorizontal: 8, color: 'white', fontFamily: '$fontBoldNew', lineHeight: 28 },
  // The flag stands at the right edge in both languages.
  country: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
  fromRight: { flexDirection: 'row-reverse' },
  arrow: { width: 12, height: 8 },
  countryName: { color: 'white', fontSize: '$12n', lineHeight: 22 },
});
