/*
 * Draws a sideways scrolling row of chips without holding the selection. A press works out the new
 * selection from the current prop and hands it to the parent, and the chips change their look when
 * it comes back as a prop.
 */
import { ScrollView, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { SubCategory } from '#/core/records/content';
import { createStyles } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

type Props = {
  interests: SubCategory[];
  /** The ids of the chosen ones. */
  sub_category_id: number[];
  /**
   * Receives the whole new selection, not just the pressed id: with nothing chosen, pressing 9
   * gives [9].
   */
  onPress: (selection: number[]) => void;
};

/** The member's interests as chips to choose among. */
export function QVMemberInterest({ interests, sub_category_id: selection, onPress }: Props) {
  const toggle = (interest: SubCategory) => {
    // The English name is recorded whatever language is displayed, so an interest isn't counted
    // under two names.
    trackEvent(' Interest Clicked', { name: interest.name_english });
    onPress(toggled(selection, interest.sub_category_id));
  };
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {interests.map((interest) => {
        // A strict comparison: an id held as the string "9" would not mark the chip of 9.
        const isChosen = selection.includes(interest.sub_category_id);
        return (
          <Pressable
            key={interest.sub_category_id}
            accessibilityRole="checkbox"
            aria-checked={isChosen}
            onPress={() => toggle(interest)}
            style={styles.place}
          >
            <View style={[styles.chip, isChosen && styles.filled]}>
              <Text style={[styles.name, isChosen && styles.filledName]}>
                {interest.name || (isRTL() ? interest.name_arabic : interest.name_english)}
              </Text>
            </View>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * The pressable area is 44 high around a chip of 34, and a radius of 17, half of that, rounds the
 * ends fully.
 */
const styles = createStyles({
  row: { gap: 8, paddingEnd: 16 },
  place: { minHeight: 44, justifyContent: 'center' },
  chip: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: '$gray5',
  },
  filled: { borderColor: '$pressedButton', backgroundColor: '$pressedButton' },
  name: { color: '$gray2', fontSize: '$11n' },
  filledName: { color: 'white' },
});
