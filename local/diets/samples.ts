/*
 * Holds the sample recipes and diet plans, written as compact lists and mapped into the rows that
 * are answered. The recipes are built first, because the plans embed them. The plans cross each
 * variant with each diet, and `proposedPlans` then points at them by number. Everything is
 * computed once, when the module loads, and ids depend on the order of the lists.
 */
import { location } from '../data/locations';

// The dietitians write in Arabic alone.
const p = (words: string) => `<p>${words}</p>`;

/**
 * A recipe as it is written by hand, before `recipes` renames and wraps its parts. `picture` is a
 * file name without folder or extension, and the texts are bare words, since `p` adds the
 * paragraph tags.
 */
type Dish = {
  name: string;
  picture: string;
  body: string;
  benefits: string;
  steps: string[];
  /** Minutes to prepare and to cook, persons, and the calories of a portion. */
  facts: [number, number, number, number];
  ingredients: [name: string, quantity: number, unit: string][];
  /** Grams of protein, carbohydrate and fat in a portion. */
  grams: [number, number, number];
};

const dishes: Dish[] = [
  {
    name: 'سلطة العدس',
    picture: 'vegetables',
    body: 'وجبة خفيفة ومشبعة، تصلح غداءً في العمل.',
    benefits: 'العدس غني بالألياف والبروتين، فيطيل الشعور بالشبع.',
    steps: ['يُسلق العدس 20 دقيقة ويُصفّى.', 'تُقطّع الخضار وتُخلط معه.', 'يُضاف الزيت والليمون ويُقدّم باردًا.'],
    facts: [10, 20, 3, 280],
    ingredients: [
      ['عدس بني', 1, 'cup'],
      ['طماطم', 2, 'piece'],
      ['زيت زيتون', 1, 'tablespoon'],
      ['ليمون', 1, ''],
    ],
    grams: [16, 42, 5],
  },
  {
    name: 'سمك مشوي بالليمون',
    picture: 'hot-meal',
    body: 'طبق سريع في الفرن، يُقدّم مع الخضار.',
    benefits: 'بروتين جيد بقليل من الدهون المشبعة.',
    steps: ['يُتبّل السمك بالليمون والكمون والزيت.', 'يُشوى في فرن حرارته 200 درجة حتى ينضج تمامًا.'],
    facts: [15, 20, 2, 250],
    ingredients: [
      ['شرائح سمك', 400, 'gram'],
      ['زيت زيتون', 1, 'tablespoon'],
      ['كمون', 1, 'teaspoon'],
    ],
    grams: [38, 2, 10],
  },
  {
    name: 'شوفان بالحليب والتفاح',
    picture: 'fruits',
    body: 'فطور دافئ بلا سكر مضاف.',
    benefits: 'حبوب كاملة وفاكهة في طبق واحد.',
    steps: ['يُطهى الشوفان مع الحليب على نار هادئة.', 'يُزيّن بقطع التفاح والقرفة.'],
    facts: [5, 5, 1, 310],
    ingredients: [
      ['شوفان', 40, 'gram'],
      ['حليب قليل الدسم', 200, 'milliliter'],
      ['تفاح', 1, 'piece'],
    ],
    grams: [12, 54, 5],
  },
];

/**
 * Ids follow the order of `dishes`: the three get 801, 802 and 803. The rest pattern leaves
 * `ingredients` and `grams` in `lists`. Nutrient names are paired with `grams` by index, so both
 * must keep the order protein, carbohydrate, fat; the lentil salad gives 16, 42 and 5.
 */
export const recipes = dishes.map(({ name, picture, body, benefits, steps, facts, ...lists }, place) => ({
  qvo_recipe_id: 801 + place,
  name,
  imageUrl: `/cdn/topics/${picture}.svg`,
  time_to_prepare: `${facts[0]} د`,
  cooking_time: `${facts[1]} د`,
  number_of_persons: facts[2],
  calories_count: facts[3],
  body: p(body),
  benefits: p(benefits),
  preparation_method: steps.map(p).join(''),
  recipeIngredients: lists.ingredients.map(([name, quantity, measurement_tool]) => ({
    ingredient: { name },
    quantity,
    measurement_tool,
  })),
  recipeNutritionFacts: ['بروتين', 'كربوهيدرات', 'دهون'].map((name, row) => ({
    nutritionFact: { name },
    amount: lists.grams[row],
    unit: 'غ',
  })),
}));

/**
 * Read by position in `dietPlans`. All six cells are strings, so two swapped cells still compile
 * and only show up in the wrong field of the plan.
 */
type Diet = [arabic: string, english: string, term: string, description: string, avoid: string, goal: string];

/**
 * The length of this list is part of the plan ids. Even a diet added at the end moves the ids of
 * the later variants: with seven diets, the first vegetarian plan would go from 7 to 8. A diet put
 * at the front would also shift the plans that `proposedPlans` names.
 */
const diets: Diet[] = [
  [
    'حمية السكري',
    'Diabetes diet',
    'السكري',
    'ثلاث وجبات في مواعيد ثابتة: نصف الطبق خضار، وربعه بروتين، وربعه حبوب كاملة.',
    'المشروبات المحلاة والعصائر والحلويات.',
    'المساعدة على إبقاء سكر الدم ضمن الحدود التي وضعها الطبيب.',
  ],
  [
    'حمية قليلة الملح',
    'Low-salt diet',
    'ارتفاع ضغط الدم',
    'طعام طازج يُتبّل بالأعشاب والليمون، وأقل من ملعقة صغيرة من الملح في اليوم.',
    'المخللات واللحوم المصنّعة ومكعبات المرق.',
    'المساعدة على خفض ضغط الدم.',
  ],
  [
    'حمية البحر المتوسط',
    'Mediterranean diet',
    'الكوليسترول',
    'خضار وبقول وحبوب كاملة وزيت زيتون، وسمك مرتين في الأسبوع.',
    'المقليات والدهون المهدرجة.',
    'العناية بصحة القلب والشرايين.',
  ],
  [
    'حمية غنية بالحديد',
    'Iron-rich diet',
    'فقر الدم',
    'لحوم وبقول وخضار ورقية، مع مصدر لفيتامين ج في الوجبة نفسها.',
    'الشاي والقهوة مع الوجبات.',
    'دعم مخزون الحديد، إلى جانب ما يصفه الطبيب.',
  ],
  [
    'حمية غنية بالألياف',
    'High-fibre diet',
    'الإمساك',
    'زيادة تدريجية في الخضار والفاكهة والحبوب الكاملة، مع ماء كافٍ.',
    'الإكثار من الخبز الأبيض والوجبات السريعة.',
    'تحسين الهضم وانتظام الإخراج.',
  ],
  [
    'حمية إنقاص الوزن',
    'Weight-loss diet',
    'السمنة',
    'حصص أصغر وأكل على مهل، دون حذف أي مجموعة غذائية.',
    'المشروبات المحلاة والمقليات.',
    'خسارة نصف كيلوغرام إلى كيلوغرام في الأسبوع.',
  ],
];

/**
 * Endings for the Arabic and the English name, joined on directly, so each brings its own space or
 * comma. The place of a variant counts twice: it goes into the plan id, and index 1 is the one
 * whose recipes leave out dishes with fish in their name. Six diets in four variants make 24
 * plans; the Mediterranean diet for working days gets 2 * 6 + 2 + 1 = 15. A new variant at the end
 * leaves the present ids alone.
 */
const variants = [
  ['', ''],
  [' للنباتيين', ', vegetarian'],
  [' لأيام العمل', ' for working days'],
  [' بميزانية بسيطة', ' on a budget'],
];

/** Each diet in each variant: enough for a second page. */
export const dietPlans = variants.flatMap(([arabicVariant, englishVariant], variant) =>
  diets.map(([arabic, english, term, description, avoid, goal], place) => ({
    qvo_diet_plan_id: variant * diets.length + place + 1,
    name_ar: arabic + arabicVariant,
    name_en: english + englishVariant,
    imageUrl: '/cdn/topics/nutrition.svg',
    description: p(description) + p('هذه إرشادات عامة، يكيّفها الطبيب أو أخصائي التغذية بحسب الحالة.'),
    avoid_food: p(avoid),
    diet_goal: p(goal),
    disadvantages: p('تحتاج إلى وقت للتسوق والطبخ، وقد لا تناسب مرضى الكلى أو الحوامل دون تعديل.'),
    expected_effort: p('تخطيط وجبات الأسبوع مرة واحدة، وقراءة ملصقات الأغذية.'),
    expected_result: p('يظهر الأثر بالتدريج خلال أسابيع، ويختلف من شخص إلى آخر.'),
    terms: [{ name: term, name_ar: term }],
    recipes: recipes.filter(({ name }) => variant !== 1 || !name.includes('سمك')),
    reviewer: location(2002),
    location: location(2002),
    media: [],
  })),
);

/** The plans that have been proposed to a person, by `phr_id`. */
export const proposedPlans: Record<number, number[] | undefined> = { 1010: [3], 1014: [1, 2], 1040: [4] };
