/*
 * Lays topics out as round pictures with a checkbox in the corner. No selection is held here:
 * `chosenIds` decides which tiles are ticked, and a press only reports the topic's id through
 * `onToggle`. A tile therefore changes once the parent passes a new list.
 */
import { Image, View } from 'react-native';
import type { SubCategory } from '#/core/records/content';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = { topics: SubCategory[]; chosenIds: number[]; onToggle: (id: number) => void };

/** Health topics to tick, three in a row. */
export function InterestTiles({ topics, chosenIds, onToggle }: Props) {
  // A floor under the tiles' width of 33%. If it comes to 60, a row of 150 would give 49.5 to each
  // tile, so they take 60 instead and only two fit in a row.
  const minWidth = useGrown(60);
  return (
    <View style={styles.tiles}>
      {topics.map(({ sub_category_id: id, name, imageUrl }, place) => {
        const isOn = chosenIds.includes(id);
        return (
          <Pressable
            key={id}
            testID={`interestItem_${place}`}
            accessibilityRole="checkbox"
            accessibilityLabel={name}
            aria-checked={isOn}
            onPress={() => onToggle(id)}
            style={[styles.tile, { minWidth }]}
          >
            <View style={[styles.ring, isOn && styles.chosenRing]}>
              <Image source={imageUrl ? { uri: serviceUrl(imageUrl) } : undefined} style={styles.picture} />
              <View style={[styles.box, !isOn && styles.emptyBox]}>
                {isOn && <QVImage source="ic_checkbox_checked" style={styles.tick} />}
              </View>
            </View>
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The ring's radius follows from the picture: 70 plus 2 of padding and 2 of border on both sides
 * makes 78, and half of that is 39. The border is there but transparent on tiles that are not
 * chosen, so ticking one does not shift the layout.
 */
const styles = createStyles({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 12 },
  tile: { width: '33%', alignItems: 'center', gap: 4, paddingHorizontal: 2 },
  ring: { padding: 2, borderWidth: 2, borderColor: 'transparent', borderRadius: 39 },
  chosenRing: { borderColor: '$primaryColor' },
  picture: { width: 70, height: 70, borderRadius: 35, backgroundColor: '$gray7' },
  box: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: 22,
    height: 22,
    borderRadius: 5,
    backgroundColor: 'white',
  },
  emptyBox: { borderWidth: 1, borderColor: '$gray4' },
  tick: { width: 22, height: 22 },
  name: { color: '$gray2', fontSize: '$11n', lineHeight: 20, textAlign: 'center' },
});
