import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '#/core/text/translate';
import { Spinner } from './Spinner';

/** A spinner in the place of what is on its way, which a screen reader announces. `style` shapes that place. */
export function Waiting({ style = styles.inCard }: { style?: StyleProp<ViewStyle> }) {
  return (
    <View accessible accessibilityRole="progressbar" accessibilityLabel={t('pleaseWait')} style={style}>
      <Spinner />
    </View>
  );
}

const styles = StyleSheet.create({
  inCard: { paddingVertical: 16 },
});
