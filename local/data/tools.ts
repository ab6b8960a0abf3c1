import { text } from '../reply';
import { location } from './locations';
import { subCategory } from './subCategories';

export const advices = (
  [
    [39, 'امشِ عشر دقائق بعد كل وجبة.', 'Walk for ten minutes after every meal.'],
    [
      39,
      'الماء أفضل ما يُشرب، فاجعله بديلًا عن العصائر المحلّاة.',
      'Water is the best drink: have it in place of sweet juices.',
    ],
    [
      39,
      'سبع ساعات من النوم تساعد الجسم على ضبط السكر.',
      'Seven hours of sleep help the body keep its sugar steady.',
    ],
    [9, 'املأ نصف طبقك بالخضار.', 'Fill half of your plate with vegetables.'],
    [57, 'قس ضغطك في الوقت نفسه كل يوم.', 'Measure your blood pressure at the same time every day.'],
    [17, 'اشربي كوب ماء مع كل صلاة.', 'Drink a glass of water with every prayer.'],
    [
      2,
      'افحص قدميك كل يوم، وأخبر طبيبك بأي جرح لا يلتئم.',
      'Check your feet every day, and tell your doctor of any wound that does not heal.',
    ],
    [
      2,
      'احمل معك قطعة حلوى أو عصيرًا لعلاج هبوط السكر.',
      'Carry a sweet or some juice with you to treat low blood sugar.',
    ],
    [
      2,
      'سجّل قراءاتك أولًا بأول، فهي تساعد طبيبك على ضبط العلاج.',
      'Note your readings as you take them: they help your doctor adjust the treatment.',
    ],
  ] as const
).map(([sub_category_id, arabic, english], place) => ({
  id: place + 1,
  advice_id: place + 1,
  sub_category_id,
  title: text('نصيحة اليوم', "Today's advice"),
  description: text(arabic, english),
  description_clean: arabic,
  description_en: english,
  imageUrl: subCategory(sub_category_id)?.imageUrl,
}));

export const recipes = (
  [
    [801, 'سلطة العدس', 'Lentil salad', 320],
    [802, 'سمك مشوي بالليمون', 'Grilled fish with lemon', 410],
  ] as const
).map(([id, arabic, english, calories]) => ({
  id,
  qvo_recipe_id: id,
  name: text(arabic, english),
  imageUrl: '/cdn/topics/hot-meal.svg',
  time_to_prepare: 10,
  cooking_time: 20,
  number_of_persons: 2,
  calories_count: calories,
  body: text('<p>خفيفة ومشبعة.</p>', '<p>Light and filling.</p>'),
  benefits: text('<p>غنية بالألياف والبروتين.</p>', '<p>Rich in fibre and protein.</p>'),
  preparation_method: text('<p>اخلط المكونات وقدمها باردة.</p>', '<p>Mix everything and serve cold.</p>'),
  recipeIngredients: [
    { ingredient: { name: text('زيت زيتون', 'Olive oil') }, quantity: 1, measurement_tool: 'tablespoon' },
  ],
  recipeNutritionFacts: [{ nutritionFact: { name: text('بروتين', 'Protein') }, amount: 14, unit: 'gram' }],
}));

export const dietPlans = (
  [
    [1, 'خطة غذائية لمرضى السكري', 'A diet plan for diabetes'],
    [2, 'خطة لخفض الوزن بهدوء', 'A plan for losing weight gently'],
  ] as const
).map(([id, arabic, english]) => ({
  id,
  qvo_diet_plan_id: id,
  name: text(arabic, english),
  title: text(arabic, english),
  body: text('<p>ثلاث وجبات ووجبتان خفيفتان.</p>', '<p>Three meals and two snacks.</p>'),
  description: text('<p>ثلاث وجبات ووجبتان خفيفتان.</p>', '<p>Three meals and two snacks.</p>'),
  imageUrl: '/cdn/topics/nutrition.svg',
  location: location(2002),
  reviewer: location(2002),
  recipes,
  terms: [],
  media: [],
  phrs: [],
}));
