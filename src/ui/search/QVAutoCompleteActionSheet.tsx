/*
 * Looks up names as they are typed and hands the picked ones to the caller. Each change of the
 * field goes to `typed` and to the search hook, which gets its rows from `findRows`, be it from an
 * endpoint or from the caller's own list. A tapped row passes through `choose`: with a `data` list
 * it is handed over at once, otherwise it waits in `chosen` for the save button. Cancelling closes
 * the sheet without calling `onAddData`.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { getDrugsCommericalSearch, getLabsSearch, getTermSearch } from '#/core/endpoints';
import { localName } from '#/core/text/localName';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { useAutoCompleteSearch } from './autoCompleteSearch';
import { SearchFailed } from './SearchFailed';

/** Only the first matches are ever shown. */
const SHOWN_MATCHES = 10;

type AutoCompleteRow = {
  /** Nothing stands for a name that no list holds. */
  id?: number | string;
  /** HTML in a found row, where it marks what matched; plain in a chosen one. */
  title: string;
};

type Props = {
  /**
   * When left out, medical terms are searched.
   */
  type?: 'term' | 'DrugsCommerical' | 'lab';
  /** Of terms: 1 diseases, 13 surgeries, 14 allergies. */
  term_type_id?: number;
  /**
   * Also the field's placeholder when none is given.
   */
  popUpTitle?: string;
  placeholder?: string;
  /** Gets what was chosen, once that is saved. */
  onAddData: (rows: AutoCompleteRow[]) => void;
  /** Several may be chosen. */
  multiple?: boolean;
  /** What the search doesn't know can be taken as it was typed. */
  takesWords?: boolean;
  /** The colours of the health programmes. */
  isCdm?: boolean;
  /** A list to narrow down on the phone, in place of a search. There the first tap chooses. */
  data?: readonly AutoCompleteRow[];
};

/** Finds things by a part of their name: a medical term, a medicine, a lab test. Shown as the view of an action sheet. */
export function QVAutoCompleteActionSheet(props: Props) {
  const { isCdm, data = [], popUpTitle, placeholder = popUpTitle } = props;
  const [typed, setTyped] = useState('');
  // A new function on each render, so it carries the props of that render into `findRows`.
  const { rows, search, state, retry } = useAutoCompleteSearch(data, (text) => findRows(text, props));
  const words = typed.trim();
  // Typed words are offered only after a search has ended, with or without success; until then a
  // list may still turn out to know them.
  const isUnknown = state === 'found' || state === 'failed';
  // Compares without markup and case: "diabetes" counts as named by a row titled
  // "<em>Dia</em>betes", and then isn't offered as typed.
  const isNamed = rows.some(({ title }) => html2Plain(title).toLowerCase() === words.toLowerCase());

  const field = useRef<QVTextFieldHandle>(null);
  const [chosen, setChosen] = useState<AutoCompleteRow[]>([]);
  // Compares the title as well as the id, because words taken as typed have no id: by id alone,
  // removing one of them would remove them all. Titles in `chosen` are already plain, so the row
  // passed in must be plain too.
  const without = ({ id, title }: AutoCompleteRow) =>
    chosen.filter((one) => one.id !== id || one.title !== title);

  // The caller gets the rows before the sheet is told to close. The parameter hides the outer
  // `rows`, which are the search results and not the choices.
  const handOver = (rows: AutoCompleteRow[]) => {
    props.onAddData(rows);
    QVActionSheet.hide();
  };
  // Strips the markup first, so that callers and `chosen` hold plain titles only. A `data` list,
  // even an empty one, skips the collecting. With `multiple`, a row chosen again is taken out and
  // put last: from A, B a second tap on A makes B, A. Otherwise the new row replaces the old one.
  const choose = ({ id, title }: AutoCompleteRow) => {
    const row = { id, title: html2Plain(title) };
    if (props.data) return handOver([row]);
    setChosen(props.multiple ? [...without(row), row] : [row]);
    // Emptied through the field's handle, which also brings the empty text to `search` and so
    // clears the rows for the next name.
    field.current?.onChangeText('');
  };

  return (
    <View style={styles.panel}>
      <View style={styles.titleRow}>
        <Text accessibilityRole="header" style={styles.title}>
          {popUpTitle}
        </Text>
        {props.data && (
          <IconButton icon="ic_close_24" label={t('close')} onPress={() => QVActionSheet.hide()} />
        )}
      </View>
      <View>
        <QVTextField
          ref={field}
          placeholder={placeholder}
          removePlaceHolder
          autoFocus
          isCdm={isCdm}
          leftIcon="ic_search_reskin"
          onChangeText={(text) => {
            // Follows each letter at once, while the search waits for a pause; `words` can thus be
            // ahead of `rows`.
            setTyped(text);
            search(text);
          }}
        />
        {state === 'searching' && (
          <ActivityIndicator
            aria-label={t('pleaseWait')}
            color={themeValue(isCdm ? '$blue6' : '$primaryColor')}
            style={styles.spinner}
          />
        )}
      </View>

      {state === 'failed' && <SearchFailed onRetry={retry} />}
      {rows.map((row, index) => (
        <Pressable
          key={row.id ?? row.title}
          testID={`item_${index}`}
          accessibilityLabel={html2Plain(row.title)}
          onPress={() => choose(row)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <QVHtmlView html={row.title} disableForceRTL />
        </Pressable>
      ))}
      {state === 'found' && rows.length === 0 && (
        <AnnouncedText style={styles.nothing}>{t('noResultTitle')}</AnnouncedText>
      )}
      {props.takesWords && isUnknown && words !== '' && !isNamed && (
        <View style={styles.words}>
          <AddRow
            isCdm={isCdm}
            label={t('addAsWritten', words)}
            labelID="add_as_written"
            onPress={() => choose({ title: words })}
          />
        </View>
      )}
      {chosen.map((row, index) => (
        <QVCheckBox
          key={`${row.id} ${row.title}`}
          checked
          testID={`View_${index}`}
          label={row.title}
          valueChanged={() => setChosen(without(row))}
          style={styles.words}
        />
      ))}
      {!props.data && (
        <View style={styles.buttons}>
          <QVButton
            testID="rightButton"
            label={t('save')}
            disabled={chosen.length === 0}
            onPress={() => handOver(chosen)}
            containerStyle={[styles.button, isCdm && chosen.length > 0 && styles.cdm]}
          />
          <QVButton
            secondary
            testID="leftButton"
            label={t('cancel')}
            onPress={() => QVActionSheet.hide()}
            containerStyle={styles.button}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Gives null when a search failed and an empty list when it found nothing: the sheet offers a
 * retry for the first and says "no result" for the second. A list of one's own is filtered here
 * without a request.
 */
async function findRows(q: string, { type, term_type_id, data }: Props): Promise<AutoCompleteRow[] | null> {
  if (data) return data.filter(({ title }) => matchesTyped(title, q));
  // The limit is only a page size in the request. Nothing cuts the answer here, and matches from a
  // `data` list aren't limited.
  const query = { q, term_type_id, page: 1, 'per-page': SHOWN_MATCHES, elastic: true };
  // Anything but the two named types, also none at all, ends up at the term search.
  const search =
    type === 'DrugsCommerical' ? getDrugsCommericalSearch : type === 'lab' ? getLabsSearch : getTermSearch;
  const { code, data: found } = await search(query);
  if (code !== 200 || !found) return null;
  // Markup in the name is kept for the row's HTML view; `choose` removes it later.
  return found.map((row) => ({ id: row.id, title: localName(row) }));
}

/**
 * `cdm` is applied to the save button only while something is chosen, so a disabled button keeps
 * its usual look.
 */
const styles = createStyles({
  panel: { paddingHorizontal: 16, paddingBottom: 16 },
  titleRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center', marginBottom: 8 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n' },
  spinner: { position: 'absolute', top: 15, end: 15 },
  row: { minHeight: 48, justifyContent: 'center', borderBottomWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray7' },
  nothing: { paddingVertical: 16, color: '$gray3', textAlign: 'center' },
  words: { marginTop: 12 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 16 },
  button: { flex: 1 },
  cdm: { backgroundColor: '$blue6' },
});
