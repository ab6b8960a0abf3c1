/*
 * Lists, shows and takes in questions, and lets members comment on them and thank for answers.
 * Everything works on the one list in world.questions, where answers and comments are nested
 * inside their question. Handlers change those objects in place, so a later read shows the change
 * at once.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { questionTags } from '../data/questions';
import { momentAgo } from '../dates';
import { answer, deleted, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { found } from './content';

/** Free questions and the doctors' answers. */
export function questionRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  // Because refuse does not return, callers can use the result without testing it.
  const byId = (id: unknown) =>
    world.questions.find((question) => String(question.question_id) === String(id)) ??
    refuse(404, text('هذا السؤال غير موجود.', 'There is no such question.'));

  const lists = ['/questions', '/questions/latest', '/questions/similar', '/question/get-questions-by-tag'];
  // These fixed paths must be registered before '/questions/:id', or 'latest' and 'similar' would
  // be taken for ids.
  for (const path of lists) routes.get(path, (c) => listed(c, found(c, world.questions)));

  routes.get('/questions/:id', (c) => answer(c, byId(c.req.param('id'))));

  routes.post('/questions', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const body = String(form.question ?? '');
    // Spaces at either end do not count towards the ten characters: '  why me?  ' has 7 and is
    // refused. The stored body keeps them.
    if (body.trim().length < 10) {
      refuseFields({
        question: text('اكتب سؤالك بتفصيل أكثر.', 'Please describe your question in more detail.'),
      });
    }
    // A trial run passes the same length check but leaves before an id is taken or a question
    // stored.
    if (form.validation_only) return answer(c, { success: true });
    const title = String(form.title ?? '');
    const id = newId(world);
    // The new id goes in under both names; byId looks for question_id.
    const asked = {
      id,
      question_id: id,
      title: text(title, title),
      title_h1: text(title, title),
      body: text(body, body),
      body_normalized: text(body, body),
      date_added: momentAgo(0),
      member_id: member.member_id,
      answers_count: 0,
      answers: [],
      questionTags: questionTags.filter((tag) =>
        ((form.tags as number[] | undefined) ?? []).includes(tag.tag_id),
      ),
    };
    world.questions.unshift({ ...world.questions[0], ...asked } as (typeof world.questions)[number]);
    return answer(c, asked);
  });

  routes.get('/tags', (c) => listed(c, questionTags));

  routes.post('/question-comments', async (c) => {
    const member = sessions.member(c);
    const form = await fieldsOf(c);
    const comment = {
      comment_id: newId(world),
      comment_body: form.comment_body,
      created_at: momentAgo(0),
      member_type_id: 1,
      name: member.first_name,
      image: member.imageLink,
    };
    byId(form.question_id).questionComments.push(comment);
    return answer(c, comment);
  });

  // Repeating a call does no harm, since the count moves only when the state changes. From 4
  // thanks, posting twice gives 5, and taking it back gives 4 again.
  const thank = (c: Context, isThanked: boolean) => {
    sessions.member(c);
    const given = world.questions
      .flatMap((question) => question.answers)
      .find((one) => String(one.answer_id) === c.req.param('id'));
    if (!given) refuse(404, text('هذه الإجابة غير موجودة.', 'There is no such answer.'));
    if (given.isThanked !== isThanked) given.thanksCount += isThanked ? 1 : -1;
    given.isThanked = isThanked;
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
