import { type Ref, useId, useState } from 'react';
import type { StyleProp, TextInput, TextInputProps, TextStyle } from 'react-native';
import { noteTyping } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { KeyboardBar } from '#/platform/views/keyboard';
import { ADDRESS_KEYBOARDS, Input } from './Input';

export type FieldInputProps = {
  /** Leaves the height to `textStyle`. */
  disableAutoHeight?: boolean;
  disabled?: boolean;
  /** For texts that are Arabic in both languages. */
  forceRTL?: boolean;
  /** Leaves out the "Done" bar over an iPhone's keyboard. */
  disableKeyboard?: boolean;
  textStyle?: StyleProp<TextStyle>;
};

type Props = FieldInputProps &
  Omit<TextInputProps, 'style'> & { ref: Ref<TextInput>; value: string; caretColor: string };

const MIN_HEIGHT = 50;
/** Smaller changes of the content's height would make the field tremble while one types. */
const HEIGHT_STEP = 10;
/** Numbers and addresses are read from left to right in Arabic too. */
const LATIN_KEYBOARDS = ['numeric', 'number-pad', 'decimal-pad', 'phone-pad', 'email-address', 'url'];

/** The part of a form field in which one types. */
export function FieldInput(props: Props) {
  const { disableAutoHeight, disabled, forceRTL, disableKeyboard, textStyle, caretColor, ...input } = props;
  const { value, multiline, keyboardType = 'default' } = input;
  const isAddress = ADDRESS_KEYBOARDS.includes(keyboardType);
  const [contentHeight, setContentHeight] = useState(0);
  const keyboardBar = useId();

  const height = multiline ? Math.max(contentHeight + 8, MIN_HEIGHT) : MIN_HEIGHT;
  return (
    <>
      <Input
        maxLength={1000}
        {...input}
        onChangeText={(text) => {
          noteTyping();
          input.onChangeText?.(text);
        }}
        editable={disabled ? false : input.editable}
        selectionColor={caretColor}
        cursorColor={caretColor}
        submitBehavior={multiline ? 'newline' : 'blurAndSubmit'}
        returnKeyType="next"
        autoCorrect={false}
        spellCheck={false}
        autoCapitalize={input.autoCapitalize ?? (isAddress ? 'none' : 'sentences')}
        selectTextOnFocus={false}
        caretHidden={false}
        underlineColorAndroid="transparent"
        inputAccessoryViewID={disableKeyboard ? undefined : keyboardBar}
        onContentSizeChange={(event) => {
          const reported = event.nativeEvent.contentSize.height;
          if (Math.abs(reported - contentHeight) >= HEIGHT_STEP) setContentHeight(reported);
        }}
        style={[
          value !== '' && LATIN_KEYBOARDS.includes(keyboardType) && styles.latin,
          forceRTL && [styles.arabic, { textAlign: 'right' }],
          multiline && styles.severalLines,
          !disableAutoHeight && (multiline ? { height } : { minHeight: height }),
          disabled && styles.disabled,
          textStyle,
        ]}
      />
      {!disableKeyboard && <KeyboardBar id={keyboardBar} doneLabel={t('done')} />}
    </>
  );
}

const styles = createStyles({
  latin: { direction: 'ltr' },
  arabic: { fontFamily: '$fontRegularNew' },
  severalLines: { paddingTop: 14, paddingBottom: 10, lineHeight: 24, textAlignVertical: 'top' },
  disabled: { color: '$gray4' },
});
