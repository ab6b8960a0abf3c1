import { ActivityIndicator, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';

/** An empty screen that is about to be filled. */
export function QVBlank() {
  return (
    <View style={styles.screen}>
      <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={themeValue('$gray4')} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
