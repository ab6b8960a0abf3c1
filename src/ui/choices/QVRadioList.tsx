import { type ReactNode, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { RoundMark } from './RoundMark';

type Row<Value> = {
  value: Value;
  label?: string;
  /** Icon look: drawn in place of the label. */
  textBox?: ReactNode;
};

type Props<Value> = {
  data: Row<Value>[];
  /** The number 0 and the text "0" are two values. */
  defaultValue?: Value;
  onValueChange?: (value: Value) => void;
  mode?: 'icon' | string;
  /** The next two count in the icon look. The first replaces the look of a row. */
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Large rows to choose one from. */
export function QVRadioList<Value>(props: Props<Value>) {
  const { data, defaultValue, onValueChange, mode, style, containerStyle } = props;
  const [selected, setSelected] = useState(defaultValue);
  const withIcons = mode === 'icon';
  const rowStyle = [styles.row, pregnancyValue(styles.borderedRow, undefined)];

  return (
    <View accessibilityRole="radiogroup" style={withIcons && containerStyle}>
      {data.map(({ value, label, textBox }) => {
        const isSelected = value === selected;
        return (
          <Pressable
            key={`${typeof value} ${value}`}
            accessibilityRole="radio"
            accessibilityLabel={label}
            aria-checked={isSelected}
            onPress={() => {
              setSelected(value);
              onValueChange?.(value);
            }}
            style={({ pressed }) => [(withIcons && style) || rowStyle, pressed && styles.pressed]}
          >
            {withIcons ? (
              <IconMark selected={isSelected} />
            ) : (
              <RoundMark selected={isSelected} icon="ic_check5" size={18} color="#CCCCCC" />
            )}
            {(withIcons && textBox) || <Text style={styles.label}>{label}</Text>}
          </Pressable>
        );
      })}
    </View>
  );
}

function IconMark({ selected }: { selected: boolean }) {
  return (
    <QVImage
      source={selected ? 'ic_radio_selected_new' : 'ic_radio_unchecked'}
      tintColor={themeValue(selected ? '$primaryColor' : '$gray5')}
      style={styles.iconMark}
    />
  );
}

const styles = createStyles({
  row: {
    width: '100%',
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 10,
    paddingHorizontal: 16,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'white',
  },
  borderedRow: { borderWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.6 },
  iconMark: { width: 24, height: 24 },
  label: { flex: 1, paddingVertical: 8, marginHorizontal: 15, color: '$gray2', fontSize: '$14n' },
});
