/*
 * Checks the diet programme from its paging function up to whole screens. The paging tests call
 * planPages directly and compare what it returns; the screen tests render QVDiet and QVDietDetails
 * and look for their texts; the last one feeds handleRecipeData plain records. Where an endpoint
 * is given several answers, they are used in that order, so the order of the arguments is part of
 * the case.
 */
import { screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { handleRecipeData } from './handleRecipeData';
import { planPages } from './planPages';
import { QVDiet } from './QVDiet';
import { QVDietDetails } from './QVDietDetails';

/** Twenty plans, of which the first so many are about diabetes. */
const page = (number: number, matching: number) =>
  Array.from({ length: 20 }, (_, place) => ({
    qvo_diet_plan_id: number * 100 + place,
    terms: place < matching ? [{ name_ar: 'داء السكري' }] : [{ name: 'سكري', name_ar: 'الضغط' }],
  }));
const askedPages = () => network.sent('GET diet-plans').map((query) => query?.page);

// Pages 1 to 3 yield 5 + 0 + 16 = 21 matches, so the first call stops after page 3. The second
// reads page 4, fails on page 5 and leaves the count of pages read at 3; the third therefore
// starts at page 4 again and ends at the empty page 5 with one match.
test('the word is looked for beyond pages with few matches, and a failure skips no page', async () => {
  network.answer('GET diet-plans', page(1, 5), page(2, 0), page(3, 16), page(4, 1), offline, page(4, 1), []);
  const next = planPages({ filterTerm: 'سكري' });
  expect((await next(0)).data).toHaveLength(21);
  expect((await next(21)).code).not.toBe(200);
  expect((await next(21)).data).toHaveLength(1);
  expect(askedPages()).toEqual(['1', '2', '3', '4', '5', '4', '5']);
});

// The second request brings the same twenty ids, so the map of found plans does not grow and the
// loop ends. A check for a short page alone would go on forever, as the repeated page is full.
test('the search ends at a server that repeats its last page', async () => {
  network.answer('GET diet-plans', page(1, 2));
  expect((await planPages({ filterTerm: 'سكري' })(0)).data).toHaveLength(2);
});

test("the member's plans say whose they are, without the calorie card", async () => {
  await signIn();
  network.answer('GET diet-plans/phr-diet-plans', [
    { qvo_diet_plan_id: 1, phrs: [{ name: 'Amal Zaidan', phr_relation_type_id: 5 }] },
    { qvo_diet_plan_id: 2, phrs: [{ name: 'Omar Zaidan', phr_relation_type_id: 1 }] },
  ]);
  await showScreen(QVDiet, { filterByUser: true });
  expect(screen.getByText('Me')).toBeTruthy();
  expect(screen.getByText('Omar')).toBeTruthy();
  expect(screen.queryByText('Your Smart Calorie Calculator')).toBeNull();
});

// Going back closes the alert and leaves the failed page with its retry button, which brings the
// second answer.
test('a plan that failed is tried again; without a description its sections start closed', async () => {
  Constants.AB_BAANER_HEADER_CTA = 'A';
  network.answer('GET diet-plans/4', offline, {
    qvo_diet_plan_id: 4,
    name_ar: 'Keto',
    avoid_food: '<p>Sugar</p>',
  });
  network.answer('GET articles/search', []);
  await showScreen(QVDietDetails, { qvo_diet_plan_id: 4 });
  expect(alertText()).toBeDefined();
  await pressBack();
  await press('btn_connectionFailedRetry');

  expect(screen.queryByText('Sugar')).toBeNull();
  await press('Foods to avoid Keto');
  expect(screen.getByText('Sugar')).toBeTruthy();
  expect(screen.queryByText('Recipes for your diet')).toBeNull();
  expect(screen.getByTestId('question_banner')).toBeTruthy();
  expect(network.sent('GET articles/search')).toMatchObject([{ q: 'Keto' }]);
});

test("a recipe's tables come first, and an empty text keeps its place", () => {
  const texts = { qvo_recipe_id: 1, benefits: '<p></p>', preparation_method: '<p>Boil</p><p>Serve</p>' };
  expect(handleRecipeData(texts)).toEqual([{ key: 'preparation_method', index: 1, value: 'Boil\nServe' }]);

  const sections = handleRecipeData({
    ...texts,
    recipeNutritionFacts: [{ nutritionFact: { name: 'Fat' }, amount: 12, unit: 'g' }],
    recipeIngredients: [
      { ingredient: { name: 'Rice' }, quantity: 1, measurement_tool: 'cup' },
      { ingredient: { name: 'Egg' }, quantity: 2 },
    ],
  });
  // The two filled tables take 0 and 1, the empty benefits text would have been 2, and so the
  // preparation comes at 3.
  expect(sections.map(({ index, value }) => [index, value])).toEqual([
    [0, [['Fat', '12 g']]],
    [
      1,
      [
        ['Rice', '1', 'Cup'],
        ['Egg', '2', ''],
      ],
    ],
    [3, 'Boil\nServe'],
  ]);
});
