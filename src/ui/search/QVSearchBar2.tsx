/*
 * Lays a search field with a back and a close button over its parent, by absolute position. The
 * text lives in the bar's own state and is reported to the parent on each change. Neither button
 * empties the field or hides the bar: both just call the parent, which has to take the bar away.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { Input } from '#/ui/fields/Input';

type Props = {
  placeholder: string;
  /** The text to start with. */
  value: string;
  onChangeText: (text: string) => void;
  onBackClick: () => void;
  onCloseClick: () => void;
};

/** A slim search field that covers a title bar until it is closed. */
export function QVSearchBar2({ placeholder, value, onChangeText, onBackClick, onCloseClick }: Props) {
  // `value` is read on the first render only; a later change of it doesn't reach the field unless
  // the bar is mounted anew.
  const [text, setText] = useState(value);
  return (
    <View style={styles.box}>
      <IconButton icon={isRTL() ? 'navi_back_ar' : 'navi_back'} label={t('back')} onPress={onBackClick} />
      <Input
        testID="FloatSearchBar2"
        placeholder={placeholder}
        editable
        inputMode="search"
        returnKeyType="search"
        value={text}
        onChangeText={(next) => {
          setText(next);
          onChangeText(next);
        }}
      />
      <IconButton icon="ic_close" label={t('close')} size={14} onPress={onCloseClick} />
    </View>
  );
}

const styles = createStyles({
  box: {
    position: 'absolute',
    top: 6,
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
