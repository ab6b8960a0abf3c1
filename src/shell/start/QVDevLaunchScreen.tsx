import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { bootstrap as bootstrapTheme } from '#/core/theme/theme';
import { device } from '#/platform/device';
import { hideFirstSplash } from '#/platform/views/splash';
import { Pressable } from '#/ui/buttons/Pressable';
import { CountryFlag } from '#/ui/countries/CountryFlag';

const countries = [
  'JO PL SA IQ BH KW US EG NZ NL ES AU AR AE AL BR PT DZ DK SD SE DE HU MA MX GB NO AT JP YE GR IT BE BG TH TR TN',
  'ZA SY CH OM FR PS VE FI CY QA CA KP KR LB LU LY MY',
].flatMap((line) => line.split(' '));

/** In builds with the developer menu: chooses the servers, a variant and the country before anything starts. */
export function QVDevLaunchScreen({ onAppLoad }: { onAppLoad: () => void }) {
  const [isProduction, setIsProduction] = useState(false);
  const [variant, setVariant] = useState<string>();

  useEffect(() => {
    Constants.ProductionMode = false;
    hideFirstSplash();
  }, []);

  const chooseVariant = (letter: string) => {
    setVariant(letter);
    Constants.FORCE_SUBSCRIPTION = letter;
  };
  const start = (country: string) => {
    Constants.COUNTRY_CODE = country;
    Constants.ProductionMode = isProduction;
    bootstrapTheme();
    onAppLoad();
  };

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <View style={styles.row}>
        <Text>Environoment: </Text>
        <Choice label="Development" isChosen={!isProduction} onPress={() => setIsProduction(false)} />
        <Choice label="Production" isChosen={isProduction} onPress={() => setIsProduction(true)} />
      </View>
      <View style={styles.row}>
        <Text>AB Experement subsc: </Text>
        <Choice label="a" isChosen={variant === 'a'} onPress={() => chooseVariant('a')} />
        <Choice label="e" isChosen={variant === 'e'} onPress={() => chooseVariant('e')} />
      </View>
      <View style={styles.grid}>
        {countries.map((code) => (
          <Pressable
            key={code}
            accessibilityLabel={code}
            onPress={() => start(code)}
            style={[styles.tile, { backgroundColor: pregnancyValue('#8A4760', '#18A8AA') }]}
          >
            <CountryFlag code={code} />
            <Text style={styles.code}>{code}</Text>
          </Pressable>
        ))}
      </View>
    </ScrollView>
  );
}

function Choice({ label, isChosen, onPress }: { label: string; isChosen: boolean; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.choice, isChosen && styles.chosen]}
    >
      <Text>{label}</Text>
    </Pressable>
  );
}

// The theme is only built when a country has been chosen.
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingTop: device.os === 'ios' ? 70 : 40, paddingHorizontal: 16, gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  choice: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  chosen: { backgroundColor: 'lightgreen' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, paddingVertical: 12 },
  tile: {
    width: 80,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 8,
    boxShadow: '0 2px 4px rgba(0, 0, 0, 0.3)',
  },
  code: { color: 'white', fontWeight: 'bold' },
});
