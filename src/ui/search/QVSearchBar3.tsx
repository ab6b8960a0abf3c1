/*
 * Draws a search field that keeps its own text and reports changes to the caller. The bar itself
 * only tracks whether the field has focus, which colours the border and lays a pressable area
 * behind the box that closes the keyboard. The icon doesn't start a search; it puts the cursor in
 * the field through `input`.
 */
import { useRef, useState } from 'react';
import {
  Keyboard,
  type StyleProp,
  type TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { Input } from '#/ui/fields/Input';

type Props = {
  placeholder?: string;
  /** The text to start with; afterwards the field keeps what the user types. */
  defaultValue?: string;
  autoFocus?: boolean;
  onChangeText?: (text: string) => void;
  onFocus?: () => void;
  /** For the directory: the icon stands at the end of the line in both languages. */
  daleel?: boolean;
  styleButton?: StyleProp<ViewStyle>;
  searchBarInnerContainer?: StyleProp<ViewStyle>;
  /** For the platform's text field; a screen makes the bar a button that opens another screen with them. */
  extraProps?: TextInputProps;
  testID?: string;
};

/** The rounded search field over a list. */
export function QVSearchBar3(props: Props) {
  // An empty `testID` becomes undefined on the box and the field alike; "find" would give "find"
  // and "find_txt".
  const { placeholder = t('floatSearchPlaceHolder'), testID = '' } = props;
  const [focused, setFocused] = useState(false);
  const input = useRef<TextInput>(null);

  return (
    <View style={[styles.area, props.styleButton]}>
      {focused && (
        <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.beside} />
      )}
      <View
        testID={testID || undefined}
        style={[
          styles.box,
          focused && styles.focused,
          !props.daleel && !isRTL() && styles.iconAtLeft,
          props.searchBarInnerContainer,
        ]}
      >
        <Input
          ref={input}
          testID={testID ? `${testID}_txt` : undefined}
          placeholder={placeholder}
          editable
          inputMode="search"
          returnKeyType="search"
          defaultValue={props.defaultValue}
          autoFocus={props.autoFocus}
          onChangeText={props.onChangeText}
          onFocus={() => {
            // `extraProps` are spread after this handler, so an `onFocus` among them replaces it,
            // and neither `focused` nor the caller's own `onFocus` is then served.
            setFocused(true);
            props.onFocus?.();
          }}
          onBlur={() => setFocused(false)}
          style={styles.input}
          {...props.extraProps}
        />
        <IconButton icon="ic_search_reskin" label={t('search')} onPress={() => input.current?.focus()} />
      </View>
    </View>
  );
}

/**
 * `area` takes no touches itself, so those next to the box reach what lies beneath, except while
 * `beside` is there to catch them. `iconAtLeft` is needed in left-to-right languages only: a row
 * running right to left already ends, with its icon, on the left.
 */
const styles = createStyles({
  area: { pointerEvents: 'box-none' },
  beside: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  box: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 25,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
  focused: { borderColor: '$primaryColor' },
  input: { paddingHorizontal: 10 },
  iconAtLeft: { flexDirection: 'row-reverse' },
});
