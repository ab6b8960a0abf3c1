import { later } from '../clock';
import { momentAgo } from '../dates';
import type { Phone } from '../phone';
import { type Language, text } from '../reply';
import { newId, type World } from '../world';
import type { Question } from './records';

const UNTIL_ANSWER = 60_000;
/** With fewer words a doctor can't tell what is asked. */
const FEWEST_WORDS = 4;

const ADVICE = text(
  '<p>شكراً على سؤالك. يصعب تحديد السبب دون فحص، ويفيد تدوين الأعراض وأوقاتها وعرضها على الطبيب إن استمرت أكثر من بضعة أيام.</p><p>إن اشتدت فجأة فيجب التوجه إلى أقرب طوارئ.</p>',
  '<p>Thank you for your question. The cause is hard to tell without an examination. Note your symptoms and when they come, and see a doctor if they last more than a few days.</p><p>If they suddenly get worse, go to the nearest emergency department.</p>',
);
const NOTICE = text('أجاب طبيب عن سؤالك', 'A doctor has answered your question');

/** The doctor on duty answers a new question after a while, and the asker is told. One that says too little is rejected. */
export function answerLater(world: World, phone: Phone, question: Question, language: Language): void {
  later(UNTIL_ANSWER, () => {
    // An edit takes the question's place, and waits for its own answer.
    if (!world.questions.includes(question)) return;
    if (question.body[language].trim().split(/\s+/).length < FEWEST_WORDS) {
      question.status = 'rejected';
      return;
    }
    question.answers.push({
      answer_id: newId(world),
      answer_body: ADVICE,
      date_added: momentAgo(0),
      doctor: world.doctor.locationId,
      otherThanks: 0,
      thankedBy: [],
      agreeCount: 0,
    });
    world.notifications.unshift({
      _id: String(newId(world)),
      member_id: question.member_id,
      type: 'question_answered',
      content_type: 'question',
      content: { content_id: question.id },
      message: NOTICE,
      date_added: momentAgo(0),
      seen: false,
      opened: false,
    });
    const data = { redirect_to: 'answer', redirect_id: String(question.id) };
    // A closed app finds the notice in its list.
    phone.send('push', { title: NOTICE[language], data }).catch(() => {});
  });
}
