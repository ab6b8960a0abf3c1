/*
 * Shows one card per recipe, all taken from the route's parameters, so nothing is read from the
 * server here. Pressing a card passes the whole recipe on, not just its id, which lets the next
 * screen draw its name, picture and figures before its own request is answered. The header colour
 * travels along with it.
 */
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ContentPicture } from '#/content/shared/ContentPicture';
import type { Recipe } from '#/core/records/diets';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { type HeaderParams, useDietHeader } from './useDietHeader';

/** The recipes of one diet plan. */
export function QVRecipes({ navigation, route }: ScreenProps<HeaderParams & { recipes?: Recipe[] }>) {
  // A route opened without parameters gives an empty object, so both values are undefined: the
  // page has no cards and the header takes its default colour.
  const { recipes, headerBgColor } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  useDietHeader(navigation, t('healthyRecipes'), headerBgColor);

  return (
    <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + 16 }]}>
      {recipes?.map((recipe) => (
        <Pressable
          key={recipe.qvo_recipe_id}
          onPress={() => navigation.navigate('QVRecipesDetails', { recipe, headerBgColor })}
          style={({ pressed }) => [styles.card, pressed && styles.pressed]}
        >
          <ContentPicture url={recipe.imageUrl} style={styles.picture} />
          <Text style={styles.name}>{recipe.name}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = createStyles({
  column: { gap: 16, padding: 16 },
  card: { overflow: 'hidden', borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  pressed: { opacity: 0.8 },
  picture: { height: 160 },
  name: { padding: 12, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
