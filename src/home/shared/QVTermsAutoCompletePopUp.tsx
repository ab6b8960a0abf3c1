/*
 * Lets someone type, pick from the matching rows and hand the picks to the caller, after which the
 * sheet closes. Rows come from a fixed list filtered on the phone or from one of three remote
 * searches, and both go through the same search hook. Picks are kept apart from the results and
 * listed above them, so they outlast a change of query. Depending on the props, a tap finishes at
 * once, adds to the picks or replaces the only one; in the last two cases the save button
 * finishes.
 */
import { useRef, useState } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { getDrugsCommericalSearch, getLabsSearch, getTermSearch } from '#/core/endpoints';
import { localName } from '#/core/text/localName';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { useAutoCompleteSearch } from '#/ui/search/autoCompleteSearch';
import { SearchFailed } from '#/ui/search/SearchFailed';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/**
 * From this length on a remote search is sent. The message about no results needs one letter more:
 * "as" can come back empty in silence, while "asx" says so.
 */
const SHORTEST_QUERY = 2;
/** Of the window's height. It gives way to the keyboard. */
const HEIGHT_SHARE = 0.7;

export type TermRow = { id: number | string; title?: string };

type Search = {
  /** "DrugsCommerical" or "lab". Anything else looks for medical terms. */
  type?: string;
  /** Of terms: 1 diseases, 14 allergies. */
  termTypeId?: number;
};

type Props<Row> = Search & {
  /** Rows to narrow down on the phone, in place of a search. */
  staticData?: readonly Row[];
  /** The field of such a row that is shown and matched. */
  staticItemNameKey?: keyof Row;
  mainTitle?: string;
  /** Stands under the title, and in the empty field. */
  hintLabel?: string;
  fieldPlaceholder?: string;
  multiSelect?: boolean;
  /** A tap hands its row over at once. */
  saveOnSelect?: boolean;
  /** Off: a cancel button stands in place of the cross. */
  showClose?: boolean;
  /** What the cross does instead of closing the sheet. */
  onClose?: () => void;
  /**
   * Gets an array in every mode: a single row with `saveOnSelect` or a single pick, and the rows
   * in the order of picking with `multiSelect`.
   */
  onAddData: (rows: Row[]) => void;
  saveBtnLabel?: string;
  cancelBtnLabel?: string;
  customColor?: string;
  customContainer?: StyleProp<ViewStyle>;
};

/** A list to pick from that follows what is typed. It is the view of an action sheet with `disableScroll`. */
export function QVTermsAutoCompletePopUp<Row extends TermRow = TermRow>(props: Props<Row>) {
  const {
    staticData,
    staticItemNameKey = 'title',
    hintLabel,
    multiSelect,
    saveOnSelect,
    showClose = true,
  } = props;
  const color = props.customColor ?? themeValue('$primaryColor');
  const { height } = useWindowDimensions();
  const [text, setText] = useState('');
  // Whole rows are kept, not their ids, because the next search may return a list that no longer
  // holds them.
  const [picks, setPicks] = useState<Row[]>([]);
  const field = useRef<QVTextFieldHandle>(null);
  const list = useRef<ScrollView>(null);

  // Serves for showing and for matching, so what is typed is compared with the text on screen. A
  // row without the field gives an empty name.
  const nameOf = (row: Row) => String(row[staticItemNameKey] ?? '');
  // Null tells the hook that the search failed, while an empty array means that nothing was found;
  // the two lead to different messages. The cast is there because remote rows carry just an id and
  // a title, whatever `Row` adds to them.
  const { rows, state, search, retry } = useAutoCompleteSearch(staticData ?? [], async (query) =>
    staticData
      ? staticData.filter((row) => matchesTyped(nameOf(row), query))
      : ((await findTerms(query, props)) as Row[] | null),
  );
  // Compared by id, since each remote search builds new row objects. Without this a picked row
  // would stand in the list twice, under the same key.
  const offered = rows.filter((row) => !picks.some(({ id }) => id === row.id));

  // The text is kept beside the search because its length decides whether the message about no
  // results may appear.
  const type = (typed: string) => {
    setText(typed);
    search(typed);
  };

  // The caller receives the rows before the sheet is told to hide.
  const finish = (picked: Row[]) => {
    props.onAddData(picked);
    QVActionSheet.hide();
  };

  const pick = (row: Row) => {
    if (saveOnSelect) {
      finish([row]);
    } else if (multiSelect) {
      // Added at the end, so the order of picking is kept. A row cannot be added twice, because
      // picked rows are no longer offered.
      setPicks([...picks, row]);
      // The picks stand at the top of the list, so scrolling there shows the row that was just
      // added.
      list.current?.scrollTo({ y: 0, animated: true });
    } else {
      // Replaces the earlier pick, which goes back among the offered rows if the current results
      // hold it.
      setPicks([row]);
      field.current?.clear();
      // Resets the text and the search directly, so neither depends on the field reporting that it
      // was cleared.
      type('');
    }
  };

  // The spinner takes the place of the whole list, picks included, but only for a remote search; a
  // fixed list stays in view. Tapping a picked row removes it, and comparing by reference is
  // enough there because the row comes from `picks` itself.
  return (
    <View style={[styles.frame, { height: height * HEIGHT_SHARE }, props.customContainer]}>
      <View style={styles.header}>
        <View style={styles.titleRow}>
          <Text accessibilityRole="header" style={styles.title}>
            {props.mainTitle}
          </Text>
          {showClose && (
            <IconButton
              icon="ic_close"
              label={t('close')}
              onPress={() => (props.onClose ?? QVActionSheet.hide)()}
              style={styles.close}
            />
          )}
        </View>
        {hintLabel ? <Text style={styles.hint}>{hintLabel}</Text> : null}
      </View>
      <QVTextField
        ref={field}
        testID="termSearch"
        fullBorder
        removePlaceHolder
        leftIcon="ic_search_2"
        placeholder={hintLabel || props.fieldPlaceholder}
        onChangeText={type}
      />
      {state === 'searching' && !staticData ? (
        <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={color} style={styles.list} />
      ) : (
        <ScrollView ref={list} keyboardShouldPersistTaps="handled" style={styles.list}>
          {picks.map((row) => (
            <TermLine
              key={row.id}
              name={nameOf(row)}
              tick="ic_checked_box"
              tint={color}
              onPress={() => setPicks(picks.filter((one) => one !== row))}
            />
          ))}
          {picks.length > 0 && offered.length > 0 && <View style={styles.separator} />}
          {state === 'found' && rows.length === 0 && text.length > SHORTEST_QUERY && (
            <AnnouncedText style={styles.nothing}>{t('emptySearch')}</AnnouncedText>
          )}
          {state === 'failed' && <SearchFailed onRetry={retry} />}
          {offered.map((row) => (
            <TermLine
              key={row.id}
              name={nameOf(row)}
              tick={saveOnSelect ? undefined : 'ic_newNotChecked'}
              onPress={() => pick(row)}
            />
          ))}
        </ScrollView>
      )}
      {!saveOnSelect && (
        <View style={styles.buttons}>
          <QVButton
            removeShadow
            label={props.saveBtnLabel ?? t('save')}
            disabled={picks.length === 0}
            onPress={() => finish(picks)}
            containerStyle={[styles.button, picks.length > 0 ? { backgroundColor: color } : styles.disabled]}
          />
          {!showClose && (
            <QVButton
              secondary
              disablePressedEffect
              label={props.cancelBtnLabel ?? t('cancel')}
              onPress={() => QVActionSheet.hide()}
              containerStyle={[styles.button, { borderColor: color }]}
              labelStyle={{ color }}
            />
          )}
        </View>
      )}
    </View>
  );
}

/** Null when the search has failed. */
async function findTerms(q: string, { type, termTypeId }: Search): Promise<TermRow[] | null> {
  // Too short a query counts as nothing found, not as a failure, so no request goes out and no
  // retry is offered.
  if (q.length < SHORTEST_QUERY) return [];
  const request =
    type === 'DrugsCommerical' ? getDrugsCommericalSearch : type === 'lab' ? getLabsSearch : getTermSearch;
  // Just the first page is asked for, so at most 20 rows are requested however many match. A
  // longer query is the way to reach the others.
  const { code, data } = await request({ q, term_type_id: termTypeId, page: 1, 'per-page': 20 });
  if (code !== 200 || !data) return null;
  // A row without a title is named by its localized name. Markup is taken out here, once, so the
  // names can be drawn as plain text.
  return data.map((row) => ({ id: row.id, title: html2Plain(row.title ?? localName(row)) }));
}

type LineProps = { name: string; tick?: IconName; tint?: string; onPress: () => void };

/**
 * The tick decides the role: with one the line is announced as a checkbox, checked only for the
 * filled icon, and without one as a button. Lines have no tick when a tap finishes at once, since
 * there is no state to show.
 */
function TermLine({ name, tick, tint, onPress }: LineProps) {
  return (
    <Pressable
      accessibilityRole={tick ? 'checkbox' : 'button'}
      accessibilityLabel={name}
      aria-checked={tick && tick === 'ic_checked_box'}
      onPress={onPress}
      style={({ pressed }) => [styles.line, pressed && styles.pressed]}
    >
      {tick && <QVImage source={tick} tintColor={tint} style={styles.tick} />}
      <Text style={styles.name}>{name}</Text>
    </Pressable>
  );
}

/**
 * The list takes the height that the header, field and buttons leave within the frame, so the
 * buttons stay in place while it scrolls.
 */
const styles = createStyles({
  frame: { flexShrink: 1, paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16 },
  header: { marginBottom: 16, paddingBottom: 8, borderBottomWidth: 1, borderColor: '$gray6' },
  titleRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  close: { marginEnd: -12 },
  hint: { color: '$gray3', fontSize: '$13n', lineHeight: 24 },
  list: { flex: 1 },
  line: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  pressed: { opacity: 0.6 },
  tick: { width: 24, height: 24 },
  name: { flex: 1, fontSize: '$14n', lineHeight: 24 },
  separator: { height: 1, marginVertical: 4, backgroundColor: '$gray6' },
  nothing: { paddingVertical: 24, color: '$gray3', fontSize: '$14n', textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 12 },
  button: { flex: 1 },
  disabled: { backgroundColor: '$disabledBackground' },
});
