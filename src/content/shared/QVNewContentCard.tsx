import { type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage as Icon } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { QVNetworkImage } from './QVNetworkImage';

type Props = {
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  image?: string;
  /** The icon of a lab in place of the picture. */
  QVImage?: boolean;
  title?: string;
  author?: string;
  subCategory?: string;
  /** This and the date are not shown. */
  subTitle?: string;
  date?: string;
  testID?: string;
};

/** A card that leads to something related to the page. */
export function QVNewContentCard({ onPress, style, image, title, author, subCategory, ...props }: Props) {
  return (
    <Pressable
      testID={props.testID}
      accessibilityRole="button"
      onPress={() => onPress?.()}
      style={({ pressed }) => [styles.card, style, pressed && styles.pressed]}
    >
      {props.QVImage ? (
        <View style={[styles.picture, styles.ground]}>
          <Icon source="ic_lab2" tintColor={themeValue('$primaryColor')} />
        </View>
      ) : (
        <QVNetworkImage source={{ uri: image }} style={styles.picture} />
      )}
      <View style={styles.words}>
        {subCategory ? <Text style={styles.note}>{`${t('in')} ${subCategory}`}</Text> : null}
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {author ? <Text style={styles.note}>{author}</Text> : null}
      </View>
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
  picture: { width: 80, height: 75, borderRadius: 10 },
  ground: { alignItems: 'center', justifyContent: 'center', backgroundColor: '$gray7' },
  words: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
});
