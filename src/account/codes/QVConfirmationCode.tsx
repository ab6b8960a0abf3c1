import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type TextInput, useWindowDimensions } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Input } from '#/ui/fields/Input';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';

export type QVConfirmationCodeHandle = { clear(): void };

type Props = {
  ref?: Ref<QVConfirmationCodeHandle>;
  codeLength: number;
  /** Gets the whole code. */
  onFulfill: (code: string) => void;
  /** Gets what the cells hold whenever that has changed. */
  onCodeChange: (code: string) => void;
};

/** From here on the digits are smaller, to leave room for all. */
const LONG_CODE = 5;
/** Blanks and direction marks that come along with a copied code. */
const INVISIBLE = /[\s\u200E\u200F\u061C\u202A-\u202E\u2066-\u2069]/g;

/** A cell for each character of a code, filled in their order. */
export function QVConfirmationCode({ ref, codeLength, onFulfill, onCodeChange }: Props) {
  const windowWidth = useWindowDimensions().width;
  const [code, setCode] = useState<string[]>(() => Array(codeLength).fill(''));
  const [current, setCurrent] = useState(0);
  const cells = useRef<(TextInput | null)[]>([]);
  // Characters can come faster than the cells are drawn.
  const held = useRef(code);

  const put = (next: string[]) => {
    held.current = next;
    setCode(next);
    onCodeChange(next.join(''));
  };
  useImperativeHandle(ref, () => ({
    clear() {
      put(Array(codeLength).fill(''));
      setCurrent(0);
      cells.current[0]?.focus();
    },
  }));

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

  const change = (index: number, typed: string) => {
    const text = typed.replace(INVISIBLE, '');
    const isWhole = text.length === codeLength;
    if (!isWhole && text.length !== 1) return;

    put(isWhole ? [...text] : held.current.map((other, place) => (place === index ? text : other)));
    if (!isWhole && index < codeLength - 1) {
      cells.current[index + 1]?.focus();
    } else {
      cells.current[index]?.blur();
      onFulfill(held.current.join(''));
    }
  };

  const width = (windowWidth - 40) / (codeLength + 1);
  const fontSize = codeLength < LONG_CODE ? 30 : 20;
  return (
    <RowFromLeft style={styles.row}>
      {code.map((character, index) => (
        <Input
          // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
          key={index}
          ref={(input) => {
            cells.current[index] = input;
          }}
          // A refused code gives the focus back while its check still runs.
          editable
          testID={`enter_digit_${index}`}
          accessibilityLabel={`${t('pinCodePlacehoder')}, ${index + 1} / ${codeLength}`}
          keyboardType="phone-pad"
          textContentType="oneTimeCode"
          autoComplete="one-time-code"
          autoFocus={index === 0}
          value={character}
          onFocus={() => focus(index)}
          onChangeText={(text) => change(index, text)}
          onKeyPress={({ nativeEvent }) => {
            const isBack = nativeEvent.key === 'Backspace' && held.current[index] === '';
            if (isBack) cells.current[index - 1]?.focus();
          }}
          style={[styles.cell, { width, fontSize }, index === current && styles.current]}
        />
      ))}
    </RowFromLeft>
  );
}

const styles = createStyles({
  row: { alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  cell: {
    flexGrow: 0,
    borderWidth: 1,
    borderColor: '#DCDDE2',
    borderRadius: 5,
    backgroundColor: 'white',
    color: '$gray1',
    textAlign: 'center',
  },
  current: { borderColor: '$primaryColor' },
});
