/*
 * Lets the member search for a symptom tag and pick one for a question. Typed text goes through
 * `useAutoCompleteSearch`, which is given `findTags` to ask the server, and the rows it returns
 * are drawn below the field. A tap on a row hands the longer list to the `onTagsChange` callback
 * from the route and closes the screen, so each visit adds one tag at most.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { getTags } from '#/core/endpoints/questions';
import type { SymptomTag } from '#/core/records/questions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { useKeyboard } from '#/ui/fields/keyboard';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useAutoCompleteSearch } from '#/ui/search/autoCompleteSearch';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { symptomTags } from './symptomTags';

/** The screen has come in by then. */
const FOCUS_MS = 800;
/**
 * Given to the search hook as its delay. The test lets the same 800 ms pass between typing and the
 * tap on the first row.
 */
const SEARCH_MS = 800;
/**
 * "co" starts no search and "cou" does. Cleared text goes to the search as well, although it is
 * shorter.
 */
const SHORTEST_WORD = 3;
/**
 * The cut is made here, after the answer has come: the request itself names no limit.
 */
const MOST_ROWS = 20;

type Params = { tags: SymptomTag[]; onTagsChange: (tags: SymptomTag[]) => void };

/** Finds one more tag for a question. */
export function QVAutoCompleteView({ navigation, route }: ScreenProps<Params>) {
  const { tags, onTagsChange } = route.params;
  const { rows, state, search } = useAutoCompleteSearch<SymptomTag>([], findTags, SEARCH_MS);
  const [, keyboardHeight] = useKeyboard();

  const field = useRef<QVTextFieldHandle>(null);
  // The cleanup stops the timer when the screen is closed within those 800 ms, so no focus is
  // attempted after it has gone.
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_MS);
    return () => clearTimeout(timer);
  }, []);

  const addTag = (tag: SymptomTag) => {
    // A second tap while the screen is already leaving ends here. Without this it would report a
    // tag and close a screen once more.
    if (!navigation.isFocused()) return;
    // The new tag goes first: 9 added to [4] gives [9, 4]. Choosing 9 again reports nothing, but
    // the screen still closes.
    if (!tags.some(({ id }) => id === tag.id)) onTagsChange([tag, ...tags]);
    closeScreen({ navigation, route });
  };

  return (
    <View style={styles.screen}>
      <View style={styles.search}>
        <View style={styles.field}>
          <QVTextField
            ref={field}
            testID="searchTextInput"
            placeholder={t('selectSymptoms')}
            removePlaceHolder
            forceRTL
            leftIcon="ic_search_reskin"
            returnKeyType="search"
            onChangeText={(typed) => {
              // What was found stays until there is enough to search for, or nothing.
              if (!typed || typed.length >= SHORTEST_WORD) search(typed);
            }}
          />
        </View>
        {state === 'searching' && (
          <ActivityIndicator aria-label={t('pleaseWait')} color={themeValue('$primaryColor')} />
        )}
      </View>
      <ScrollView
        keyboardShouldPersistTaps="always"
        contentContainerStyle={{ paddingBottom: keyboardHeight }}
      >
        {rows.length === 0 && state === 'found' && <QVNoResult smallStyle title={t('noResultTitle')} />}
        {rows.map((tag, index) => (
          <Pressable
            key={tag.id}
            testID={`auto_complete_${index}`}
            onPress={() => addTag(tag)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <Text testID={`auto_complete_item_${index}`} style={styles.name}>
              {tag.title}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Null stands for a failed request, whose message has been shown by then. An empty array is a
 * search that went well and matched nothing, and a 200 without data counts as that too.
 */
async function findTags(word: string): Promise<SymptomTag[] | null> {
  const response = await getTags({ filter: { tag_name: { like: word.toLowerCase() } } });
  if (response.code === 200) return symptomTags(response.data ?? []).slice(0, MOST_ROWS);
  showAllResponseMessage(response);
  return null;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  search: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, paddingBottom: 4 },
  field: { flex: 1 },
  row: {
    minHeight: 52,
    justifyContent: 'center',
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$gray7',
  },
  pressed: { opacity: 0.6 },
  name: { fontSize: '$14n', textAlign: '$forceRightAlign' },
});
