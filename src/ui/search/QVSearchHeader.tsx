import { useRef, useState } from 'react';
import { View } from 'react-native';
import { events } from '#/core/events';
import { goBack } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVPlainInput, type QVPlainInputHandle } from '#/ui/fields/QVPlainInput';
import { TitleBar } from '#/ui/frame/TitleBar';
import { useSearchDelay } from './searchDelay';

type Props = {
  title: string;
  /** The first text of the field, unless a search screen has left one in `Constants.DEFAULT_SEARCH_VALUE`. */
  keyword?: string;
  placeHolder?: string;
  /** For a screen of results: searches once the user pauses, not at every letter. */
  debounce?: boolean;
  onSearch?: (text: string) => void;
  onSubmit?: (text: string) => void;
  showClear?: boolean;
  /** A cross in place of the back arrow. */
  close?: boolean;
};

/** The header of a search screen: its title over a field that overlaps the lower edge. */
export function QVSearchHeader(props: Props) {
  const { title, placeHolder = t('searchInBox'), debounce, onSearch, onSubmit, showClear, close } = props;
  const [text, setText] = useState('');
  const input = useRef<QVPlainInputHandle>(null);
  const delay = useSearchDelay((waited) => onSearch?.(waited));

  const change = (next: string) => {
    setText(next);
    if (debounce) delay.start(next);
    else onSearch?.(next);
  };

  const submit = () => {
    const current = input.current?.get() ?? '';
    if (debounce && current) {
      delay.cancel();
      onSearch?.(current);
    }
    onSubmit?.(current);
  };

  const pressIcon = () => {
    // Suggestions go as the search begins; results stay until there are others.
    if (!debounce) onSearch?.('');
    submit();
  };

  const clear = () => {
    delay.cancel();
    input.current?.clear();
    onSearch?.('');
    setText('');
  };

  return (
    <View>
      <TitleBar
        title={title}
        start={<BackButton navigation={{ goBack }} close={close} />}
        style={styles.aboveField}
      />
      <View style={[styles.field, !isRTL() && styles.iconAtRight]}>
        <IconButton icon="ic_search_reskin" label={t('search')} onPress={pressIcon} />
        <QVPlainInput
          ref={input}
          editable
          initialValue={Constants.DEFAULT_SEARCH_VALUE || props.keyword}
          onChange={change}
          onSubmitEditing={submit}
          placeHolder={placeHolder}
          returnKeyType="search"
          testID="searchTextField"
          containerStyle={styles.input}
        />
        {showClear && text !== '' ? (
          <IconButton
            icon="ic_green_close"
            label={t('daleelFilter_clearFields')}
            tintColor={themeValue('$primaryColor')}
            onPress={clear}
          />
        ) : (
          <View style={styles.gap} />
        )}
      </View>
    </View>
  );
}

type BackButtonProps = {
  navigation: { goBack(): void };
  /** A cross in place of the arrow. */
  close?: boolean;
};

/** Leaves a search screen and forgets the text that was searched. */
export function BackButton({ navigation, close = false }: BackButtonProps) {
  const arrow = isRTL() ? 'ic_arrow_right_nav' : 'ic_arrow_left_navi';
  return (
    <IconButton
      testID="headerBackButton"
      icon={close ? 'ic_close_new' : arrow}
      label={t(close ? 'close' : 'back')}
      tintColor="white"
      onPress={() => {
        events.emit('loadSearchHistory');
        Constants.DEFAULT_SEARCH_VALUE = null;
        navigation.goBack();
      }}
    />
  );
}

const FIELD_HEIGHT = 50;

const styles = createStyles({
  aboveField: { paddingBottom: FIELD_HEIGHT / 2 + 6 },
  field: {
    minHeight: FIELD_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -FIELD_HEIGHT / 2,
    marginHorizontal: 16,
    paddingHorizontal: 4,
    borderRadius: FIELD_HEIGHT / 2,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
  iconAtRight: { flexDirection: 'row-reverse' },
  input: { flex: 1 },
  gap: { width: 12 },
});
