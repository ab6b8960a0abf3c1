/*
 * Describes diet plans and the recipes nested in them, purely as compile-time types, so nothing
 * here checks or converts the data that arrives.
 */
import type { PhrPerson } from './health';

/** Its six texts are HTML. */
export type DietPlan = {
  qvo_diet_plan_id: number;
  name_ar?: string;
  name_en?: string | null;
  imageUrl?: string | null;
  description?: string | null;
  avoid_food?: string | null;
  diet_goal?: string | null;
  disadvantages?: string | null;
  expected_effort?: string | null;
  expected_result?: string | null;
  terms?: { name?: string | null; name_ar?: string | null }[] | null;
  recipes?: Recipe[] | null;
  /** Those of the member's persons to whom it has been proposed. */
  phrs?: PhrPerson[] | null;
};

/**
 * Convert before doing arithmetic, since "20" + 5 gives "205", and test for null first, since
 * Number(null) gives 0.
 */
type Figure = string | number | null;

export type Recipe = {
  qvo_recipe_id: number;
  name?: string;
  imageUrl?: string | null;
  time_to_prepare?: Figure;
  cooking_time?: Figure;
  number_of_persons?: Figure;
  calories_count?: Figure;
  /** These three are HTML. */
  body?: string | null;
  benefits?: string | null;
  preparation_method?: string | null;
  recipeIngredients?: RecipeIngredient[] | null;
  recipeNutritionFacts?: RecipeNutritionFact[] | null;
};

/**
 * The object can be absent, null or present without a name, so a reader needs optional chaining
 * and a fallback for the missing text.
 */
type Named = { name?: string } | null;

type RecipeIngredient = { ingredient?: Named; quantity?: Figure; measurement_tool?: string | null };

type RecipeNutritionFact = { nutritionFact?: Named; amount?: Figure; unit?: string | null };
