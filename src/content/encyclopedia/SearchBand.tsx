import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '#/core/navigation';
import { createStyles } from '#/core/theme/styles';
import { navigationBarStyle } from '#/core/theme/theme';
import { device } from '#/platform/device';
import { navigationBackWithFlag } from '#/ui/countries/navigationBackWithFlag';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';

/** How far the field reaches into the band. */
const OVERLAP = 26;

type Props = { title?: string; placeholder: string; value: string; onChangeText: (text: string) => void };

/** The top of a list that can be searched: the way back and the title on a band, and the field on its edge. */
export function SearchBand({ title, placeholder, value, onChangeText }: Props) {
  const { top } = useSafeAreaInsets();
  const minHeight = useWindowDimensions().height * (device.os === 'ios' ? 0.135 : 0.11);
  const { headerBackground } = navigationBarStyle();
  return (
    <View style={styles.top}>
      <View style={[styles.band, { minHeight, paddingTop: top }]}>
        {headerBackground && <View style={StyleSheet.absoluteFill}>{headerBackground()}</View>}
        <View style={styles.backRow}>{navigationBackWithFlag(title, goBack)}</View>
      </View>
      <QVSearchBar3
        testID="list_search"
        placeholder={placeholder}
        onChangeText={onChangeText}
        extraProps={{ value }}
        styleButton={styles.field}
      />
    </View>
  );
}

const styles = createStyles({
  top: { zIndex: 1, paddingBottom: 8 },
  band: { paddingBottom: OVERLAP + 4, backgroundColor: '$primaryColor' },
  backRow: { paddingHorizontal: 8 },
  field: { marginTop: -OVERLAP, marginHorizontal: 16 },
});
