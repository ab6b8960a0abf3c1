import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { Backdrop } from './Backdrop';
import { QVChildCard } from './QVChildCard';

type Props = { title: string; child?: PhrPerson; onBack: () => void; children: ReactNode };

/** The frame of a tool that is about one child, whose card stays in sight. */
export function ChildPage({ title, child, onBack, children }: Props) {
  return (
    <View style={styles.screen}>
      <Backdrop>
        <TitleBar onSheet title={title} start={navigationBack(onBack)} style={styles.bar} />
        <QVChildCard phr={child} style={styles.card} />
      </Backdrop>
      {children}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  bar: { backgroundColor: 'transparent' },
  card: { marginHorizontal: 16, marginTop: 4, marginBottom: 16 },
});
