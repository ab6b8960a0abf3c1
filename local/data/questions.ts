/*
 * Turns a short bilingual list of patients' questions into the fuller records that a question page
 * or list would show. The raw rows hold only what differs between questions; the exported function
 * adds the answer, dates, counts, topic and link when it is called. A row's position in the list
 * matters as much as its content, because dates, thanks, the asking member and the tag all follow
 * from it.
 */
import { momentAgo } from '../dates';
import { text } from '../reply';
import { location } from './locations';
import { subCategory } from './subCategories';

/**
 * Arabic comes first because these pairs are spread straight into text(), which takes its
 * arguments in that order.
 */
type Names = [arabic: string, english: string];
type Asked = {
  id: number;
  title: Names;
  body: Names;
  answer: Names;
  /**
   * Must be an id from subCategories; with an unknown one the question would still be built, but
   * its subCategory would be undefined.
   */
  topic: number;
  doctor: number;
  gender: string;
  age: number;
};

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
  },
];

/**
 * Paired with the questions by position, so question 6002 gets tag 2. A question added to the list
 * needs a tag at the same place, or its tags would be [undefined].
 */
export const questionTags = [
  { id: 1, tag_id: 1, tag_name: 'صداع' },
  { id: 2, tag_id: 2, tag_name: 'سعال' },
  { id: 3, tag_id: 3, tag_name: 'حمى' },
  { id: 4, tag_id: 4, tag_name: 'ألم في البطن' },
];

/**
 * A function and not a constant, so the dates are worked out at the time of the call. The question
 * at place 2 gets momentAgo(7) and its answer momentAgo(6, 2), which keeps the answer a step later
 * than the question.
 */
export const sampleQuestions = () =>
  asked.map((question, place) => {
    // Built first because the same object goes into both answers and answer; a change through one
    // shows in the other. Question 6001 gets answer 6501, and thanks fall from 12 by one per
    // place.
    const answer = {
      answer_id: question.id + 500,
      answer_body: text(...question.answer),
      date_added: momentAgo(place * 3, 2),
      isThanked: false,
      thanksCount: 12 - place,
      agreeCount: 3,
      location: location(question.doctor),
    };
    // Several values appear under two names, such as id and question_id, and must stay equal. Only
    // the first question belongs to member 101; the rest carry 0.
    return {
      id: question.id,
      question_id: question.id,
      title: text(...question.title),
      title_h1: text(...question.title),
      body: text(...question.body),
      body_normalized: text(...question.body),
      date_added: momentAgo(place * 3 + 1),
      sub_category_id: question.topic,
      questionSubCategoryId: question.topic,
      subCategory: subCategory(question.topic),
      answers_count: 1,
      answers: [answer],
      answer,
      phr: { gender: question.gender, age: question.age },
      member: { gender: question.gender, age: question.age },
      member_id: place === 0 ? 101 : 0,
      tags: [questionTags[place]],
      questionTags: [questionTags[place]],
      media: [] as object[],
      private_image: 0,
      questionComments: [] as object[],
      link: `/اسئلة-طبية/${question.id}`,
    };
  });
