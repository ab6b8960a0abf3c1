import type { ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';

/** The top of a child's page: the edition's picture, which reaches under the phone's status bar. */
export function Backdrop({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.band, { paddingTop: top }, style]}>
      <View aria-hidden style={StyleSheet.absoluteFill}>
        <Image source={require('#/assets/pregBGmed_new.png')} style={styles.picture} />
      </View>
      {children}
    </View>
  );
}

const styles = createStyles({
  band: { overflow: 'hidden', backgroundColor: '$pinkDark' },
  picture: { width: '100%', height: '100%' },
});
