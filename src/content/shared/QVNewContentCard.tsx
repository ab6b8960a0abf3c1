import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';

/** A card that leads to something related to the page. */
export function QVNewContentCard({ title, onPress }: { title?: string; onPress: () => void }) {
  return (
    <Pressable onPress={onPress} style={({ pressed }) => [styles.card, pressed && styles.pressed]}>
      <View style={styles.picture}>
        <QVImage source="ic_lab2" tintColor={themeValue('$primaryColor')} />
      </View>
      <Text numberOfLines={2} style={styles.title}>
        {title}
      </Text>
      <RowArrow />
    </Pressable>
  );
}

const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  pressed: { backgroundColor: '$gray8' },
  picture: {
    width: 80,
    height: 75,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '$gray7',
  },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
});
