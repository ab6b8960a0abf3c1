import type { Recipe } from '#/core/records/diets';
import { type TextKey, textFor } from '#/core/text/translate';
import { html2Plain } from '#/core/utils/html';

/** `index` is the place among the sections that the recipe could have: the first is always open. */
type RecipeSection = { key: TextKey; index: number; value: string | string[][] };

/** A recipe's tables and texts. An empty text gives no section, but keeps its place. */
export function handleRecipeData(recipe: Recipe): RecipeSection[] {
  const facts = (recipe.recipeNutritionFacts ?? []).map(({ nutritionFact, amount, unit }) => [
    nutritionFact?.name ?? '',
    `${amount ?? ''} ${unit ?? ''}`.trim(),
  ]);
  const ingredients = (recipe.recipeIngredients ?? []).map(({ ingredient, quantity, measurement_tool }) => [
    ingredient?.name ?? '',
    String(quantity ?? ''),
    measurement_tool ? textFor(`measurementTool_${measurement_tool}`, measurement_tool) : '',
  ]);

  const tables: Omit<RecipeSection, 'index'>[] = [
    { key: 'nutritionFacts', value: facts },
    { key: 'recipeIngredients', value: ingredients },
  ];
  const texts = (['benefits', 'preparation_method'] as const).map((key) => ({
    key,
    value: html2Plain(recipe[key]),
  }));
  const isFilled = ({ value }: Pick<RecipeSection, 'value'>) => value.length > 0;
  return [...tables.filter(isFilled), ...texts]
    .map((section, index) => ({ ...section, index }))
    .filter(isFilled);
}
