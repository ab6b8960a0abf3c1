import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { useTinyStore } from '#/ui/tinyStore';
import { sheetState } from './QVActionSheet';
import { alertState } from './QVAlert';

/** Wraps the screens in the root view, so that a screen reader stays in an open alert or sheet. */
export function BehindLayers({ children }: { children: ReactNode }) {
  const alertOpen = useTinyStore(alertState).open;
  const sheetOpen = useTinyStore(sheetState).open;
  return (
    <View aria-hidden={alertOpen || sheetOpen} style={styles.whole}>
      {children}
    </View>
  );
}

const styles = createStyles({ whole: { flex: 1 } });
