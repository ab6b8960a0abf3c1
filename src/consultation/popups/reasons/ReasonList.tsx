/*
 * Draws reasons as checkboxes in one of four looks. It keeps no selection of its own: a press
 * hands the whole reason to onToggle, and the ticks change when the parent passes new ids in
 * selected.
 */
import { View } from 'react-native';
import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import type { ReasonOption } from './reasonOptions';

type Look = 'cards' | 'programme' | 'rows' | 'boxes';

type Props = {
  reasons: ReasonOption[];
  /**
   * Ids of reasons, not positions in the list.
   */
  selected: number[];
  onToggle: (reason: ReasonOption) => void;
  look: Look;
};

/**
 * The record is typed by Look, so a new look without an icon doesn't compile. It is built at each
 * call, which asks pregnancyValue afresh.
 */
function tickOf(look: Look): IconName {
  const ticks: Record<Look, IconName> = {
    cards: pregnancyValue('ic_donePregnancy', 'ic_doneSb'),
    programme: 'ic_done',
    rows: 'ic_radio_circle_checked',
    boxes: pregnancyValue('ic_check_box_preg', 'ic_check_new'),
  };
  return ticks[look];
}

/** Reasons to tick, any number of them. */
export function ReasonList({ reasons, selected, onToggle, look }: Props) {
  const isCard = look === 'cards' || look === 'programme';
  const isBox = look === 'boxes';
  // A programme is blue, boxes take the primary colour, cards and rows the second one. A ticked
  // card's border shares the colour of its tick.
  const tint = themeValue(look === 'programme' ? '$blue6' : isBox ? '$primaryColor' : '$primaryColor2');

  return (
    <View style={isCard && styles.cards}>
      {reasons.map((reason, index) => {
        const isTicked = selected.includes(reason.reasonId);
        // The testID counts the position, not the reasonId: the first row is 'reason0' among boxes
        // and 'reason_0' in the other looks.
        return (
          <Pressable
            key={reason.reasonId}
            testID={isBox ? `reason${index}` : `reason_${index}`}
            accessibilityRole="checkbox"
            accessibilityLabel={reason.reasonText}
            aria-checked={isTicked}
            onPress={() => onToggle(reason)}
            style={({ pressed }) => [
              styles.row,
              isCard && styles.card,
              isCard && isTicked && { borderColor: tint },
              pressed && styles.pressed,
            ]}
          >
            {isTicked ? (
              <QVImage source={tickOf(look)} tintColor={tint} style={styles.tick} />
            ) : (
              <View style={[styles.empty, isBox && styles.square]} />
            )}
            <Text style={styles.text}>{reason.reasonText}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * An empty mark of 22 with a margin of 1 on each side takes the same 24 as the tick, so the text
 * doesn't shift on ticking. A radius of 11 makes it round, and square lowers that to 5.
 */
const styles = createStyles({
  cards: { gap: 8 },
  row: { minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  card: {
    minHeight: 52,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.7 },
  tick: { width: 24, height: 24 },
  empty: { width: 22, height: 22, margin: 1, borderWidth: 1.5, borderColor: '$gray4', borderRadius: 11 },
  square: { borderRadius: 5 },
  text: { flex: 1, fontSize: '$14n', lineHeight: 24 },
});
