import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  type TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { Input } from './Input';

/** Only `change` calls `onChange`. */
export type QVPlainInputHandle = {
  get(): string;
  set(value: string | number): void;
  add(text: string | number): void;
  clear(): void;
  change(value: string | number): void;
  focus(): void;
  blur(): void;
};

type Props = Omit<TextInputProps, 'onChange' | 'value' | 'style' | 'placeholder'> & {
  ref?: Ref<QVPlainInputHandle>;
  initialValue?: string | number;
  /** Gets the typed text, or the value that `change` was called with. */
  onChange?(value: string | number): void;
  placeHolder?: string;
  inputStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A bare text field that a screen drives by its reference. */
export function QVPlainInput({ ref, initialValue = '', onChange, placeHolder, inputStyle, ...props }: Props) {
  const { containerStyle, ...inputProps } = props;
  const [text, setText] = useState(String(initialValue));
  const input = useRef<TextInput>(null);
  // Two calls in a row must each see what the one before did.
  const held = useRef(text);

  const set = (value: string | number) => {
    held.current = String(value);
    setText(held.current);
  };
  const change = (value: string | number) => {
    set(value);
    onChange?.(value);
  };

  useImperativeHandle(ref, () => ({
    get: () => held.current,
    set,
    add: (addition) => set(held.current + addition),
    clear: () => set(''),
    change,
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
  }));

  return (
    <View style={containerStyle}>
      <Input
        autoCapitalize="none"
        returnKeyType="done"
        {...inputProps}
        ref={input}
        value={text}
        onChangeText={change}
        placeholder={placeHolder}
        style={inputStyle}
      />
    </View>
  );
}
