import { useEffect, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { ageText } from '#/phr/shared/age';
import { shortName } from '#/phr/shared/shortName';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { useToday } from '#/ui/hooks/useToday';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';

const TAP_DELAY = 250;

type Props = { persons: PhrPerson[]; shownId?: PhrId; onChoose: (person: PhrPerson) => void };

/** Some of the family side by side. The one in the middle is the one that the page is about. */
export function PersonCarousel({ persons, shownId, onChoose }: Props) {
  const { width } = useWindowDimensions();
  const leastWidth = useGrown(60);
  const day = useToday();
  const tap = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(tap.current), []);
  if (persons.length === 0) return null;

  const shownPlace = persons.findIndex(({ phr_id }) => isSameId(phr_id, shownId));
  const choose = (place: number) => {
    const person = persons[place];
    if (person) onChoose(person);
  };
  const chooseSoon = (place: number) => {
    clearTimeout(tap.current);
    tap.current = setTimeout(() => choose(place), TAP_DELAY);
  };

  return (
    <SnapList
      // A page that stays open for days tells new ages.
      key={day}
      items={persons}
      index={Math.max(shownPlace, 0)}
      onChange={choose}
      slideWidth={Math.max((width - 40) * 0.3, leastWidth)}
      renderItem={({ phr_id, name, date_of_birth }, place) => (
        <Pressable
          testID={`child_${phr_id}`}
          accessibilityRole="radio"
          isField={false}
          aria-checked={place === shownPlace}
          onPress={() => chooseSoon(place)}
          style={[styles.item, place === shownPlace && styles.shownItem]}
        >
          <Text numberOfLines={1} style={[styles.name, place === shownPlace && styles.shownName]}>
            {shortName(name)}
          </Text>
          <Text numberOfLines={1} style={styles.age}>
            {ageText(date_of_birth)}
          </Text>
        </Pressable>
      )}
    />
  );
}

const styles = createStyles({
  item: {
    minHeight: 60,
    justifyContent: 'center',
    padding: 6,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
  },
  shownItem: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  name: {
    color: '$gray3',
    fontFamily: '$fontBoldNew',
    fontSize: '$14n',
    lineHeight: 26,
    textAlign: 'center',
  },
  shownName: { color: '$primaryDark' },
  age: { color: '$gray2', fontSize: '$11n', lineHeight: 20, textAlign: 'center' },
});
