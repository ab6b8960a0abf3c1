import { View } from 'react-native';

import { goBack } from '#/core/navigation';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { TitleBar } from '#/ui/frame/TitleBar';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';

/** How far the field reaches into the band. */
const OVERLAP = 26;

type Props = { title?: string; placeholder: string; value: string; onChangeText: (text: string) => void };

/** The top of a list that can be searched: the way back and the title on a band, and the field on its edge. */
export function SearchBand({ title, placeholder, value, onChangeText }: Props) {
  return (
    <View style={styles.top}>
      <TitleBar title={title} start={navigationBack(goBack)} style={styles.band} />
      <QVSearchBar3
        testID="list_search"
        placeholder={placeholder}
        onChangeText={onChangeText}
        extraProps={{ value }}
        styleButton={styles.field}
      />
    </View>
  );
}

const styles = createStyles({
  top: { zIndex: 1, paddingBottom: 8 },
  band: { paddingBottom: OVERLAP + 4 },
  field: { marginTop: -OVERLAP, marginHorizontal: 16 },
});
