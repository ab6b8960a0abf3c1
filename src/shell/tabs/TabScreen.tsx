import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';

/** A tab without a title bar: its content scrolls below the phone's status bar. */
export function TabScreen({ children }: { children: ReactNode }) {
  const isWaiting = useAppSelector((state) => state.general.doctorBannerStatus);
  const { top } = useSafeAreaInsets();
  return (
    <View style={styles.screen}>
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView contentContainerStyle={styles.content}>
        {isWaiting && <QVWaitingDoctorBanner />}
        {children}
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  statusBar: { backgroundColor: '$primaryColor' },
  // The raised tab of the pregnancy edition stands in the last points.
  content: { flexGrow: 1, padding: 16, paddingTop: 24, paddingBottom: 40, gap: 20 },
});
