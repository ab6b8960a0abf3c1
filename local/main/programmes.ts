/*
 * Answers the questionnaire, refill and enrolment calls of the disease programmes with fixed
 * content. Nothing is stored: the ids in the replies are echoed from the path, and the posts just
 * confirm. The session is used in the last group of posts alone, to make sure that a member is
 * calling.
 */
import { Hono } from 'hono';

import { location } from '../data/locations';
import { momentAgo } from '../dates';
import { answer, text } from '../reply';
import type { Sessions } from '../sessions';

/**
 * Builds a mandatory yes-or-no question. The option ids derive from the question's id so that they
 * differ between questions: question 1 has options 11 and 12, question 2 would have 21 and 22.
 */
const question = (id: number, arabic: string, english: string) => ({
  tw_patient_category_question_id: id,
  question: text(arabic, english),
  question_ar: arabic,
  question_en: english,
  is_mandatory: 1,
  patientCategoryQuestionOptions: [
    {
      tw_patient_category_question_options_id: id * 10 + 1,
      option: text('نعم', 'Yes'),
      option_ar: 'نعم',
      option_en: 'Yes',
      option_value: 'yes',
    },
    {
      tw_patient_category_question_options_id: id * 10 + 2,
      option: text('لا', 'No'),
      option_ar: 'لا',
      option_en: 'No',
      option_value: 'no',
    },
  ],
});

/** Programmes for long-term diseases. */
export function programmeRoutes(sessions: Sessions) {
  const routes = new Hono();

  // Whichever id is asked for, the same programme comes back under that id.
  routes.get('/tw-patient-categories/:id', (c) =>
    answer(c, {
      tw_patient_category_id: Number(c.req.param('id')),
      name: text('برنامج السكري', 'Diabetes programme'),
      videoMedia: { url: '/cdn/videos/sample.webm' },
      patientSections: [
        {
          id: 1,
          name: text('عن مرضك', 'About your disease'),
          twPatientCategoryQuestions: [
            question(1, 'هل تقيس السكر في البيت؟', 'Do you measure your blood sugar at home?'),
          ],
        },
      ],
    }),
  );

  routes.get('/cdm-users/refill-status/:id', (c) =>
    answer(c, {
      tw_user_refill_id: Number(c.req.param('id')),
      refill_date: momentAgo(-7),
      location: location(2002),
    }),
  );

  // These two are read without their status, so the body repeats it.
  for (const path of ['/cdm-user/request-refill', '/cdm-user/cancel-refill']) {
    routes.post(path, (c) => answer(c, { code: 200, message: [] }));
  }

  const posts = [
    '/health-plan-question-answers',
    '/cdm-users',
    '/cdm-user/unsubscribe',
    '/cdm-users/request-refill',
    '/cdm-users/cancel-refill/:id',
  ];
  for (const path of posts) {
    routes.post(path, (c) => {
      // The member is not used further; the call is there to refuse a request that has no member.
      sessions.member(c);
      return answer(c, { success: true });
    });
  }

  return routes;
}
