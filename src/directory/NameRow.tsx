import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/Text';
import { Picture } from './Picture';

export type Named = { picture?: string | null; name?: string; about?: string | null };

/** A doctor or a clinic: the picture, the name, and a line under that. */
export function NameRow({ picture, name, about, size }: Named & { size: number }) {
  return (
    <View style={styles.row}>
      <Picture url={picture} icon={picture ? undefined : 'ic_daleel_doctor'} size={size} />
      <View style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        {about ? (
          <Text numberOfLines={2} style={styles.about}>
            {about}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  about: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
