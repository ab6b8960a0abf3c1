import { useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import type { Position } from '#/platform/place/positionAnswer';
import { positionOf, type Suggestion, suggestPlaces } from '#/store/shared/geocoding';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { Text } from '#/ui/text/Text';

const SHORTEST_SEARCH = 2;
const TYPING_PAUSE_MS = 300;

/** The search box over the map, with its suggestions. */
export function PlaceSearch({ onPlace }: { onPlace: (position: Position) => void }) {
  const [box, setBox] = useState({ text: '', isTyped: false });
  const [suggestions, setSuggestions] = useState<Suggestion[]>([]);
  const wanted = box.isTyped && box.text.length >= SHORTEST_SEARCH ? box.text : '';

  useEffect(() => {
    if (!wanted) return setSuggestions([]);
    let isLatest = true;
    const ask = () => suggestPlaces(wanted).then((found) => isLatest && setSuggestions(found));
    const timer = setTimeout(ask, TYPING_PAUSE_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [wanted]);

  const [take] = useAction(async (suggestion: Suggestion) => {
    const position = await positionOf(suggestion);
    if (!position) return;
    onPlace(position);
    Keyboard.dismiss();
    setBox({ text: suggestion.description, isTyped: false });
  });

  return (
    <View style={styles.area}>
      <QVSearchBar3
        testID="place_search"
        placeholder={t('SearchForAddress')}
        autoFocus={device.os === 'ios'}
        onChangeText={(text) => setBox({ text, isTyped: true })}
        extraProps={{ value: box.text }}
      />
      <View style={styles.list}>
        {suggestions.map((suggestion) => (
          <Pressable
            key={suggestion.place_id}
            accessibilityLabel={suggestion.description}
            onPress={() => take(suggestion)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <Text numberOfLines={2} style={styles.description}>
              {suggestion.description}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  area: { position: 'absolute', top: 12, start: 16, end: 16, gap: 6, pointerEvents: 'box-none' },
  list: { overflow: 'hidden', borderRadius: 14, backgroundColor: 'white' },
  row: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 4 },
  pressed: { backgroundColor: '$gray7' },
  description: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
