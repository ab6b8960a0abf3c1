import { type Ref, useId } from 'react';
import { Platform, TextInput, type TextInputProps, View } from 'react-native';

import { visibleText } from '#/core/text/visibleText';
import { createStyles, themeValue } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { isRTL } from '#/platform/language';
import { useIsSending } from '#/ui/hooks/useAction';

export const ADDRESS_KEYBOARDS = ['email-address', 'url'];

type Props = TextInputProps & { ref?: Ref<TextInput> };

/**
 * The platform's text field in the app's font. While its form is on its way it takes no text, unless it is said to be
 * `editable`, as a search or a chat is that goes on meanwhile.
 */
export function Input({ style, ...props }: Props) {
  const isHeld = useIsSending();
  const isAddress = ADDRESS_KEYBOARDS.includes(props.keyboardType ?? '');
  // For browsers: they take the direction from the text, and would draw an Arabic hint from left to right.
  const direction = { dir: props.value ? 'auto' : isRTL() ? 'rtl' : 'ltr' };
  const name = props.accessibilityLabel ?? props.placeholder;
  const label = useId();
  const isAndroid = Platform.OS === 'android';
  return (
    <>
      {/* Of a field with a text, Android says that text and what labels it, and not its own name. */}
      {isAndroid && name && props.value && !props.secureTextEntry ? (
        <View
          nativeID={label}
          accessibilityLabel={name}
          importantForAccessibility="no"
          style={styles.label}
        />
      ) : null}
      <TextInput
        placeholderTextColor={themeValue('$gray3')}
        selectionColor={themeValue('$primaryColor')}
        autoCorrect={false}
        {...direction}
        {...props}
        accessibilityLabel={name}
        accessibilityLabelledBy={isAndroid ? label : undefined}
        onChangeText={(text) => props.onChangeText?.(isAddress ? arabicNum(visibleText(text)) : text)}
        editable={props.editable ?? !isHeld}
        style={[styles.input, style]}
      />
    </>
  );
}

const styles = createStyles({
  label: { position: 'absolute', width: 1, height: 1, pointerEvents: 'none' },
  input: {
    flexGrow: 1,
    flexShrink: 1,
    minWidth: 0,
    // Android asks for more, and gives a text field no touch area beyond its box.
    minHeight: Platform.OS === 'android' ? 48 : 44,
    // The font sits high in its line.
    paddingTop: 4,
    paddingBottom: 0,
    paddingHorizontal: 0,
    color: '$gray2',
    fontFamily: '$fontRegularNew',
    fontSize: '$12n',
    textAlign: '$defaultTextFieldAlign',
    // A browser's own mark; the box around the field shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
