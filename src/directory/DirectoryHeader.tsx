import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { navigationBarStyle } from '#/core/theme/theme';
import { navigationBackWithFlag } from '#/ui/countries/navigationBackWithFlag';

type Props = {
  title: string;
  onBack: () => void;
  /** Without it there is no country to press. */
  iso2?: string;
  onCountry: () => void;
};

/** The band above the directory's lists, with the country that they search in. */
export function DirectoryHeader({ title, onBack, iso2, onCountry }: Props) {
  const insets = useSafeAreaInsets();
  const { headerBackground } = navigationBarStyle();
  return (
    <View style={[styles.band, { paddingTop: insets.top }]}>
      {headerBackground && <View style={StyleSheet.absoluteFill}>{headerBackground()}</View>}
      {navigationBackWithFlag(title, onBack, iso2, onCountry)}
    </View>
  );
}

const styles = createStyles({
  band: { paddingHorizontal: 4, paddingBottom: 12, overflow: 'hidden', backgroundColor: '$primaryColor' },
});
