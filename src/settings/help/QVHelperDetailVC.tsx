import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { QVExpandList } from '#/ui/lists/QVExpandList';
import type { HelpItem } from './helpContent';
import { QVGuidePlayer } from './QVGuidePlayer';

/** One page of the help centre: questions that open on their answers. */
export function QVHelperDetailVC({ route }: ScreenProps<{ helpContent?: HelpItem[] } | undefined>) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView>
      <QVGuidePlayer />
      <View style={{ padding: 16, paddingBottom: bottom + 16 }}>
        <QVExpandList data={route.params?.helpContent} otherId="2" />
      </View>
    </ScrollView>
  );
}
