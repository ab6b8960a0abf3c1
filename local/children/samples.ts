/*
 * Builds the fixed lists behind the children's routes as the module loads, from short tables of
 * ages, names and texts. Most ids come from a row's place, so the order of rows is part of the
 * data. dosesUpTo filters the finished vaccine list and takes new record ids from its caller. It
 * counts days back from today: a child 100 days old got the dose of day 60 at 100 - 60 - 2 = 38
 * days ago, aged 62 days. ageBands is searched from the top, so its limits must rise and the
 * infinite one must stay last.
 */
import { drugs } from '../data/drugs';
import { daysAgo, daysSince } from '../dates';
import { text } from '../reply';

/**
 * The order matters, because a pair is spread straight into text(), which takes Arabic first and
 * English second.
 */
type Names = [arabic: string, english: string];

/** What most children can do by an age in days. */
const milestones: Record<number, Names[]> = {
  14: [
    ['الهدوء عند سماع صوتكِ', 'Calms down at your voice'],
    ['النظر إلى وجهكِ', 'Looks at your face'],
    ['تحريك الذراعين والساقين', 'Moves both arms and both legs'],
  ],
  60: [
    ['الابتسام عند الملاعبة', 'Smiles when you play'],
    ['رفع الرأس عند الاستلقاء على البطن', 'Lifts the head when on the tummy'],
    ['الانتباه للأصوات العالية', 'Reacts to loud sounds'],
  ],
  120: [
    ['تثبيت الرأس دون سند', 'Holds the head without support'],
    ['إمساك لعبة توضع في اليد', 'Holds a toy that you put in the hand'],
    ['المناغاة', 'Coos'],
  ],
  180: [
    ['التقلب من البطن إلى الظهر', 'Rolls from the tummy to the back'],
    ['مدّ اليد إلى اللعبة', 'Reaches for a toy'],
    ['الضحك بصوت مسموع', 'Laughs aloud'],
    ['معرفة الوجوه المألوفة', 'Knows familiar faces'],
  ],
  270: [
    ['الجلوس دون مساعدة', 'Sits without help'],
    ['الالتفات عند سماع الاسم', 'Turns when called by name'],
    ['نقل الأشياء من يد إلى أخرى', 'Passes things from hand to hand'],
  ],
  365: [
    ['الوقوف بالاستناد إلى الأثاث', 'Pulls up to stand'],
    ['التلويح باليد عند الوداع', 'Waves bye-bye'],
    ['قول ماما أو بابا', 'Says mama or baba'],
  ],
  455: [
    ['المشي بضع خطوات', 'Takes a few steps alone'],
    ['الإشارة لطلب شيء', 'Points to ask for something'],
    ['وضع مكعب فوق آخر', 'Stacks two blocks'],
  ],
  545: [
    ['المشي دون استناد', 'Walks without holding on'],
    ['قول ثلاث كلمات غير ماما وبابا', 'Says three words besides mama and baba'],
    ['محاولة الأكل بالملعقة', 'Tries to use a spoon'],
  ],
  730: [
    ['تركيب جملة من كلمتين', 'Puts two words together'],
    ['ركل الكرة', 'Kicks a ball'],
    ['الجري', 'Runs'],
  ],
  1095: [
    ['ارتداء بعض الملابس دون مساعدة', 'Puts on some clothes alone'],
    ['اللعب مع الأطفال الآخرين', 'Joins other children to play'],
    ['قول الاسم الأول عند السؤال عنه', 'Says the first name when asked'],
  ],
  1460: [
    ['رسم شخص من ثلاثة أجزاء', 'Draws a person with three parts'],
    ['تسمية بعض الألوان', 'Names a few colours'],
    ['التقاط كرة كبيرة', 'Catches a large ball'],
  ],
  1825: [
    ['العدّ إلى عشرة', 'Counts to ten'],
    ['القفز على قدم واحدة', 'Hops on one foot'],
    ['انتظار الدور في اللعب', 'Takes turns in a game'],
  ],
  2190: [
    ['كتابة الاسم الأول', 'Writes the first name'],
    ['رواية قصة قصيرة بترتيب أحداثها', 'Tells a short story in order'],
    ['ارتداء الملابس كاملة', 'Gets dressed alone'],
  ],
};

/**
 * The id joins the age and the place within it: the third milestone of day 14 gets 14 * 10 + 2 =
 * 142, the fourth of day 180 gets 1803. This stays unique while an age has at most ten entries; an
 * eleventh under day 14 would get 150, the first id of a day 15. Reached milestones store these
 * ids, so new entries belong at the end of their age, where they move no other. Object.entries
 * hands over the ages as text, hence Number, and in rising order, since whole-number keys are
 * sorted that way.
 */
export const developmentStages = Object.entries(milestones).flatMap(([days, questions]) =>
  questions.map((question, place) => ({
    id: Number(days) * 10 + place,
    no_of_days: Number(days),
    question: text(...question),
  })),
);

/** The age in days, the dose's name, and the English name of its page among the drugs. */
type Dose = [schedule: number, name: string, drug: string];

/**
 * The place in this list becomes the vaccine's id, counted from 1, so BCG is 1 and the first
 * six-in-one dose is 3. Recorded doses point at those ids: a row put in the middle would make them
 * mean another vaccine. Doses of one vaccine share the same English name, which leads them to the
 * same drug page, and differ in age and Arabic name.
 */
const required: Dose[] = [
  [0, 'لقاح السل', 'BCG vaccine'],
  [0, 'لقاح التهاب الكبد ب', 'Hepatitis B vaccine'],
  [60, 'اللقاح السداسي: الجرعة الأولى', 'Six-in-one vaccine'],
  [60, 'لقاح الروتا: الجرعة الأولى', 'Rotavirus vaccine'],
  [90, 'اللقاح السداسي: الجرعة الثانية', 'Six-in-one vaccine'],
  [90, 'لقاح الروتا: الجرعة الثانية', 'Rotavirus vaccine'],
  [120, 'اللقاح السداسي: الجرعة الثالثة', 'Six-in-one vaccine'],
  [120, 'لقاح الروتا: الجرعة الثالثة', 'Rotavirus vaccine'],
  [270, 'لقاح الحصبة', 'Measles vaccine'],
  [270, 'لقاح شلل الأطفال: جرعة منشطة', 'Polio vaccine'],
  [365, 'الثلاثي الفيروسي: الجرعة الأولى', 'MMR vaccine'],
  [365, 'لقاح التهاب الكبد أ: الجرعة الأولى', 'Hepatitis A vaccine'],
  [545, 'الثلاثي الفيروسي: الجرعة الثانية', 'MMR vaccine'],
  [545, 'لقاح التهاب الكبد أ: الجرعة الثانية', 'Hepatitis A vaccine'],
  [545, 'الثلاثي البكتيري: جرعة منشطة', 'DTP vaccine'],
  [2190, 'لقاح شلل الأطفال: جرعة دخول المدرسة', 'Polio vaccine'],
  [2190, 'لقاح الكزاز والخناق', 'Tetanus and diphtheria vaccine'],
];
/**
 * These follow the required doses in the joined list, so their ids begin after the last required
 * one: with 17 rows above, the first pneumococcal dose gets 18. A row added to the required list
 * moves all of these ids up by one. The list starts again at day 60, so the joined list is not
 * sorted by age as a whole.
 */
const optional: Dose[] = [
  [60, 'لقاح المكورات الرئوية: الجرعة الأولى', 'Pneumococcal vaccine'],
  [120, 'لقاح المكورات الرئوية: الجرعة الثانية', 'Pneumococcal vaccine'],
  [180, 'لقاح الإنفلونزا الموسمية', 'Flu vaccine'],
  [270, 'لقاح المكورات السحائية: الجرعة الأولى', 'Meningococcal vaccine'],
  [365, 'لقاح المكورات السحائية: الجرعة الثانية', 'Meningococcal vaccine'],
  [365, 'لقاح المكورات الرئوية: الجرعة المنشطة', 'Pneumococcal vaccine'],
  [365, 'لقاح جدري الماء: الجرعة الأولى', 'Chickenpox vaccine'],
  [1460, 'لقاح جدري الماء: الجرعة الثانية', 'Chickenpox vaccine'],
];

/**
 * The place in the joined list decides both the id and the duty: places 0 to 16 lie below
 * required.length and become mandatory with ids 1 to 17, and place 17 becomes optional with id 18.
 * This holds only while required is spread first. The drug is found by its exact English name, so
 * a spelling that differs from the drug list leaves drug_id undefined without an error, though
 * both names are still shown. The lookup runs once, at load, so later changes to drugs do not
 * reach this list.
 */
export const vaccines = [...required, ...optional].map(([schedule, name_ar, name], place) => ({
  qvo_vaccine_calculator_configuration_id: place + 1,
  schedule,
  is_mandatory: place < required.length ? 1 : 0,
  drug: { drug_id: drugs.find(({ name_en }) => name_en === name)?.drug_id, name, name_ar },
}));

/** The required doses that a child received on time up to an age in days: each a few days after it was due. */
export const dosesUpTo = (lastDay: number, date_of_birth: string, id: () => number) =>
  vaccines
    .filter(({ schedule, is_mandatory }) => is_mandatory === 1 && schedule <= lastDay)
    .map(({ qvo_vaccine_calculator_configuration_id, schedule }) => ({
      qvo_phr_vaccination_id: id(),
      qvo_vaccine_calculator_configuration_id,
      taken_at: daysAgo(daysSince(date_of_birth) - schedule - 2),
    }));

/**
 * Each pair is a question and its answer, in Arabic alone, so the texts are plain strings here and
 * not the result of text(). The ids count from 1 in the order written: a new pair at the end keeps
 * the others' ids, while one at the top would shift them all.
 */
export const lactationFaqs = [
  ['كم مرة أرضع طفلي؟', 'كلما طلب، وذلك في الأسابيع الأولى من 8 إلى 12 مرة في اليوم والليلة.'],
  ['كيف أعرف أنه يأخذ كفايته؟', 'يترك الثدي مرتاحًا، ويبلل نحو 6 حفاضات يوميًا بعد يومه الخامس، ويزيد وزنه.'],
  ['هل أرضع وأنا مريضة؟', 'نعم في معظم الحالات، واسألي الطبيب عن أي دواء تتناولينه.'],
  ['هل يحتاج رضيعي إلى الماء؟', 'لا. حليبكِ يكفيه في الأشهر الستة الأولى، حتى في الجو الحار.'],
  [
    'تؤلمني الرضاعة، فماذا أفعل؟',
    'تأكدي أن فمه يحيط بجزء كبير من الهالة. راجعي الطبيب إن استمر الألم أو رافقه احمرار أو حمى.',
  ],
  [
    'كيف أحفظ الحليب بعد شفطه؟',
    'في وعاء نظيف مغلق: حتى 4 ساعات في غرفة معتدلة الحرارة، وحتى 4 أيام في الثلاجة.',
  ],
].map(([question_body, answer_body], place) => ({
  qvo_lactation_faq_id: place + 1,
  question_body,
  answer_body,
}));

/** What suits a child of less than so many months: a tip, articles by their ids, and topics of questions. */
export const ageBands = [
  {
    below: 6,
    title: text('وقت على البطن', 'Tummy time'),
    tip: text(
      'دقائق على البطن في اليقظة وتحت نظركِ تقوّي الرقبة والكتفين. أما النوم فعلى الظهر دائمًا.',
      'A few minutes on the tummy, awake and watched, make the neck strong. Sleep is always on the back.',
    ),
    picture: 'baby-0306m',
    articles: [4005],
    topics: [13, 74],
  },
  {
    below: 12,
    title: text('اللقمات الأولى', 'The first bites'),
    tip: text(
      'قدّمي طعامًا جديدًا واحدًا في كل مرة، مهروسًا وبلا ملح. لا عسل قبل تمام السنة.',
      'Offer one new food at a time, mashed and without salt. No honey in the first year.',
    ),
    picture: 'fruits',
    articles: [4005, 4013],
    topics: [13, 74],
  },
  {
    below: 60,
    title: text('حكاية كل يوم', 'A story a day'),
    tip: text(
      'اقرئي لطفلكِ وسمّي الأشياء من حولكما، فاللغة تنمو بالحديث واللعب.',
      'Read to your child and name the things around you: language grows with talk and play.',
    ),
    picture: 'child-care',
    articles: [4003, 4013],
    topics: [20],
  },
  {
    below: Number.POSITIVE_INFINITY,
    title: text('ساعة من الحركة', 'An hour on the move'),
    tip: text(
      'ساعة من اللعب النشط كل يوم وموعد ثابت للنوم يساعدان على النمو والتركيز.',
      'An hour of lively play a day and a fixed bedtime help a child grow and concentrate.',
    ),
    picture: 'running',
    articles: [4003],
    topics: [20],
  },
];
