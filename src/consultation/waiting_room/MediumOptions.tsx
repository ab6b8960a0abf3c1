/*
 * Draws one column for each medium it is given, with an icon in a round badge above a title and a
 * short description; an empty list leaves an empty row.
 */
import { useEffect } from 'react';
import { View } from 'react-native';

import { pending } from '#/core/pending';
import type { MediumButton } from '#/core/store/types';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

/** The ways to talk to a doctor, side by side. */
export function MediumOptions({ mediums }: { mediums: MediumButton[] }) {
  useEffect(() => pending('MediumOptions'), []);
  // `type` is the key, so it must not occur twice in the list. `title` and `description` are
  // beginnings of translation keys and not texts: a title of "chat" would look up "chatBottomBar".
  return (
    <View style={styles.row}>
      {mediums.map(({ type, icon, title, description }) => (
        <View key={type} style={styles.option}>
          <View style={styles.badge}>
            <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
          </View>
          <Text style={styles.title}>{t(`${title}BottomBar`)}</Text>
          <Text style={styles.description}>{t(`${description}BottomBar`)}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `flex: 1` gives the options equal widths. The badge's radius is half of its 56, which makes it a
 * circle, so the two change together.
 */
const styles = createStyles({
  row: { flexDirection: 'row', gap: 12 },
  option: { flex: 1, alignItems: 'center', gap: 4 },
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    borderRadius: 28,
    backgroundColor: '$tagBackground',
    borderWidth: 1,
    borderColor: '$gray6',
  },
  icon: { width: 26, height: 26 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  description: { color: '$gray3', fontSize: '$12n', lineHeight: 20, textAlign: 'center' },
});
