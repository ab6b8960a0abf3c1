/*
 * Draws one pressable row from plain props: an optional picture, then category, title and date,
 * then an optional arrow. It keeps no state and leaves the press to its owner. Whether a date was
 * passed also picks the layout, and the pregnancy edition adds a border.
 */
import { Image, type StyleProp, View, type ViewStyle } from 'react-native';
import { fullImageLink } from '#/core/links/addresses';
import { isPregnancyApp } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';

type Props = {
  /**
   * Goes only into the test ids, so that the rows of a list can be told apart.
   */
  index: number;
  /** May hold tags, which mark what a search has matched. */
  title?: string;
  /**
   * Null, undefined or an empty text leaves the picture out, and the texts take its room.
   */
  picture?: string | null;
  /**
   * Printed after the Arabic word for "in", whatever the app's language. An empty one leaves the
   * line out.
   */
  category?: string;
  /** A row that has one is the waiting room's, with a larger picture. */
  date?: string;
  hasArrow?: boolean;
  /**
   * Has an effect only together with hasArrow. Without it the arrow takes the theme's secondary
   * colour.
   */
  arrowColor?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

/** An article in a short list: its picture, topic and title. */
export function ArticleRow({
  index,
  title = '',
  picture,
  category,
  date,
  hasArrow,
  arrowColor,
  onPress,
  style,
}: Props) {
  // Tests for undefined, not for content: an empty date still gives the larger picture and the
  // stretched text column, but prints no date line.
  const isDated = date !== undefined;
  return (
    <Pressable
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isPregnancyApp() && styles.framed,
        pressed && styles.pressed,
        style,
      ]}
    >
      {picture ? (
        <Image
          aria-hidden
          source={{ uri: serviceUrl(fullImageLink(picture)) }}
          resizeMode="cover"
          style={[styles.picture, isDated && styles.largePicture]}
        />
      ) : null}
      <View style={[styles.texts, isDated && styles.fromTop]}>
        {category ? (
          <Text testID={`categoryname_${index}`} style={styles.category}>{`في ${category}`}</Text>
        ) : null}
        <Text testID={`articleName_${index}`} numberOfLines={2} style={styles.title}>
          {html2Plain(title)}
        </Text>
        {date ? <Text style={styles.date}>{date}</Text> : null}
      </View>
      {hasArrow && <RowArrow color={arrowColor ?? themeValue('$secondaryColor')} />}
    </Pressable>
  );
}

/**
 * The date's automatic top margin pushes it to the bottom of the column. That works because
 * fromTop stretches a dated row's column to the full height of the row.
 */
const styles = createStyles({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  framed: { borderWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.8 },
  picture: { width: 80, height: 75, borderRadius: 10, backgroundColor: '$gray7' },
  largePicture: { width: 120, height: 85 },
  texts: { flex: 1 },
  fromTop: { alignSelf: 'stretch' },
  category: { color: '$pressedButton', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 23 },
  date: { marginTop: 'auto', color: '$gray3', fontSize: '$10n', lineHeight: 19 },
});
