/*
 * Lets a member enrol their persons in the diabetes programme, take them out again and send in
 * questionnaire answers. Every change first resolves the person through `own`, so a member acts on
 * their own persons only. Enrolments and entries live in `world.programmes`, which all the
 * handlers share. Answers are checked against the questions before they are stored, and
 * `entryRecord` turns a stored entry into the form that is sent out.
 */
import { type Context, Hono } from 'hono';

import { momentAgo } from '../dates';
import type { Row } from '../query';
import { answer, expanded, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { questionOf, sections } from './questions';
import { DIABETES, type Entry, enrolmentOf, newEnrolment, personOf, refuseStranger } from './records';

const greeting = 'أهلًا بك في برنامج السكري. يمكنك الكتابة لي هنا عند الحاجة.';

/** Joining and leaving the diabetes programme, and its questionnaires. */
export function enrolmentRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();
  const { programmes } = world;

  const own = (c: Context, phrId: unknown) => personOf(world.persons, sessions.member(c).member_id, phrId);

  routes.get('/tw-patient-categories/:id', (c) => {
    checkCategory(c.req.param('id'));
    const category = {
      tw_patient_category_id: DIABETES,
      name: text('برنامج السكري', 'Diabetes programme'),
      videoMedia: { url: '/cdn/videos/programme.webm' },
      patientSections: sections,
    };
    return answer(c, expanded(c, category, ['videoMedia', 'patientSections']));
  });

  routes.get('/cdm-user', (c) => {
    const { member_id } = sessions.member(c);
    return listed(
      c,
      programmes.enrolments.filter((one) => one.member_id === member_id),
    );
  });

  routes.post('/cdm-users', async (c) => {
    const form = await fieldsOf(c);
    const person = own(c, form.phr_id);
    checkCategory(form.tw_patient_category_id);
    // A person has one enrolment at a time. The check comes before an id is taken or a chat
    // opened, so a repeated request leaves no trace.
    if (enrolmentOf(programmes, person.phr_id)) {
      refuseFields({ phr_id: text('هذا الشخص مشترك في البرنامج.', 'This person is already enrolled.') });
    }
    const enrolment = newEnrolment(newId(world), person, momentAgo(0));
    programmes.enrolments.push(enrolment);
    // The enrolment names the chat group, so it has to exist before the chat can be opened and the
    // greeting put in it.
    world.chats.say(world.chats.open(enrolment.chatService.group_id, person.member_id), 'doctor', greeting);
    return answer(c, enrolment);
  });

  routes.post('/cdm-user/unsubscribe', async (c) => {
    const form = await fieldsOf(c);
    checkCategory(form.tw_patient_category_id);
    const enrolment = enrolmentOf(programmes, own(c, form.phr_id).phr_id) ?? refuseStranger();
    // This puts a new array in place of the old one, so other code must read
    // `programmes.enrolments` afresh and not hold on to the array. The person's entries are left
    // as they are.
    programmes.enrolments = programmes.enrolments.filter((one) => one !== enrolment);
    return answer(c, { success: true });
  });

  routes.get('/phr-entries', (c) => {
    const { member_id } = sessions.member(c);
    // An entry carries the person's id but not the member's, so ownership is found through
    // `world.persons`.
    const isOwn = ({ phr_id }: Entry) =>
      world.persons.some((one) => one.phr_id === phr_id && one.member_id === member_id);
    return listed(c, programmes.entries.filter(isOwn).map(entryRecord));
  });

  routes.post('/phr-entry-answers/:phrId/create-multiple', async (c) => {
    const { phr_id } = own(c, c.req.param('phrId'));
    const given = await fieldsOf(c);
    if (!Array.isArray(given)) refuseAnswers();
    // `rowsOf` refuses at the first bad answer, before the push below, so a set of answers is
    // stored whole or not at all.
    const entry = { id: newId(world), phr_id, date: momentAgo(0), rows: given.flatMap(rowsOf) };
    programmes.entries.push(entry);
    return answer(c, entryRecord(entry));
  });

  routes.post('/health-plan-question-answers', (c) => {
    sessions.member(c);
    return answer(c, { success: true });
  });

  return routes;
}

function checkCategory(id: unknown): void {
  // `Number` lets the id come as text from a path or as a number from a form.
  if (Number(id) !== DIABETES) refuse(404, text('هذا البرنامج غير موجود.', 'There is no such programme.'));
}

function refuseAnswers(): never {
  return refuseFields({ answers: text('إحدى الإجابات غير صالحة.', 'One of the answers is not valid.') });
}

/**
 * One answer or a list of them is accepted: two chosen options become two rows with the same
 * question id, and an empty list gives no rows. A question without options takes any text that is
 * not empty.
 */
function rowsOf(given: Row | null): Entry['rows'] {
  const question = questionOf(given?.question_id) ?? refuseAnswers();
  const allowed = question.patientCategoryQuestionOptions.map((option) => option.option_value);
  return [given?.answers].flat().map((value) => {
    if (typeof value !== 'string' || !value) refuseAnswers();
    if (allowed.length > 0 && !allowed.includes(value)) refuseAnswers();
    return [question.tw_patient_category_question_id, value];
  });
}

/**
 * The answers have no ids of their own, so these are derived: the third row of entry 7 becomes
 * 702. Ids of different entries stay apart as long as an entry has at most 100 rows.
 */
export const entryRecord = ({ rows, ...entry }: Entry) => ({
  ...entry,
  phrEntryAnswers: rows.map(([questionId, answer], place) => ({
    id: entry.id * 100 + place,
    tw_patient_category_question_id: questionId,
    answer,
    twPatientCategoryQuestion: questionOf(questionId),
  })),
});
