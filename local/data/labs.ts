/*
 * Turns a compact table of lab tests into the full records that get exported, then groups some of
 * them into panels. Derived fields come from the table row or from constants, so an ordinary new
 * test needs just a row. The panels hold the same record objects as the main list and therefore
 * have to be built after it.
 */
import { text } from '../reply';

type Names = [arabic: string, english: string];

const tests: {
  id: number;
  name: Names;
  unit: string;
  /**
   * Free text, copied to the men's and women's range alike. It may be empty, as for weight, or
   * hold something other than a low and a high, as in `< 200`, so it can't be parsed as two
   * numbers.
   */
  range: string;
  /**
   * Left out for ordinary tests, whose `is_tracker` then defaults to 0.
   */
  tracker?: 1;
  /**
   * Becomes `min_result` and `max_result`, and is far wider than the normal range: blood sugar has
   * 20 and 600 against 70 - 99. Without it both fields are undefined.
   */
  limits?: [number, number];
  about: Names;
}[] = [
  {
    id: 301,
    name: ['السكر التراكمي', 'HbA1c'],
    unit: '%',
    range: '4 - 5.6',
    about: ['متوسط سكر الدم في ثلاثة أشهر.', 'The average blood sugar of three months.'],
  },
  {
    id: 302,
    name: ['سكر الدم', 'Blood sugar'],
    unit: 'mg/dL',
    range: '70 - 99',
    tracker: 1,
    limits: [20, 600],
    about: ['كمية السكر في الدم الآن.', 'The sugar in the blood right now.'],
  },
  {
    id: 345,
    name: ['ضغط الدم', 'Blood pressure'],
    unit: 'mmHg',
    range: '120/80',
    tracker: 1,
    limits: [30, 300],
    about: ['الضغط الانقباضي والانبساطي.', 'Systolic and diastolic pressure.'],
  },
  {
    id: 304,
    name: ['الوزن', 'Weight'],
    unit: 'kg',
    range: '',
    tracker: 1,
    limits: [20, 250],
    about: ['وزن الجسم.', 'Body weight.'],
  },
  {
    id: 305,
    name: ['صورة الدم الكاملة', 'Complete blood count'],
    unit: 'g/dL',
    range: '12 - 16',
    about: ['عدد خلايا الدم وحجمها.', 'How many blood cells there are, and their size.'],
  },
  {
    id: 306,
    name: ['فيتامين د', 'Vitamin D'],
    unit: 'ng/mL',
    range: '30 - 100',
    about: ['مخزون فيتامين د.', "The body's store of vitamin D."],
  },
  {
    id: 307,
    name: ['هرمون الغدة الدرقية المحفز', 'TSH'],
    unit: 'mIU/L',
    range: '0.4 - 4',
    about: ['يكشف خمول الغدة أو نشاطها.', 'Shows an underactive or overactive thyroid.'],
  },
  {
    id: 308,
    name: ['الكوليسترول الكلي', 'Total cholesterol'],
    unit: 'mg/dL',
    range: '< 200',
    about: ['مجموع دهون الكوليسترول.', 'All of the cholesterol in the blood.'],
  },
];

/**
 * Icon names by test id; a test not listed gets `diagnostics`. The keys match the three tracker
 * rows, so a new tracker needs an entry here to have its own icon.
 */
const pictures: Record<number, string> = { 302: 'diabetes-measure', 304: 'weight', 345: 'blood-pressure' };

/** Lab tests; those with `is_tracker` are readings that members take themselves. */
export const labs = tests.map(({ id, name, unit, range, about, tracker = 0, limits }) => ({
  id,
  qvo_lab_id: id,
  name: text(...name),
  name_ar: name[0],
  name_en: name[1],
  title_ar: name[0],
  title_en: name[1],
  definition: text(`<p>${about[0]}</p>`, `<p>${about[1]}</p>`),
  preparation: text(
    '<p>يجب سؤال المختبر إن كان الصيام مطلوبًا.</p>',
    '<p>Ask the laboratory whether you need to fast.</p>',
  ),
  man_normal_range: range,
  woman_normal_range: range,
  labSpecimen: { specimen: text('دم', 'Blood') },
  labUnit: { unit },
  imageUrl: '/cdn/topics/test-tubes.svg',
  iconMedia: { url: `/cdn/topics/${pictures[id] ?? 'diagnostics'}.svg` },
  is_tracker: tracker,
  tw_patient_category_id: 60,
  min_result: limits?.[0],
  max_result: limits?.[1],
  lab_test_message: name[1],
  conditionTags:
    id === 302
      ? [
          { tag_id: 1, tag_name: text('صائم', 'Fasting') },
          { tag_id: 2, tag_name: text('بعد الأكل', 'After eating') },
        ]
      : [],
}));

export const lab = (id: number) => labs.find((test) => test.id === id);

/**
 * Filtering `labs` gives the tests in table order, whatever the order of `ids`, and an id without
 * a test is skipped silently. The panel's id doubles as its `order`.
 */
const panel = (id: number, arabic: string, english: string, ids: number[]) => ({
  panel_id: id,
  order: id,
  arabic_name: arabic,
  english_name: english,
  labs: labs.filter((test) => ids.includes(test.id)),
});

export const panels = [
  panel(1, 'فحوصات السكري', 'Diabetes tests', [301, 302]),
  panel(2, 'فحوصات الدم', 'Blood tests', [305, 308]),
  panel(3, 'الهرمونات والفيتامينات', 'Hormones and vitamins', [306, 307]),
];
