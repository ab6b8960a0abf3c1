/*
 * Serves the listing, asking, editing, commenting and thanking of medical questions. Lists are
 * filtered and ranked from `world.questions` on each request and hold just the questions that have
 * an answer. A new or edited question passes the text checks, goes to the front of the list and is
 * handed to `answerLater`, which works on that very object. Searches and text checks both run on
 * normalised text, so the word lists and patterns here are spelt the way `normalised` leaves them.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { subCategory } from '../data/subCategories';
import { momentAgo, wholeYearsSince } from '../dates';
import { findOwnPerson } from '../owned';
import type { Phone } from '../phone';
import { asText, normalised, type Row } from '../query';
import {
  answer,
  deleted,
  fieldsOf,
  languageOf,
  listed,
  paged,
  queryOf,
  refuse,
  refuseFields,
  text,
} from '../reply';
import type { Sessions } from '../sessions';
import type { Member } from '../types';
import { newId, type World } from '../world';
import { answerLater } from './answering';
import { type Question, questionRecord } from './records';
import { questionTags } from './samples';

const GENERAL_MEDICINE = 86;
/**
 * Spelt as after normalising, for example with a final ي where people write ى. Another spelling
 * would match nothing.
 */
const COMMON_WORDS = [
  'علي',
  'الي',
  'بعد',
  'قبل',
  'منذ',
  'عند',
  'هذا',
  'كيف',
  'ماذا',
  'انا',
  'the',
  'and',
  'what',
  'have',
];

/** Questions that belong elsewhere, by a word that gives them away. The app reads the places out of the messages. */
const ELSEWHERE: [words: RegExp, message: string][] = [
  [/عنوان عياد|clinic address/, 'العناوين في <a href="/الدليل-الطبي">الدليل الطبي</a>.'],
  [/ما معني|meaning of/, 'الشرح في <a href="/مصطلحات-طبية">المصطلحات الطبية</a>.'],
];
/**
 * Normalising turns آخر into اخر but leaves ؤ alone, so the first word appears in both spellings.
 */
const SECOND_QUESTION = /سوال اخر|سؤال اخر|another question/;

/**
 * Normalising comes first because a vowel mark is neither letter nor digit and would split its
 * word. The article ال goes when three or more characters follow: الصداع becomes صداع, while الم
 * stays whole. Common words are dropped before that, so الي is still recognised.
 */
const wordsOf = (phrase: string): string[] =>
  normalised(phrase)
    .split(/[^\p{L}\p{N}]+/u)
    .filter((word) => word !== '' && !COMMON_WORDS.includes(word))
    .map((word) => word.replace(/^ال(?=...)/, ''));

/**
 * Both languages and the tag names are joined, so a word counts wherever it appears, also as part
 * of a longer one.
 */
const searchText = ({ title, body, tags }: Question): string =>
  normalised([title.ar, title.en, body.ar, body.en, ...tags.map((tag) => tag.name)].join(' '));

/** Free questions and the doctors' answers. */
export function questionRoutes(world: World, sessions: Sessions, phone: Phone) {
  const routes = new Hono();

  const byId = (id: unknown): Question =>
    world.questions.find((question) => String(question.question_id) === String(id)) ??
    refuse(404, text('هذا السؤال غير موجود.', 'There is no such question.'));

  /**
   * Answered questions, the newest first. `keyword` wants all its words and `q` the likest first. A list of similar
   * ones only prefers the topics that the others are limited to.
   */
  function found(c: Context, prefersTopics: boolean): Row[] {
    const query = queryOf(c);
    const { sub_category_id: wanted = '' } = query;
    // One topic comes as text and several as a nested group. Empty values are dropped first, since
    // `Number('')` would make a topic 0 of them.
    const topics = (typeof wanted === 'string' ? [wanted] : Object.values(wanted))
      .filter(Boolean)
      .map(Number);
    const tag = asText(query.tag);
    const keywords = wordsOf(asText(query.keyword));
    const likeWords = wordsOf(asText(query.q)).filter((word) => word.length > 2);
    const isInTopics = (question: Question) => topics.includes(question.sub_category_id);
    // One point for each word found and one for a preferred topic: two words found in a question
    // of the right topic make 3.
    const likeness = (question: Question) =>
      likeWords.filter((word) => searchText(question).includes(word)).length + Number(isInTopics(question));

    const reader = sessions.guestOrMember(c);
    // Without topics, a `q` of three words needs two of them and a `q` of one word needs that one.
    // With topics a single point is enough, which the topic itself gives. So in a list limited to
    // topics the words of `q` change the order but remove nothing. Equal scores fall back to the
    // newest first.
    return world.questions
      .filter((question) => question.answers.length > 0 && String(question.id) !== query.skip_id)
      .filter((question) => prefersTopics || topics.length === 0 || isInTopics(question))
      .filter((question) => tag === '' || question.tags.some(({ name }) => name === tag))
      .filter((question) => keywords.every((word) => searchText(question).includes(word)))
      .filter(
        (question) =>
          likeWords.length === 0 || likeness(question) >= Math.min(topics.length ? 1 : 2, likeWords.length),
      )
      .sort((one, other) => likeness(other) - likeness(one) || other.date_added.localeCompare(one.date_added))
      .map((question) => questionRecord(question, reader));
  }

  for (const path of ['/questions', '/questions/latest', '/question/get-questions-by-tag']) {
    routes.get(path, (c) => paged(c, found(c, false)));
  }
  routes.get('/questions/similar', (c) => paged(c, found(c, true)));
  // Has to be registered after the fixed paths above, because the first matching route answers:
  // 'latest' and 'similar' would otherwise be taken for ids.
  routes.get('/questions/:id', (c) =>
    answer(c, questionRecord(byId(c.req.param('id')), sessions.guestOrMember(c))),
  );

  // An edit comes through here too, marked by `update_question_id`. The text and the ownership are
  // checked before `validation_only` returns, so a trial run reports those errors and stores
  // nothing.
  routes.post('/questions', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const [title, body] = [String(form.title ?? '').trim(), String(form.question ?? '').trim()];
    checkQuestion(member, title, body);
    const edited = form.update_question_id ? byId(form.update_question_id) : undefined;
    if (edited && edited.member_id !== member.member_id)
      refuse(403, text('هذا السؤال ليس لك.', 'This is not your question.'));
    if (form.validation_only) return answer(c, { success: true });

    const patient =
      findOwnPerson(world, member, form.phr_id) ??
      refuseFields({ phr_id: text('يرجى اختيار صاحب السؤال.', 'Please choose whom the question is about.') });
    // Anything but a list counts as no ids. Unknown tags fall away silently, and so do pictures
    // that belong to another member.
    const idsOf = (ids: unknown) => (Array.isArray(ids) ? ids.map(Number) : []);
    // An edit keeps the id, so the question can still be found under it, but its date, answers and
    // comments start anew.
    const id = edited?.id ?? newId(world);
    const asked: Question = {
      id,
      question_id: id,
      title: text(title, title),
      body: text(body, body),
      date_added: momentAgo(0),
      sub_category_id: GENERAL_MEDICINE,
      subCategory: subCategory(GENERAL_MEDICINE),
      member_id: member.member_id,
      phr_id: patient.phr_id,
      phr: {
        gender: patient.gender,
        age: patient.date_of_birth ? wholeYearsSince(patient.date_of_birth) : null,
      },
      tags: idsOf(form.tags).flatMap((tagId) => questionTags.filter((tag) => tag.id === tagId)),
      media: world.questionPictures.filter(
        (picture) =>
          picture.member_id === member.member_id && idsOf(form.mediaIds).includes(picture.qvo_media_id),
      ),
      answers: [],
      questionComments: [],
    };
    // The edited question is replaced by a new object rather than changed. A waiting answer to the
    // old one looks for that object in the list, no longer finds it and does nothing. For a new
    // question `edited` is undefined and the filter removes nothing.
    world.questions = [asked, ...world.questions.filter((question) => question !== edited)];
    answerLater(world, phone, asked, languageOf(c));
    return answer(c, questionRecord(asked, member));
  });

  routes.get('/tags', (c) =>
    listed(
      c,
      questionTags.map(({ id, tag_name }) => ({ id, tag_name })),
    ),
  );

  routes.post('/question-comments', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const question = byId(form.question_id);
    const comment_body = String(form.comment_body ?? '').trim();
    if (question.member_id !== member.member_id) {
      refuse(403, text('الرد متاح لصاحب السؤال فقط.', 'Only the one who asked can reply.'));
    }
    // The length is measured after trimming, so a comment of spaces alone counts as empty.
    if (comment_body === '' || comment_body.length > 100) {
      refuseFields({
        comment_body: text('التعليق من حرف إلى 100 حرف.', 'A comment has 1 to 100 characters.'),
      });
    }
    const comment = {
      comment_id: newId(world),
      comment_body,
      created_at: momentAgo(0),
      member_type_id: 1,
      name: member.first_name,
      image: member.imageLink,
    };
    question.questionComments.push(comment);
    // The message goes into the reply alone; the stored comment does not have it.
    return answer(c, { ...comment, message: text('تمت إضافة تعليقك.', 'Your comment was added.') });
  });

  const thank = (c: Context, isThanked: boolean) => {
    const { member_id } = sessions.member(c);
    const given =
      world.questions
        .flatMap((question) => question.answers)
        .find((one) => String(one.answer_id) === c.req.param('id')) ??
      refuse(404, text('هذه الإجابة غير موجودة.', 'There is no such answer.'));
    // The member is taken out first and put back only when giving thanks. Thanking twice therefore
    // counts once, and withdrawing thanks that were never given changes nothing.
    given.thankedBy = [
      ...given.thankedBy.filter((id) => id !== member_id),
      ...(isThanked ? [member_id] : []),
    ];
  };

  routes.post('/answers/:id/thanks', (c) => {
    thank(c, true);
    return answer(c, { success: true });
  });
  routes.delete('/answers/:id/un-thanks', (c) => {
    thank(c, false);
    return deleted(c);
  });

  return routes;
}

/**
 * Expects trimmed text and reports the first rule that fails. It relies on `refuseFields` not
 * returning, as nothing here stops the later checks otherwise.
 */
function checkQuestion(member: Member, title: string, body: string): void {
  if (title === '' || title.length > 70) {
    refuseFields({ title: text('العنوان من حرف إلى 70 حرفاً.', 'A title has 1 to 70 characters.') });
  }
  if (body.length < 10) {
    refuseFields({
      question: text('يرجى كتابة السؤال بتفصيل أكثر.', 'Please describe your question in more detail.'),
    });
  }
  // With access to the service a question may have 10 to 2000 characters, without it 10 to 175.
  if (body.length > (member.canAccessService ? 2000 : 175)) {
    refuseFields({ question: text('السؤال أطول من المسموح.', 'The question is too long.') });
  }
  // Title and body are tested as one text, so a telling word is found in either. Lower case comes
  // with normalising, so 'Clinic Address' matches as well.
  const written = normalised(`${title} ${body}`);
  for (const [words, message] of ELSEWHERE) if (words.test(written)) refuseFields({ question: message });
  if (!member.canAccessService && SECOND_QUESTION.test(written)) {
    refuseFields({ question: 'A further question this month needs a subscription.' });
  }
}
