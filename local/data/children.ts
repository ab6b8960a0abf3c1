/*
 * Turns three compact tables about small children into records with ids: questions on development,
 * vaccinations by age, and common questions on breastfeeding. All three are worked out once, when
 * the module loads, and every importer shares the same arrays. Ids follow from the position in a
 * table, or from the age and the position within it, so reordering entries changes them.
 */
import { text } from '../reply';
import { drugs } from './drugs';

type Names = [arabic: string, english: string];

/**
 * Each row is an age in days followed by as many questions as needed. An age may appear only once,
 * because the ids are built from it.
 */
const milestones: [days: number, ...questions: Names[]][] = [
  [
    14,
    ['يهدأ عند سماع صوتك', 'Calms down when it hears your voice'],
    ['ينظر إلى وجهك', 'Looks at your face'],
  ],
  [60, ['يبتسم للناس', 'Smiles at people'], ['يرفع رأسه وهو على بطنه', 'Lifts its head when on its tummy']],
  [120, ['يمد يده إلى اللعبة', 'Reaches for a toy'], ['يثبت رأسه دون دعم', 'Holds its head without support']],
  [180, ['يتقلب في الاتجاهين', 'Rolls over both ways'], ['يستجيب لاسمه', 'Responds to its name']],
  [270, ['يجلس دون مساعدة', 'Sits without help'], ['يقول ماما أو بابا', 'Says mama or baba']],
  [365, ['يقف ممسكًا بالأثاث', 'Stands holding on to furniture'], ['يلوح بيده مودعًا', 'Waves bye-bye']],
  [545, ['يمشي وحده', 'Walks alone'], ['يشير إلى ما يريد', 'Points at what it wants']],
  [730, ['يركب جملة من كلمتين', 'Puts two words together'], ['يركل الكرة', 'Kicks a ball']],
  [
    1095,
    ['يلبس بعض ملابسه', 'Puts on some clothes'],
    ['يلعب مع الأطفال الآخرين', 'Plays with other children'],
  ],
  [
    1460,
    ['يرسم شخصًا من ثلاثة أجزاء', 'Draws a person with three parts'],
    ['يقفز على قدم واحدة', 'Hops on one foot'],
  ],
];

/**
 * One record per question, not per age. The id is the age times ten plus the place in the row, so
 * 14 days gives 140 and 141. More than ten questions in a row could run into the ids of another
 * age.
 */
export const developmentStages = milestones.flatMap(([no_of_days, ...questions]) =>
  questions.map((question, place) => ({
    id: no_of_days * 10 + place,
    no_of_days,
    question: text(...question),
  })),
);

/**
 * The second value is 1 for a mandatory dose and 0 for an optional one.
 */
const doses: [days: number, mandatory: 0 | 1, arabic: string][] = [
  [0, 1, 'لقاح التهاب الكبد ب - الجرعة الأولى'],
  [60, 1, 'اللقاح السداسي - الجرعة الأولى'],
  [90, 1, 'اللقاح السداسي - الجرعة الثانية'],
  [120, 1, 'اللقاح السداسي - الجرعة الثالثة'],
  [180, 0, 'لقاح الإنفلونزا الموسمية'],
  [270, 1, 'لقاح الحصبة'],
  [365, 1, 'الثلاثي الفيروسي'],
  [545, 1, 'الجرعة المنشطة الأولى'],
  [730, 0, 'لقاح التهاب الكبد أ'],
];

/** The vaccination schedule; `schedule` is the age in days. */
export const vaccines = doses.map(([schedule, is_mandatory, name_ar], place) => ({
  qvo_vaccine_calculator_configuration_id: place + 1,
  schedule,
  is_mandatory,
  drug: { drug_id: drugs.at(-1)?.drug_id, name: name_ar, name_ar },
}));

/**
 * The const assertion keeps every entry a pair, so both parts are typed as strings when taken
 * apart.
 */
export const lactationFaqs = (
  [
    ['كم مرة أرضع طفلي؟', 'في الأسابيع الأولى من 8 إلى 12 مرة في اليوم.'],
    ['كيف أعرف أنه شبع؟', 'يترك الثدي وحده، ويبلل 6 حفاضات يوميًا، ويزيد وزنه.'],
    ['هل أرضع وأنا مريضة؟', 'نعم في معظم الحالات، واسألي الطبيب عن أي دواء تتناولينه.'],
  ] as const
).map(([question_body, answer_body], place) => ({
  qvo_lactation_faq_id: place + 1,
  question_body,
  answer_body,
}));
