/*
 * Draws the required field for a drug's name, with matching brands from the server under it. Each
 * edit goes to the parent at once and, if long enough, also to the search. Pressing a suggestion
 * ends the search and puts its title in place of the typed text. The parent holds the name, and
 * this component only counts the picks.
 */
import { useState } from 'react';
import { ActivityIndicator, Keyboard, View } from 'react-native';
import { getDrugsCommericalSearch } from '#/core/endpoints';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAutoCompleteSearch } from '#/ui/search/autoCompleteSearch';
import { Text } from '#/ui/text/Text';
import { RequiredField } from './RequiredField';

/**
 * Counted as typed, spaces included: "ab" is not searched for, "abc" is.
 */
const SHORTEST_SEARCH = 3;

type Suggestion = { term_id: number | string; title: string };
type Props = { name: string; checks: number; onChange: (name: string) => void };

/** Any name will do. Brands that match what is typed are offered under it. */
export function DrugNameField({ name, checks, onChange }: Props) {
  const { rows, state, search } = useAutoCompleteSearch<Suggestion>([], findBrands);
  // The field keeps its own text, so a picked name starts it anew.
  const [picks, setPicks] = useState(0);

  // A text that is too short still calls search, with an empty one. Without that call the search
  // for a longer text typed before would stand.
  const offerBrands = (text: string) => search(text.length >= SHORTEST_SEARCH ? text : '');

  const pick = ({ title }: Suggestion) => {
    Keyboard.dismiss();
    search('');
    // The new count changes the field's key, so React drops the old field with its text. The new
    // one mounts with the picked title as its default, since React applies this update and the
    // parent's together.
    setPicks(picks + 1);
    onChange(title);
  };

  // The pattern asks for one character that is not white space, so a name of blanks alone does not
  // pass.
  return (
    <View>
      <View>
        <RequiredField
          key={picks}
          testID="drugName"
          checks={checks}
          placeholder={t('phr_add_drugs_name')}
          defaultValue={name}
          regex={[{ regex: /\S/, msg: t('requiredField') }]}
          onChangeText={(text) => {
            onChange(text);
            offerBrands(text);
          }}
        />
        {state === 'searching' && (
          <ActivityIndicator
            aria-label={t('pleaseWait')}
            color={themeValue('$primaryColor')}
            style={styles.spinner}
          />
        )}
      </View>
      {rows.length > 0 && (
        <View style={styles.list}>
          {rows.map((row) => (
            <Pressable
              key={row.term_id}
              onPress={() => pick(row)}
              style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            >
              <Text style={styles.title}>{row.title}</Text>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Gives null when the request did not succeed, which differs from the empty list of a search
 * without matches.
 */
async function findBrands(q: string): Promise<Suggestion[] | null> {
  // Asks for the first page only, so at most ten brands are requested.
  const { code, data } = await getDrugsCommericalSearch({ q, page: 1, 'per-page': 10, elastic: true });
  if (code !== 200 || !data) return null;
  // Titles are turned into plain text because Text would show markup as it is written, and a
  // picked title becomes the drug's name.
  return data.map((brand) => ({
    term_id: brand.id,
    title: html2Plain(localName(brand)),
  }));
}

const styles = createStyles({
  // In the field's free end: a line of its own would move the rest away from under a finger.
  spinner: { position: 'absolute', bottom: 30, end: 14 },
  list: { marginTop: -8, marginBottom: 16, borderRadius: 12, backgroundColor: '$gray7', overflow: 'hidden' },
  row: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 16 },
  pressed: { backgroundColor: '$gray6' },
  title: { fontSize: '$14n' },
});
