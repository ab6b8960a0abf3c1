import type { ReactNode } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { DoctorPhoto } from './DoctorPhoto';

type Props = {
  image?: string | null;
  /** In place of the round photo. */
  picture?: ReactNode;
  name?: string | null;
  /** The small line under the name: the specialty, mostly. */
  about?: string | null;
  nameID?: string;
  aboutID?: string;
  /** What else stands under the name. */
  children?: ReactNode;
};

/** A doctor's photo with the name beside it. In a row it takes the room that the others leave. */
export function DoctorLine({ image, picture, name, about, nameID, aboutID, children }: Props) {
  return (
    <View style={styles.line}>
      {picture ?? <DoctorPhoto image={image} size={48} />}
      <View style={styles.words}>
        <Text testID={nameID} style={styles.name}>
          {name}
        </Text>
        {about ? (
          <Text testID={aboutID} numberOfLines={2} style={styles.about}>
            {about}
          </Text>
        ) : null}
        {children}
      </View>
    </View>
  );
}

const styles = createStyles({
  line: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  words: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  about: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
