import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { QVBioAuth } from '#/settings/shared/QVBioAuth';
import { AuthVideo } from './AuthVideo';
import { AuthWelcome } from './AuthWelcome';

/** Covers a locked app until the phone has recognised its owner. */
export function QVOpenAppAuth({ onPress }: { onPress: () => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.screen}>
      <AuthVideo />
      <ScrollView contentContainerStyle={styles.content}>
        <AuthWelcome />
        <View style={[styles.panel, { paddingBottom: bottom + 16 }]}>
          <QVBioAuth onSuceess={onPress} />
        </View>
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  content: { flexGrow: 1 },
  panel: {
    minHeight: 380,
    justifyContent: 'center',
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
});
