/*
 * Builds the bilingual medicine catalogue in two views: by active substance and by packaged
 * product. Hand-written substances, short encyclopedia entries and a list of vaccines are merged
 * into one array, and both exported lists are derived from it when the module loads. A product
 * finds its substance record by position, so the first derived list has to keep the order and
 * length of the source array. The lookup function searches the product view alone.
 */
import { shortDrugs } from '../encyclopedia/shortEntries';
import { text } from '../reply';
import { subCategory } from './subCategories';

/**
 * Arabic comes first, because the pair is spread straight into `text` as its two arguments. A
 * swapped pair still type-checks, but puts each language in the other's fields.
 */
type Names = [arabic: string, english: string];

type Substance = {
  id: number;
  name: Names;
  use: Names;
  /**
   * Goes out as `sub_category_id` in both views; the substance view also passes it to
   * `subCategory` for the full entry.
   */
  topic: number;
  /**
   * One entry becomes one commercial drug. An empty list is valid: the substance still appears in
   * `drugs` but adds nothing to `commercialDrugs`, as with the rows made from `vaccineNames`.
   */
  brands: [id: number, name: Names, form: Names][];
};

const MAKER: Names = ['دار الدواء النموذجية', 'Model Pharma'];
/**
 * One object is shared by all drug and product records, so changing it through one record changes
 * it for the rest.
 */
const maker = { name: text(...MAKER), name_ar: MAKER[0] };

/**
 * Position decides the id: the first name gets 651 and the thirteenth 663. Append new vaccines at
 * the end, since inserting one earlier shifts the ids and URLs of those after it.
 */
const vaccineNames: Names[] = [
  ['لقاح التهاب الكبد ب', 'Hepatitis B vaccine'],
  ['لقاح الحصبة', 'Measles vaccine'],
  ['لقاح الثلاثي الفيروسي', 'MMR vaccine'],
  ['لقاح شلل الأطفال', 'Polio vaccine'],
  ['لقاح المكورات الرئوية', 'Pneumococcal vaccine'],
  ['لقاح الإنفلونزا', 'Flu vaccine'],
  ['لقاح جدري الماء', 'Chickenpox vaccine'],
  ['لقاح السل', 'BCG vaccine'],
  ['لقاح الروتا', 'Rotavirus vaccine'],
  ['لقاح التهاب الكبد أ', 'Hepatitis A vaccine'],
  ['اللقاح الثلاثي البكتيري', 'DTP vaccine'],
  ['لقاح الكزاز والخناق', 'Tetanus and diphtheria vaccine'],
  ['لقاح المكورات السحائية', 'Meningococcal vaccine'],
];

/**
 * Three id ranges share this list: 501 to 508 by hand, 520 upwards for the short entries and 651
 * upwards for vaccines. The short entries have room for 131 items: place 130 gives 650, and place
 * 131 would repeat 651.
 */
const substances: Substance[] = [
  {
    id: 501,
    name: ['باراسيتامول', 'Paracetamol'],
    use: ['تسكين الألم وخفض الحرارة.', 'Eases pain and brings down fever.'],
    topic: 86,
    brands: [
      [7001, ['سيدامول', 'Sedamol'], ['أقراص 500 ملغ', '500 mg tablets']],
      [7002, ['سيدامول للأطفال', 'Sedamol Kids'], ['شراب 120 ملغ / 5 مل', 'Syrup 120 mg / 5 ml']],
    ],
  },
  {
    id: 502,
    name: ['ميتفورمين', 'Metformin'],
    use: ['خفض سكر الدم في النوع الثاني من السكري.', 'Lowers blood sugar in type 2 diabetes.'],
    topic: 39,
    brands: [[7003, ['غلوكوريد', 'Glucorid'], ['أقراص 850 ملغ', '850 mg tablets']]],
  },
  {
    id: 503,
    name: ['أملوديبين', 'Amlodipine'],
    use: ['علاج ارتفاع ضغط الدم.', 'Treats high blood pressure.'],
    topic: 57,
    brands: [[7004, ['أملوفار', 'Amlovar'], ['أقراص 5 ملغ', '5 mg tablets']]],
  },
  {
    id: 504,
    name: ['سالبوتامول', 'Salbutamol'],
    use: ['توسيع الشعب الهوائية عند نوبة الربو.', 'Opens the airways in an asthma attack.'],
    topic: 86,
    brands: [[7005, ['فينتامير', 'Ventamir'], ['بخاخ 100 مكغ', '100 mcg inhaler']]],
  },
  {
    id: 505,
    name: ['ليفوثيروكسين', 'Levothyroxine'],
    use: ['تعويض هرمون الغدة الدرقية.', 'Replaces thyroid hormone.'],
    topic: 66,
    brands: [[7006, ['ثيروكال', 'Thyrocal'], ['أقراص 50 مكغ', '50 mcg tablets']]],
  },
  {
    id: 506,
    name: ['حمض الفوليك', 'Folic acid'],
    use: ['يحتاجه الجنين في أشهره الأولى.', 'The baby needs it in the first months of pregnancy.'],
    topic: 17,
    brands: [[7007, ['فولينا', 'Folina'], ['أقراص 400 مكغ', '400 mcg tablets']]],
  },
  {
    id: 507,
    name: ['أموكسيسيلين', 'Amoxicillin'],
    use: ['مضاد حيوي لالتهابات بكتيرية.', 'An antibiotic for bacterial infections.'],
    topic: 86,
    brands: [[7008, ['أموكسيدار', 'Amoxidar'], ['كبسولات 500 ملغ', '500 mg capsules']]],
  },
  {
    id: 508,
    name: ['لقاح سداسي', 'Six-in-one vaccine'],
    use: ['يحمي الرضيع من ستة أمراض.', 'Protects the baby from six diseases.'],
    topic: 20,
    brands: [[7009, ['هكسافاك', 'Hexavak'], ['حقنة', 'Injection']]],
  },
  ...shortDrugs.map(([topic, arabic = '', english = '', use = ''], place): Substance => {
    // Brand names alternate by parity: place 0 takes Rafid, place 1 Sana, place 2 Rafid again.
    const [line, englishLine] = place % 2 ? ['سنا', 'Sana'] : ['رافد', 'Rafid'];
    // Place 3 gives drug 523 with product 7103. Missing names or use become empty strings, and the
    // one use text serves both languages. `topic` has no such fallback, so an absent or
    // non-numeric one becomes NaN.
    return {
      id: 520 + place,
      name: [arabic, english],
      use: [use, use],
      topic: Number(topic),
      brands: [[7100 + place, [`${arabic} ${line}`, `${english} ${englishLine}`], ['', '']]],
    };
  }),
  ...vaccineNames.map(
    ([arabic, english], place): Substance => ({
      id: 651 + place,
      name: [arabic, english],
      use: [
        'يُعطى بحسب جدول اللقاحات، ليقي من المرض ومضاعفاته.',
        'Given by the schedule, to prevent the disease.',
      ],
      topic: 20,
      brands: [],
    }),
  ),
];

const paragraph = ([arabic, english]: Names) => ({
  content_text: text(`<p>${arabic}</p>`, `<p>${english}</p>`),
});

/** Drugs by their scientific names. */
export const drugs = substances.map((drug) => ({
  id: drug.id,
  drug_id: drug.id,
  name: text(...drug.name),
  name_ar: drug.name[0],
  name_en: drug.name[1],
  information: text(`<p>${drug.use[0]}</p>`, `<p>${drug.use[1]}</p>`),
  contentTexts: {
    uses: paragraph(drug.use),
    precautions: paragraph([
      'يجب إخبار الطبيب بالأدوية الأخرى وبوجود حمل.',
      'Tell your doctor about your other medicines, and if you are pregnant.',
    ]),
    storage: paragraph(['يحفظ في مكان جاف بعيدًا عن الأطفال.', 'Keep it dry and away from children.']),
  },
  manufacturingCompany: maker,
  sub_category_id: drug.topic,
  subCategory: subCategory(drug.topic),
  imageUrl: '/cdn/topics/medicines.svg',
  url: `/ادوية/${drug.id}`,
}));

/** Drugs by the names on their boxes. */
export const commercialDrugs = substances.flatMap((drug, place) =>
  drug.brands.map(([id, name, form]) => ({
    id,
    drug_commercial_id: id,
    name: text(...name),
    name_ar: name[0],
    name_en: name[1],
    shape_medical_concentration: text(...form),
    manufacturingCompany: maker,
    drug: drugs[place],
    sub_category_id: drug.topic,
    imageUrl: '/cdn/topics/medicine-bottle.svg',
    url: `/ادوية-تجارية/${id}`,
  })),
);

/**
 * Gives undefined when no product matches. Substance ids aren't found here: 7001 is a product, 501
 * is not.
 */
export const commercialDrug = (id: number) => commercialDrugs.find((drug) => drug.id === id);
