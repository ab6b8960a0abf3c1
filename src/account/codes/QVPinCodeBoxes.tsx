import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, TextInput, ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { Input } from '#/ui/fields/Input';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';

export type QVPinCodeBoxesHandle = {
  showError(): void;
  removeError(): void;
  /** Empties the boxes. The focus and the error look stay. */
  clear(): void;
  /** Puts a whole code into the boxes, or its first digit into the box of that index. */
  fillBoxes(text: string, index: number): void;
  /** To the next digit. Nothing while the code is whole. */
  focus(): void;
};

type Props = {
  ref?: Ref<QVPinCodeBoxesHandle>;
  /** The number of boxes. */
  digits: number;
  editable?: boolean;
  /** Called once for each whole code. */
  onFilled: (digits: string[]) => void;
  style?: StyleProp<ViewStyle>;
};

/** The last digit is seen before anything happens with the code. */
const CHECK_DELAY = 300;

/** A box for each digit of a code. A code that is pasted, or offered by the phone, may land in any of them. */
export function QVPinCodeBoxes({ ref, digits, editable = true, onFilled, style }: Props) {
  const [code, setCode] = useState<string[]>(() => Array(digits).fill(''));
  const [isWrong, setIsWrong] = useState(false);
  const [focused, setFocused] = useState<number>();
  const inputs = useRef<(TextInput | null)[]>([]);
  // Digits can come faster than the boxes are drawn.
  const held = useRef(code);
  const check = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(check.current), []);

  // After a refused code the user types on without looking for the first box.
  const wasLocked = useRef(false);
  useEffect(() => {
    if (editable && wasLocked.current && held.current.every((digit) => digit === '')) {
      inputs.current[0]?.focus();
    }
    wasLocked.current = !editable;
  }, [editable]);

  const put = (next: string[]) => {
    held.current = next;
    setCode(next);
    clearTimeout(check.current);
    check.current = setTimeout(() => {
      if (next.every((digit) => digit !== '')) onFilled(next);
    }, CHECK_DELAY);
  };
  const putDigit = (index: number, digit: string) =>
    put(held.current.map((other, place) => (place === index ? digit : other)));

  const fillBoxes = (text: string, index: number) => {
    const typed = [...arabicNum(text).replace(/\D/g, '')];
    if (typed.length === digits) {
      put(typed);
      inputs.current[index]?.blur();
      return;
    }
    putDigit(index, typed[0] ?? '');
    if (typed.length === 0) return;
    if (index === digits - 1) inputs.current[index]?.blur();
    else if (held.current[index + 1] === '') inputs.current[index + 1]?.focus();
  };

  // A press on a box empties it, and this must not.
  const focus = () => inputs.current[held.current.indexOf('')]?.focus();
  const begin = (index: number) => {
    const firstEmpty = held.current.indexOf('');
    if (firstEmpty >= 0 && firstEmpty < index) return focus();
    setFocused(index);
    putDigit(index, '');
  };

  useImperativeHandle(ref, () => ({
    showError: () => setIsWrong(true),
    removeError: () => setIsWrong(false),
    clear: () => put(Array(digits).fill('')),
    fillBoxes,
    focus,
  }));

  return (
    <RowFromLeft style={[styles.row, style]}>
      {code.map((digit, index) => (
        <Input
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
          key={index}
          ref={(input) => {
            inputs.current[index] = input;
          }}
          testID={`container_digit_${index}`}
          accessibilityLabel={`${t('pinCodePlacehoder')}, ${index + 1} / ${digits}`}
          value={digit}
          editable={editable}
          keyboardType="number-pad"
          autoComplete="one-time-code"
          onChangeText={(text) => fillBoxes(text, index)}
          onFocus={() => begin(index)}
          onBlur={() => setFocused(undefined)}
          onKeyPress={({ nativeEvent }) => {
            const isBack = nativeEvent.key === 'Backspace' && held.current[index] === '';
            if (isBack) inputs.current[index - 1]?.focus();
          }}
          style={[styles.box, focused === index && styles.focused, isWrong && styles.wrong]}
        />
      ))}
    </RowFromLeft>
  );
}

const styles = createStyles({
  row: { justifyContent: 'center', gap: 8 },
  box: {
    flexGrow: 0,
    flexShrink: 1,
    width: 48,
    minHeight: 56,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 10,
    backgroundColor: 'white',
    color: '$gray1',
    fontFamily: '$fontBoldNew',
    fontSize: '$20n',
    textAlign: 'center',
  },
  focused: { borderColor: '$primaryColor', borderWidth: 2 },
  wrong: { borderColor: '$red4', color: '$red4' },
});
