import { useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { Input } from '#/ui/fields/Input';

type Props = {
  placeholder?: string;
  /** The text to start with. */
  value?: string;
  onChangeText?: (text: string) => void;
  /** Puts a back arrow in the search icon's place. */
  onBackClick?: () => void;
  /** Without it, the cross focuses the field. */
  onCloseClick?: () => void;
};

/** A slim search field that covers the top of its parent until it is closed. */
export function QVSearchBar2(props: Props) {
  const { placeholder = t('floatSearchPlaceHolder'), onBackClick, onCloseClick } = props;
  const [text, setText] = useState(props.value ?? '');
  const input = useRef<TextInput>(null);
  const focus = () => input.current?.focus();

  return (
    <View style={styles.box}>
      {onBackClick ? (
        <IconButton icon={isRTL() ? 'navi_back_ar' : 'navi_back'} label={t('back')} onPress={onBackClick} />
      ) : (
        <IconButton icon="ic_search" label={t('search')} onPress={focus} />
      )}
      <Input
        ref={input}
        testID="FloatSearchBar2"
        placeholder={placeholder}
        editable
        inputMode="search"
        returnKeyType="search"
        value={text}
        onChangeText={(next) => {
          setText(next);
          props.onChangeText?.(next);
        }}
      />
      <IconButton icon="ic_close" label={t('close')} size={14} onPress={onCloseClick ?? focus} />
    </View>
  );
}

const styles = createStyles({
  box: {
    position: 'absolute',
    top: 0,
    start: 16,
    end: 16,
    zIndex: 5,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 12,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
});
