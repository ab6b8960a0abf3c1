/*
 * A rounded search box that keeps no text of its own and passes each change straight to its owner.
 */
import { useRef } from 'react';
import { type TextInput, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Input } from '#/ui/fields/Input';

/**
 * An emptied box is reported too, as an empty string, which DirectoryCityList turns into no search
 * at all.
 */
type Props = { placeholder: string; onChangeText: (text: string) => void };

/** The box in which a place is looked for by its name. */
export function QVSearchBar4({ placeholder, onChangeText }: Props) {
  // Lets a press on the icon focus the input, so the icon itself starts no search.
  const input = useRef<TextInput>(null);
  return (
    <View style={styles.box}>
      <IconButton icon="ic_map2" label={t('search')} onPress={() => input.current?.focus()} />
      <Input
        ref={input}
        testID="FloatSearchBar2"
        placeholder={placeholder}
        editable
        inputMode="search"
        returnKeyType="search"
        onChangeText={onChangeText}
      />
    </View>
  );
}

const styles = createStyles({
  box: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    margin: 16,
    marginBottom: 8,
    paddingStart: 4,
    paddingEnd: 16,
    borderRadius: 25,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
});
