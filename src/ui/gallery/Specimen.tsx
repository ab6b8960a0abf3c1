import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '../text/Text';

/** One control in one state, with the state's name above it. */
export function Specimen({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.specimen}>
      <Text style={styles.name}>{name}</Text>
      {children}
    </View>
  );
}

const styles = createStyles({
  specimen: { marginBottom: 24 },
  name: { marginBottom: 8, color: '$gray3', fontSize: '$10n' },
});
