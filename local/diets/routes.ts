/*
 * Serves the sample diet plans and recipes: the paged list, the plans proposed to the caller's
 * family, and one plan or recipe by its id. Rows pass through `expanded` together with the names
 * of their expandable fields.
 */
import { Hono } from 'hono';

import { answer, expanded, paged, refuse, text } from '../reply';
import type { Sessions } from '../sessions';
import type { World } from '../world';
import { dietPlans, proposedPlans, recipes } from './samples';

const PLAN_EXPANSIONS = ['reviewer', 'location', 'recipes', 'terms', 'media', 'phrs'];

/** Diet plans and their recipes. */
export function dietRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const missing = () => refuse(404, text('لم نجد هذه الصفحة.', 'We could not find this page.'));

  routes.get('/diet-plans', (c) =>
    paged(
      c,
      dietPlans.map((plan) => expanded(c, plan, PLAN_EXPANSIONS)),
    ),
  );

  // Must stay above `/diet-plans/:id`: Hono tries routes in the order they are registered, and
  // `phr-diet-plans` would be taken for an id.
  routes.get('/diet-plans/phr-diet-plans', (c) => {
    const { member_id } = sessions.member(c);
    const family = world.persons.filter((person) => person.member_id === member_id);
    // Keeps a plan if at least one person of the family has it proposed, and lists those persons
    // in `phrs`. If 1010 and 1014 are one family, plans 1 and 2 name 1014 and plan 3 names 1010.
    const plans = dietPlans.flatMap((plan) => {
      const phrs = family
        .filter(({ phr_id }) => proposedPlans[phr_id]?.includes(plan.qvo_diet_plan_id))
        .map(({ phr_id, name, phr_relation_type_id }) => ({ phr_id, name, phr_relation_type_id }));
      return phrs.length > 0 ? [expanded(c, { ...plan, phrs }, PLAN_EXPANSIONS)] : [];
    });
    return paged(c, plans);
  });

  routes.get('/diet-plans/:id', (c) => {
    const plan = dietPlans.find((one) => String(one.qvo_diet_plan_id) === c.req.param('id'));
    return answer(c, expanded(c, plan ?? missing(), PLAN_EXPANSIONS));
  });

  routes.get('/recipes/:id', (c) => {
    const recipe = recipes.find((one) => String(one.qvo_recipe_id) === c.req.param('id'));
    return answer(c, expanded(c, recipe ?? missing(), ['recipeIngredients', 'recipeNutritionFacts']));
  });

  return routes;
}
