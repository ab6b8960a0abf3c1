/*
 * Shows the search's filters as two scrolling rows of chips and turns presses into changes of the
 * search. The upper row holds the current type, unless it is 'all', and the chosen values; the
 * lower row holds what is on offer. Presses on types go to the parent's callback, because it shows
 * a loading state around the change, while other values are toggled on the search directly.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { hitTypes, isSearchType, type SearchType } from './searchTypes';
import type { InstantSearch } from './useInstantSearch';

type Props = { search: InstantSearch; callBack: (type: SearchType) => void };

/** What narrows the results down: a row of what is chosen above a row of what can be. */
export function QVSearchFilter({ search, callBack }: Props) {
  // With the server values ['drug', 'x'] in the list of all types, 'drug' is dropped and 'x' is
  // followed by the fixed types. 'drug' thus appears once, and no two chips share a key.
  const { type, chosen, toggle } = search;
  const isAll = type === 'all';
  // The server's values may be types as well. Each gets one chip, which stays in its place.
  const offered = isAll
    ? [...search.offered.filter((value) => !isSearchType(value)), ...hitTypes]
    : search.offered;

  // Pressing the chip of the current type leads back to 'all'. The lower row is keyed by type, so
  // a change of type mounts a new scroll view that starts at its beginning. Offered values are
  // translated in the list of all types and shown as received in the others.
  return (
    <View style={styles.rows}>
      {(!isAll || chosen.length > 0) && (
        <ChipRow testID="chosen_chips">
          {!isAll && <Chip isChosen label={t(`${type}Search`)} onPress={() => callBack('all')} />}
          {chosen.map((value) => (
            <Chip key={value} isChosen label={value} onPress={() => toggle(value)} />
          ))}
        </ChipRow>
      )}
      {offered.length > 0 && (
        <ChipRow key={type} testID="offered_chips">
          {offered.map((value) => (
            <Chip
              key={value}
              label={isAll ? t(`${value}Search`) : value}
              onPress={() => (isSearchType(value) ? callBack(value) : toggle(value))}
            />
          ))}
        </ChipRow>
      )}
    </View>
  );
}

/**
 * `handled` lets a chip receive the first tap while the keyboard is open; by default that tap
 * would just close the keyboard.
 */
function ChipRow({ testID, children }: { testID: string; children: ReactNode }) {
  return (
    <ScrollView
      testID={testID}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.row}
    >
      {children}
    </ScrollView>
  );
}

/**
 * The checked state is announced to screen readers, since the colour and the closing icon say it
 * to the eye alone. The pressable is 44 high around a chip of 36, which gives the finger more room
 * than is drawn.
 */
function Chip({
  label,
  isChosen = false,
  onPress,
}: {
  label: string;
  isChosen?: boolean;
  onPress: () => void;
}) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={isChosen}
      onPress={onPress}
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
    >
      <View style={[styles.chip, isChosen && styles.chosen]}>
        <Text style={[styles.label, isChosen && styles.chosenLabel]}>{label}</Text>
        {isChosen && <QVImage source="ic_green_close" tintColor="white" style={styles.close} />}
      </View>
    </Pressable>
  );
}

const styles = createStyles({
  rows: { marginTop: 6 },
  row: { flexGrow: 1, gap: 8, paddingHorizontal: 16 },
  target: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  chip: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 18,
    backgroundColor: 'white',
  },
  chosen: { paddingEnd: 8, borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  label: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  chosenLabel: { color: 'white', fontFamily: '$fontBoldNew' },
  close: { width: 18, height: 18 },
});
