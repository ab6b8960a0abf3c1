import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';

/** The ground of a screen that is a column of cards. */
export function Page({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView style={styles.page} contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      {children}
    </ScrollView>
  );
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: '$backGroundColor' },
  content: { gap: 16, padding: 16 },
});
