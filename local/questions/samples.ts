/*
 * Builds the sample questions and the tags they draw on. Hand-written samples, in two languages,
 * and the Arabic-only entries of the library are both brought to the `Sample` shape, and
 * `questionOf` turns that into a full record. The tag list is built once when the module loads and
 * its objects are shared between questions, while each call of `sampleQuestions` makes new
 * question records. A question belongs to nobody until `sampleQuestions` writes a member's id over
 * the 0.
 */
import { subCategory } from '../data/subCategories';
import { momentAgo } from '../dates';
import { text } from '../reply';
import { library } from './library';
import type { Answer, Question, Tag } from './records';

/**
 * The order matters: the pair is spread straight into `text(ar, en)`.
 */
type Names = [arabic: string, english: string];
type Asked = {
  id: number;
  title: Names;
  body: Names;
  answer: Names;
  topic: number;
  doctor: number;
  gender: string;
  age: number;
  tags: string[];
};

/**
 * Position counts here. The first entry becomes Sara's own question, and each later one is dated
 * three days further back.
 */
const asked: Asked[] = [
  {
    id: 6001,
    title: ['سكر صائم 110', 'Fasting sugar of 110'],
    body: [
      'عمري 36 عامًا وسكر الصائم 110، هل أنا مصابة بالسكري؟',
      'I am 36 and my fasting sugar is 110. Do I have diabetes?',
    ],
    answer: [
      'هذه مرحلة ما قبل السكري. أعيدي الفحص مع السكر التراكمي، وابدئي بالمشي وتقليل السكريات.',
      'This is prediabetes. Repeat the test together with HbA1c, start walking and cut down on sugar.',
    ],
    topic: 39,
    doctor: 2002,
    gender: 'female',
    age: 36,
    tags: ['السكري', 'فحوصات'],
  },
  {
    id: 6002,
    title: ['طفلي لا يأكل', 'My child does not eat'],
    body: [
      'عمره سنتان ويرفض الطعام منذ أسبوع، ماذا أفعل؟',
      'He is two and has refused food for a week. What should I do?',
    ],
    answer: [
      'قدمي كميات صغيرة متكررة ولا تجبريه، وراقبي وزنه. راجعي الطبيب إن قل تبوله.',
      'Offer small amounts often and do not force him; watch his weight. See a doctor if he passes less water.',
    ],
    topic: 20,
    doctor: 2003,
    gender: 'male',
    age: 2,
    tags: ['تغذية'],
  },
  {
    id: 6003,
    title: ['ألم أسفل الظهر في الحمل', 'Lower back pain in pregnancy'],
    body: [
      'أنا في الشهر السادس وأشعر بألم أسفل الظهر عند الوقوف.',
      'I am in the sixth month and my lower back hurts when I stand.',
    ],
    answer: [
      'شائع في هذه المرحلة. جربي حزام الحمل والنوم على الجانب، وراجعينا إن رافقه نزيف.',
      'Common at this stage. Try a support belt and sleep on your side; come in if there is any bleeding.',
    ],
    topic: 17,
    doctor: 2001,
    gender: 'female',
    age: 29,
    tags: ['الحمل', 'ألم الظهر'],
  },
  {
    id: 6004,
    title: ['خفقان عند القلق', 'Racing heart with anxiety'],
    body: [
      'تتسارع نبضات قلبي قبل النوم، هل هو القلب أم القلق؟',
      'My heart races before sleep. Is it my heart or anxiety?',
    ],
    answer: [
      'غالبًا القلق، ويكفي تخطيط قلب واحد للاطمئنان.',
      'Most likely anxiety; one ECG is enough to be sure.',
    ],
    topic: 56,
    doctor: 2005,
    gender: 'female',
    age: 27,
    tags: ['قلق', 'النوم'],
  },
];

/**
 * Replaces the `member_id` of 0 on the questions that Sara asked.
 */
const SARA = 101;
/**
 * Lies above the hand-written ids, 6001 to 6006, so that the library's ids cannot meet them.
 */
const FIRST_LIBRARY_ID = 6100;

/**
 * The set drops repeated names and keeps the order of first appearance. The nine names written
 * here therefore hold ids 1 to 9, and new names from the library follow from 10.
 */
const tagNames = new Set([
  ...['صداع', 'سعال', 'حمى', 'ألم في البطن', 'صداع نصفي', 'سعال جاف', 'ألم الحلق', 'ألم الأسنان', 'دوخة'],
  ...library.flatMap(({ entries }) => entries.flatMap(([, , , tags]) => tags)),
]);

/**
 * Ids come from the position, so a name put in the middle shifts the ids of those after it.
 */
export const questionTags: Tag[] = [...tagNames].map((name, place) => ({
  id: place + 1,
  tag_id: place + 1,
  tag_name: name,
  name,
}));

/**
 * Unlike `Asked`, this allows no answer or several, each with its own doctor.
 */
type Sample = Omit<Asked, 'answer' | 'doctor'> & {
  daysAgo: number;
  answers: [doctor: number, body: Names][];
};

/**
 * Tags are looked up by name in `questionTags`: a name that is not there is left out, and the
 * result follows that list's order, not the sample's.
 */
function questionOf({ id, title, body, topic, gender, age, tags, daysAgo, answers }: Sample): Question {
  // The figures are worked out from the id, so they are the same on each run. The first answer to
  // 6001 gets id 6501, 42007 % 13 = 4 other thanks and, as 6001 % 3 is 1, an agree count of 0. A
  // second answer would get id 7501.
  return {
    id,
    question_id: id,
    title: text(...title),
    body: text(...body),
    date_added: momentAgo(daysAgo, 8),
    sub_category_id: topic,
    subCategory: subCategory(topic),
    member_id: 0,
    phr: { gender, age },
    tags: questionTags.filter((tag) => tags.includes(tag.name)),
    media: [],
    answers: answers.map(
      ([doctor, names], place): Answer => ({
        answer_id: id + 500 + place * 1000,
        answer_body: text(`<p>${names[0]}</p>`, `<p>${names[1]}</p>`),
        date_added: momentAgo(daysAgo, 5 - place),
        doctor,
        otherThanks: (id * 7 + place) % 13,
        thankedBy: [],
        agreeCount: [3, 0, 4][(id + place) % 3] ?? 0,
      }),
    ),
    questionComments: [],
  };
}

/**
 * The library has no English, so a reader in either language gets the Arabic.
 */
const inArabic = (words: string): Names => [words, words];

/** The topics take turns through the days, as they do at a real service. */
function libraryQuestions(): Question[] {
  // A topic has room for ten entries: on shelf 2, place 3 gives id 6123, but an eleventh entry
  // would take the first id of the next shelf. With five topics that same entry would be 3 * 5 + 2
  // = 17 days old. An asker such as `f36` is read as female, aged 36.
  return library.flatMap(({ topic, doctors, entries }, shelf) =>
    entries.map(([asker, title, body, tags, ...answers], place) =>
      questionOf({
        id: FIRST_LIBRARY_ID + shelf * 10 + place,
        title: inArabic(title),
        body: inArabic(body),
        topic,
        gender: asker.startsWith('f') ? 'female' : 'male',
        age: Number(asker.slice(1)),
        tags,
        daysAgo: place * library.length + shelf,
        answers: doctors.flatMap((doctor, turn) => {
          // Answers pair with the topic's doctors by position. A doctor without a text at that
          // position adds nothing, so an entry may have fewer answers than its topic has doctors.
          const given = answers[turn];
          return given ? [[doctor, inArabic(given)]] : [];
        }),
      }),
    ),
  );
}

/** Sara has a question that a doctor has answered and asked back about, one that waits, and one that was rejected. */
export function sampleQuestions(): Question[] {
  // Takes the first question apart from the others, since it alone gets an owner and a comment.
  // The four are 1, 4, 7 and 10 days old.
  const [answered, ...others] = asked.map(({ doctor, answer, ...question }, place) =>
    questionOf({ ...question, daysAgo: place * 3 + 1, answers: [[doctor, answer]] }),
  );
  const waiting = questionOf({
    id: 6005,
    title: ['المشي بعد الأكل', 'Walking after meals'],
    body: ['هل الأفضل أن أمشي قبل الأكل أم بعده؟', 'Is it better to walk before or after a meal?'],
    topic: 39,
    gender: 'female',
    age: 36,
    tags: ['رياضة'],
    daysAgo: 0,
    answers: [],
  });
  const rejected = questionOf({
    id: 6006,
    title: ['ألم في الركبة', 'Knee pain'],
    body: ['ركبتي تؤلمني.', 'My knee hurts.'],
    topic: 86,
    gender: 'female',
    age: 36,
    tags: [],
    daysAgo: 5,
    answers: [],
  });
  const comment = {
    comment_id: 41,
    comment_body: text('هل في العائلة من هو مصاب بالسكري؟', 'Does anybody in your family have diabetes?'),
    created_at: momentAgo(1, 2),
    member_type_id: 2,
    name: text('د. باسل قاسم', 'Dr Basel Qasem'),
    image: '/cdn/faces/man-doctor-1.svg',
  };
  // The spreads make copies with the owner's id put over the 0. The check on `answered` covers an
  // empty `asked`.
  return [
    ...(answered ? [{ ...answered, member_id: SARA, questionComments: [comment] }] : []),
    ...others,
    ...libraryQuestions(),
    { ...waiting, member_id: SARA },
    { ...rejected, member_id: SARA, status: 'rejected' },
  ];
}
