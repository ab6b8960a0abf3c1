import type { ReactNode } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { QVEmailWithAction } from '#/settings/shared/QVEmailWithAction';
import { JourneyHeader } from './JourneyHeader';

/** `band` stands below the title, over the edition's picture. */
export function HomePage({ band, children }: { band?: ReactNode; children: ReactNode }) {
  const { top } = useSafeAreaInsets();
  return (
    <>
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView testID="pregnancy_home">
        <View style={styles.journey}>
          <Image
            aria-hidden
            source={require('#/assets/pregnancy_home_background_new.png')}
            resizeMode="stretch"
            style={styles.backdrop}
          />
          <JourneyHeader />
          {band}
        </View>
        <View style={styles.content}>
          {children}
          <QVEmailWithAction onlyView />
        </View>
      </ScrollView>
    </>
  );
}

const styles = createStyles({
  statusBar: { backgroundColor: '$primaryColor' },
  journey: {
    gap: 12,
    paddingBottom: 20,
    overflow: 'hidden',
    borderBottomStartRadius: 28,
    borderBottomEndRadius: 28,
    backgroundColor: '$primaryColor',
  },
  backdrop: { position: 'absolute', width: '100%', height: '100%' },
  content: { gap: 16, padding: 16, paddingBottom: 48 },
});
