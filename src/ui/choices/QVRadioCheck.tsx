import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { RadioButton } from './RadioButton';
import { contentOf, type RadioEntry, select, validate } from './radioEntries';

type Props<Value> = {
  radioButtons: RadioEntry<Value>[];
  /** Gets the whole list after each change, every entry with its `selected` flag. */
  onPress?: (entries: RadioEntry<Value>[]) => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A choice of one among a few. The `selected` flags are kept in the records that the screen hands over. */
export function QVRadioCheck<Value = string>({ radioButtons, onPress, containerStyle }: Props<Value>) {
  const [group, setGroup] = useState(() => groupOf(radioButtons));
  if (group.given !== radioButtons && group.content !== contentOf(radioButtons))
    setGroup(groupOf(radioButtons));

  const press = (index: number) => {
    const entry = group.given[index];
    if (!entry || !select(group.given, entry)) return;
    setGroup({ ...group, shown: copiesOf(group.given) });
    onPress?.(group.given);
  };

  return (
    <View style={styles.outer}>
      <View accessibilityRole="radiogroup" style={containerStyle}>
        {group.shown.map((entry, index) => (
          <RadioButton key={entry.label} data={entry} onPress={() => press(index)} />
        ))}
      </View>
    </View>
  );
}

function groupOf<Value>(given: RadioEntry<Value>[]) {
  const content = contentOf(given);
  return { given, content, shown: copiesOf(validate(given)) };
}

/** What is drawn: the records change in place, which a drawn view would not notice. */
function copiesOf<Value>(entries: RadioEntry<Value>[]): RadioEntry<Value>[] {
  return entries.map((entry) => ({ ...entry }));
}

const styles = createStyles({ outer: { alignItems: 'center' } });
