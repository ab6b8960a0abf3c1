/*
 * Draws a recipe from two sources: the record passed in the route fills the title, picture, facts
 * and introduction at once, while a request by its id brings the tables and longer texts. When
 * that reply is there, handleRecipeData turns it into numbered sections, and each becomes an
 * expandable row holding either plain text or a Table. The two sources are not merged, so the
 * upper card keeps the values it was opened with even after the reply.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ContentPicture } from '#/content/shared/ContentPicture';
import { QVTermExpandableRow } from '#/content/shared/QVTermExpandableRow';
import { getRecipePerId } from '#/core/endpoints';
import type { Recipe } from '#/core/records/diets';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { useGrown } from '#/ui/hooks/useGrown';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { handleRecipeData } from './handleRecipeData';
import { type HeaderParams, useDietHeader } from './useDietHeader';

/**
 * Two of these paths ask for the nested records from which handleRecipeData takes the names of
 * ingredients and nutrition facts. Without a name, the first cell of a table row is an empty
 * string.
 */
const expand = 'foodCategories,recipeIngredients.ingredient,recipeNutritionFacts.nutritionFact';

/** Each by its field, which is the key of its label too. */
const FACTS = [
  ['time_to_prepare', 'ic_cooker'],
  ['cooking_time', 'ic_cooking'],
  ['number_of_persons', 'ic_salver'],
  ['calories_count', 'ic_calori'],
] as const;

/**
 * Widths for a nutrition fact: its name, then amount and unit together in one cell, such as '12
 * g'.
 */
const TWO_COLUMNS = ['50%', '50%'] as const;
/**
 * Widths for an ingredient: name, quantity, measuring tool.
 */
const THREE_COLUMNS = ['40%', '15%', '45%'] as const;

/** One recipe. What its plan knows of it shows at once, the rest when it has been read. */
export function QVRecipesDetails({ navigation, route }: ScreenProps<HeaderParams & { recipe: Recipe }>) {
  const { recipe, headerBgColor } = route.params;
  const { bottom } = useSafeAreaInsets();
  useDietHeader(navigation, recipe.name ?? '', headerBgColor);
  const id = recipe.qvo_recipe_id;
  // A failed request shows its message and leaves everything above the sections in place, since
  // none of that waits for the reply.
  const reply = useReply(() => getRecipePerId({ id, expand }), id, { onFailure: showAllResponseMessage });
  const introduction = html2Plain(recipe.body);
  // A fact takes half the width of its row. Once this minimum is more than that half, two no
  // longer fit side by side and the wrapping row puts them below one another.
  const minWidth = useGrown(85);

  return (
    <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + 16 }]}>
      {recipe.imageUrl ? <ContentPicture url={recipe.imageUrl} style={styles.picture} /> : null}
      <View style={styles.card}>
        <View style={styles.facts}>
          {FACTS.map(([field, icon]) => (
            <View key={field} accessible style={[styles.fact, { minWidth }]}>
              <QVImage source={icon} tintColor={themeValue('$gray3')} style={{ size: 24 }} />
              <View style={styles.words}>
                <Text style={styles.label}>{t(field)}</Text>
                <Text style={styles.figure}>{recipe[field]}</Text>
              </View>
            </View>
          ))}
        </View>
        {introduction ? <Text style={styles.text}>{introduction}</Text> : null}
      </View>
      <View>
        <ReplyView reply={reply}>
          {(whole) =>
            handleRecipeData(whole).map(({ key, index, value }) => (
              <QVTermExpandableRow
                key={key}
                index={index}
                title={t(key)}
                value={
                  typeof value === 'string' ? (
                    <Text style={styles.text}>{value}</Text>
                  ) : (
                    <Table rows={value} />
                  )
                }
              />
            ))
          }
        </ReplyView>
      </View>
    </ScrollView>
  );
}

/**
 * The number of cells in a row picks its widths: two give 50/50, anything else 40/15/45. An
 * ingredient without a measuring tool still has three cells, the last one empty, so its columns
 * stay in line with the other rows. A dividing line is drawn above each row but the first.
 */
function Table({ rows }: { rows: string[][] }) {
  return (
    <View>
      {rows.map((cells, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: rows never change places
        <View key={place} accessible style={[styles.row, place > 0 && styles.ruled]}>
          {(cells.length === 2 ? TWO_COLUMNS : THREE_COLUMNS).map((width, column) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: nor do columns
            <View key={column} style={[styles.cell, { width }]}>
              <Text style={styles.cellText}>{cells[column]}</Text>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  column: { gap: 16, padding: 16 },
  picture: { height: 180, borderRadius: 16 },
  card: { gap: 12, padding: 14, borderRadius: 16, backgroundColor: '$gray8' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
  fact: { width: '50%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  words: { flex: 1, alignItems: 'flex-start' },
  label: { color: '$gray2', fontSize: '$10n', lineHeight: 20 },
  figure: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { fontSize: '$14n', lineHeight: 28, textAlign: '$forceRightAlign' },
  row: { flexDirection: 'row', paddingVertical: 8 },
  ruled: { borderTopWidth: 1, borderColor: '$gray6' },
  cell: { alignItems: 'flex-start' },
  cellText: { fontSize: '$14n', lineHeight: 26 },
});
