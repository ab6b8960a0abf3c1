import { recipes } from '../../local/diets/samples';
import type { Recipe } from '../../src/core/records/diets';
import type { Samples } from './sample';

export const dietSamples = {
  QVDiet: [
    { name: 'all' },
    { name: 'proposed', params: () => ({ filterByUser: true, headerBgColor: '$blue6' }) },
  ],
  QVDietDetails: { params: () => ({ qvo_diet_plan_id: 1 }) },
  QVRecipes: { params: () => ({ recipes }) },
  QVRecipesDetails: { params: () => ({ recipe: recipes[0] as Recipe }) },
} satisfies Samples;
