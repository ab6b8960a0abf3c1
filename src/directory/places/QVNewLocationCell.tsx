/*
 * Draws one place as a row of a list and opens its profile when pressed. A place with a stock
 * picture gets the icon of its kind, and the same icon travels with the route so that the profile
 * can show it too.
 */
import { View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { DirectoryLocation } from '#/core/records/directory';
import { localName } from '#/core/text/localName';
import { createStyles } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { Picture } from '#/directory/Picture';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  item: DirectoryLocation;
  /** Where the place is, for one that does not say so itself. */
  location: string;
  /**
   * Counted from 0 and used only in the test ids, which count from 1.
   */
  index: number;
  placeholderImage: IconName;
};

/** A hospital, a laboratory or a pharmacy in a list. */
export function QVNewLocationCell({ item, location, index, placeholderImage }: Props) {
  // For a picture of the place's own this stays undefined, and the profile is then opened without
  // a placeholder.
  const icon = isStockPicture(item.image_url) ? placeholderImage : undefined;
  // The line under the name needs both the country and the city of the record. If one is missing,
  // the whole line comes from `location`, so a record with a city but no country shows the text of
  // the list and not half a line.
  return (
    <Pressable
      testID={`pharmacy_${index + 1}`}
      onPress={() => pushScreen('QVDaleelDetails', { locationId: item.id, placeholderImage: icon })}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Picture url={item.image_url} icon={icon} size={57} />
      <View style={styles.lines}>
        <Text testID={`list_${index + 1}`} style={styles.name}>
          {localName(item)}
        </Text>
        <Text testID={`location_${index + 1}`} style={styles.detail}>
          {item.country && item.city ? `${localName(item.country)} - ${localName(item.city)}` : location}
        </Text>
        {item.address ? <Text style={styles.detail}>{item.address}</Text> : null}
      </View>
      <RowArrow />
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: '$gray6',
  },
  pressed: { opacity: 0.7 },
  lines: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
});
