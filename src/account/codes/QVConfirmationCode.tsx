import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  type TextInput,
  type TextInputProps,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Input } from '#/ui/fields/Input';

export type QVConfirmationCodeHandle = {
  clear(): void;
  /** The inputs of the cells, for an owner that moves the focus itself. */
  cells: readonly (TextInput | null)[];
};

type Props = Omit<TextInputProps, 'style'> & {
  ref?: Ref<QVConfirmationCodeHandle>;
  codeLength?: number;
  /** The right code, when the input is to compare by itself. */
  compareWithCode?: string;
  ignoreCase?: boolean;
  /** Gets the whole code; with `compareWithCode`, whether it is the right one and the code. */
  onFulfill?: ((code: string) => void) | ((isRight: boolean, code: string) => void);
  /** Gets what the cells hold whenever that has changed. */
  onCodeChange?: (code: string) => void;
  /** Where the cells stand in their row. Any other text spreads them over it. */
  inputPosition?: 'left' | 'center' | 'right' | (string & {});
  size?: number;
  space?: number;
  /** The look of a cell: a name of `looks`, or a style of its own. */
  className?: string | StyleProp<TextStyle>;
  cellBorderWidth?: number;
  /** Of the border of the cell in turn, and of the digits where they stand on a colour. */
  activeColor?: string;
  inactiveColor?: string;
  autoFocus?: boolean;
  /** The boxed look of the account's screens, which takes the place of `className`, `space` and `inputPosition`. */
  loginOrSignIn?: boolean;
  codeInputStyle?: StyleProp<TextStyle>;
  inputContainerStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

const looks: Record<string, (width: number) => TextStyle> = {
  clear: () => ({ borderWidth: 0 }),
  'border-box': (width) => ({ borderWidth: width }),
  'border-circle': (width) => ({ borderWidth: width, borderRadius: 50 }),
  'border-b': (width) => ({ borderBottomWidth: width }),
  'border-b-t': (width) => ({ borderTopWidth: width, borderBottomWidth: width }),
  'border-l-r': (width) => ({ borderLeftWidth: width, borderRightWidth: width }),
};

const positions: Record<string, ViewStyle['justifyContent']> = {
  left: 'flex-start',
  center: 'center',
  right: 'flex-end',
};

/** From here on the digits are smaller, to leave room for all. */
const LONG_CODE = 5;
/** Blanks and direction marks that come along with a copied code. */
const INVISIBLE = /[\s\u200E\u200F\u061C\u202A-\u202E\u2066-\u2069]/g;

/** A cell for each character of a code, filled in their order. */
export function QVConfirmationCode(props: Props) {
  const {
    ref,
    codeLength = 6,
    compareWithCode = '',
    ignoreCase = false,
    onFulfill,
    onCodeChange,
    inputPosition = 'center',
    size = 40,
    space = 8,
    className = 'border-box',
    cellBorderWidth = 1,
    activeColor = 'rgba(255, 255, 255, 1)',
    inactiveColor = 'rgba(255, 255, 255, 0.2)',
    autoFocus = true,
    loginOrSignIn = false,
    codeInputStyle,
    inputContainerStyle,
    containerStyle,
    ...inputProps
  } = props;
  const windowWidth = useWindowDimensions().width;
  const [code, setCode] = useState<string[]>(() => Array(codeLength).fill(''));
  const [current, setCurrent] = useState(0);
  const cells = useRef<(TextInput | null)[]>([]);
  // Characters can come faster than the cells are drawn.
  const held = useRef(code);

  const put = (next: string[]) => {
    held.current = next;
    setCode(next);
    onCodeChange?.(next.join(''));
  };
  const clear = () => {
    put(Array(codeLength).fill(''));
    setCurrent(0);
    cells.current[0]?.focus();
  };
  useImperativeHandle(ref, () => ({ clear, cells: cells.current }));

  const focus = (index: number) => {
    const firstEmpty = held.current.indexOf('');
    if (firstEmpty >= 0 && firstEmpty < index) {
      cells.current[firstEmpty]?.focus();
      return;
    }
    setCurrent(index);
    if (firstEmpty === index) return;
    put(held.current.map((character, place) => (place < index ? character : '')));
  };

  const complete = (whole: string) => {
    if (!compareWithCode) {
      (onFulfill as ((code: string) => void) | undefined)?.(whole);
      return;
    }
    const form = (text: string) => (ignoreCase ? text.toLowerCase() : text);
    const isRight = form(whole) === form(compareWithCode);
    (onFulfill as ((isRight: boolean, code: string) => void) | undefined)?.(isRight, whole);
    if (!isRight) clear();
  };

  const change = (index: number, typed: string) => {
    const text = typed.replace(INVISIBLE, '');
    const isWhole = text.length === codeLength;
    if (!isWhole && text.length !== 1) return;

    put(isWhole ? [...text] : held.current.map((other, place) => (place === index ? text : other)));
    if (!isWhole && index < codeLength - 1) {
      cells.current[index + 1]?.focus();
    } else {
      cells.current[index]?.blur();
      complete(held.current.join(''));
    }
  };

  const width = (windowWidth - 40) / (codeLength + 1);
  const isLong = codeLength >= LONG_CODE;
  const position = positions[inputPosition];
  const look = typeof className === 'string' ? looks[className]?.(cellBorderWidth) : className;

  return (
    <View
      style={[
        styles.row,
        isRTL() && styles.fromLeft,
        loginOrSignIn
          ? styles.boxes
          : { justifyContent: position ?? 'space-between', gap: position ? space : 0 },
        containerStyle,
      ]}
    >
      {code.map((character, index) => {
        const color = index === current ? activeColor : inactiveColor;
        return (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
            key={index}
            style={[loginOrSignIn && [styles.box, { borderColor: color }], inputContainerStyle]}
          >
            <Input
              editable
              keyboardType="name-phone-pad"
              selectionColor={activeColor}
              {...inputProps}
              ref={(input) => {
                cells.current[index] = input;
              }}
              testID={`enter_digit_${index}`}
              accessibilityLabel={`${t('pinCodePlacehoder')}, ${index + 1} / ${codeLength}`}
              autoFocus={autoFocus && index === 0}
              value={character}
              onFocus={() => focus(index)}
              onChangeText={(text) => change(index, text)}
              onKeyPress={({ nativeEvent }) => {
                const isBack = nativeEvent.key === 'Backspace' && held.current[index] === '';
                if (isBack) cells.current[index - 1]?.focus();
              }}
              style={[
                styles.character,
                { width, height: isLong ? 40 : size, fontSize: isLong ? 20 : 30 },
                loginOrSignIn ? styles.digit : [{ borderColor: color, color: activeColor }, look],
                codeInputStyle,
              ]}
            />
          </View>
        );
      })}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  // A code is read from left to right in Arabic too.
  fromLeft: { flexDirection: 'row-reverse' },
  boxes: { alignSelf: 'center', gap: 4 },
  box: { borderWidth: 1, borderRadius: 5 },
  character: { flexGrow: 0, textAlign: 'center' },
  digit: { color: '$gray1' },
});
