/*
 * Shows persons side by side in a sliding band, where a swipe or a tap chooses one. Both ways end
 * in onChoose, and nothing is remembered here: the choice shows only once the parent passes it
 * back as shownId.
 */
import { useWindowDimensions, View } from 'react-native';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { createStyles } from '#/core/theme/styles';
import { givenName } from '#/core/utils/people';
import { ageText } from '#/phr/shared/age';
import { Pressable } from '#/ui/buttons/Pressable';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';

const MARGINS = 40;
/**
 * A slide's part of the width left after the margins. A window 400 wide gives (400 - 40) * 0.3 =
 * 108.
 */
const SLIDE_SHARE = 0.3;

type Props = { persons: PhrPerson[]; shownId?: PhrId; onChoose: (person: PhrPerson) => void };

/** The member and their children, to choose by a swipe or a tap. None stands out while somebody else is shown. */
export function PersonsBand({ persons, shownId, onChoose }: Props) {
  const { width } = useWindowDimensions();
  // Compared as strings, so 12 and '12' are the same person. Without a match this is -1, which
  // equals no place, so nobody is marked, while the list itself is given 0 as its index.
  const shown = persons.findIndex(({ phr_id }) => String(phr_id) === String(shownId));
  // A swipe may report a place that has no person, which is ignored.
  return (
    <View style={styles.band}>
      <SnapList
        items={persons}
        index={Math.max(shown, 0)}
        slideWidth={(width - MARGINS) * SLIDE_SHARE}
        onChange={(place) => persons[place] && onChoose(persons[place])}
        renderItem={(person, place) => (
          <Pressable
            accessibilityRole="radio"
            aria-checked={place === shown}
            onPress={() => onChoose(person)}
            style={[styles.person, place === shown && styles.shown]}
          >
            <Text numberOfLines={1} style={[styles.name, place === shown && styles.shownName]}>
              {givenName(person.name)}
            </Text>
            <Text numberOfLines={1} style={[styles.age, place === shown && styles.shownAge]}>
              {ageText(person.date_of_birth)}
            </Text>
          </Pressable>
        )}
      />
    </View>
  );
}

const styles = createStyles({
  band: { paddingVertical: 8, backgroundColor: '$componentBackground' },
  person: { minHeight: 56, alignItems: 'center', justifyContent: 'center', padding: 4, borderRadius: 12 },
  shown: { backgroundColor: 'white' },
  name: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  shownName: { color: '$primaryDark' },
  age: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  shownAge: { color: '$gray2' },
});
