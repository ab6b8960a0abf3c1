import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, LayoutAnimation, type StyleProp, View, type ViewStyle } from 'react-native';
import { getDrugsCommericalSearch, getDrugsSearch, getLabsSearch, getTermSearch } from '#/core/endpoints';
import { localName } from '#/core/text/localName';
import { matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { useAutoCompleteSearch } from './autoCompleteSearch';
import { SearchFailed } from './SearchFailed';

const searches = {
  term: getTermSearch,
  drug: getDrugsSearch,
  DrugsCommerical: getDrugsCommericalSearch,
  lab: getLabsSearch,
};
/** Only the first matches are ever shown. */
const SHOWN_MATCHES = 10;

export type AutoCompleteRow = {
  id: number | string;
  /** HTML in a found row, where it marks what matched; plain in a chosen one. */
  title: string;
  /** The name of an insurance company, which has no title. */
  location_name_ar_normalized?: string;
};

type QVAutoCompleteHandle = { startLoading(): void; stopLoading(): void };

type Props = {
  ref?: Ref<QVAutoCompleteHandle>;
  type?: keyof typeof searches;
  /** Of terms: 1 diseases, 13 surgeries, 14 allergies. */
  term_type_id?: number;
  popUpTitle?: string;
  placeholder?: string;
  rightButton?: string;
  leftButton?: string;
  /** Gets the chosen rows, or none when the user declines. */
  onAddData: (rows: AutoCompleteRow[]) => void;
  multiple?: boolean;
  /** The colours of the health programmes. */
  isCdm?: boolean;
  showClose?: boolean;
  hideButtons?: boolean;
  /** The rows shown before the first search. */
  data?: readonly AutoCompleteRow[];
  /** `data` are insurance companies: typing narrows them down, and a tap takes one at once. */
  isInsurance?: boolean;
  /** The screen's own search. */
  fetchAPIData?: (text: string) => Promise<AutoCompleteRow[]>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** Lets the user find medical terms by a part of their name. Shown as the view of an action sheet. */
export function QVAutoCompleteActionSheet(props: Props) {
  const { ref, multiple, isCdm, isInsurance, data = [], onAddData } = props;
  const [chosen, setChosen] = useState<readonly AutoCompleteRow[]>([]);
  const [isLoading, setIsLoading] = useState(false);
  const field = useRef<QVTextFieldHandle>(null);
  const { rows, search, state, retry } = useAutoCompleteSearch(data, (text) => findRows(text, props));

  useImperativeHandle(ref, () => ({
    startLoading: () => setIsLoading(true),
    stopLoading: () => setIsLoading(false),
  }));

  const finish = (result: readonly AutoCompleteRow[]) => {
    onAddData([...result]);
    QVActionSheet.hide();
  };

  const choose = (row: AutoCompleteRow) => {
    if (isInsurance) return finish([row]);
    const plain = { id: row.id, title: html2Plain(row.title) };
    setChosen(multiple ? [...chosen.filter(({ id }) => id !== row.id), plain] : [plain]);
    field.current?.clear();
    search('');
  };

  const drop = (id: AutoCompleteRow['id']) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setChosen(chosen.filter((row) => row.id !== id));
  };

  return (
    <View style={styles.panel}>
      <View style={styles.titleRow}>
        <Text accessibilityRole="header" style={styles.title}>
          {props.popUpTitle}
        </Text>
        {props.showClose && (
          <IconButton icon="ic_close_24" label={t('close')} onPress={() => QVActionSheet.hide()} />
        )}
      </View>
      <View>
        <QVTextField
          ref={field}
          placeholder={props.placeholder}
          removePlaceHolder
          autoFocus
          fullBorder
          isCdm={isCdm}
          leftIcon="ic_search_reskin"
          onChangeText={search}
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
      <View style={props.containerStyle}>
        {rows.map((row, index) => (
          <Pressable
            key={row.id}
            testID={`item_${index}`}
            accessibilityRole="button"
            accessibilityLabel={nameOf(row)}
            onPress={() => choose(row)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            {isInsurance ? <Text>{nameOf(row)}</Text> : <QVHtmlView html={row.title} disableForceRTL />}
          </Pressable>
        ))}
        {state === 'found' && rows.length === 0 && <Text style={styles.nothing}>{t('noResultTitle')}</Text>}
      </View>

      {chosen.map(({ id, title }, index) => (
        <QVCheckBox
          key={id}
          testID={`View_${index}`}
          label={title}
          checked
          isCDM={isCdm}
          valueChanged={() => drop(id)}
        />
      ))}

      {!props.hideButtons && (
        <View style={styles.buttons}>
          <QVButton
            loading={isLoading}
            label={props.rightButton}
            secondary={chosen.length === 0}
            disabled={chosen.length === 0}
            removeShadow
            onPress={() => finish(chosen)}
            containerStyle={[styles.button, isCdm && chosen.length > 0 && styles.cdmButton]}
          />
          <QVButton
            label={props.leftButton}
            testID="leftButton"
            secondary={chosen.length > 0}
            removeShadow
            onPress={() => finish([])}
            containerStyle={[
              styles.button,
              isCdm && (chosen.length === 0 ? styles.cdmButton : styles.cdmOutline),
            ]}
            labelStyle={isCdm && chosen.length > 0 && styles.cdmLabel}
          />
        </View>
      )}
    </View>
  );
}

async function findRows(text: string, props: Props): Promise<readonly AutoCompleteRow[] | null> {
  const { type = 'term', term_type_id, data = [], fetchAPIData } = props;
  if (props.isInsurance) return data.filter((company) => matchesTyped(nameOf(company), text));
  if (fetchAPIData) return fetchAPIData(text);

  const response = await searches[type]({
    q: text,
    term_type_id,
    page: 1,
    'per-page': SHOWN_MATCHES,
    elastic: true,
  });
  if (response.code !== 200 || !response.data) return null;
  return response.data.map((row) => ({ id: row.id, title: localName(row) }));
}

function nameOf(row: AutoCompleteRow): string {
  return row.location_name_ar_normalized ?? html2Plain(row.title);
}

const styles = createStyles({
  panel: { paddingHorizontal: 16, paddingBottom: 16 },
  titleRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center', marginBottom: 8 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n' },
  spinner: { position: 'absolute', top: 15, end: 15 },
  row: { minHeight: 48, justifyContent: 'center', borderBottomWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray7' },
  nothing: { paddingVertical: 16, color: '$gray3', textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 16 },
  button: { flex: 1 },
  cdmButton: { backgroundColor: '$blue6' },
  cdmOutline: { borderColor: '$blue6', backgroundColor: 'transparent' },
  cdmLabel: { color: '$blue6' },
});
