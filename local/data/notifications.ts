/*
 * Produces the notification lists of two sample members from one set of message templates. Each
 * call combines every template with each member, adding the owner, an id, a date and the read
 * state. The consultation template also receives the ids of that member's own consultation.
 */
import { momentAgo } from '../dates';
import { text } from '../reply';
import type { Notification } from '../types';

/** The consultation that each of these members has recommendations from. */
const recommended = [
  { member_id: 101, content_id: 3001, phr_id: 1014 },
  { member_id: 104, content_id: 3003, phr_id: 1040 },
];

/** What each subscribed sample member finds in the notification centre, newest first. */
export function sampleNotifications(): Notification[] {
  // Order matters: a template's position decides its id, age and read state, so a new notice goes
  // in where its age belongs.
  const notices: Omit<Notification, '_id' | 'member_id' | 'seen' | 'opened' | 'date_added'>[] = [
    {
      type: 'consultation_recommendation',
      content_type: 'consultation',
      message: text('كتب لك الطبيب توصيات الاستشارة', 'The doctor has written your recommendations'),
    },
    {
      type: 'clevertap_notification',
      content_type: 'clevertap_content',
      content: { kvs: { redirect_to: 'article', redirect_id: '4001' } },
      data: {
        title: text('خمس عادات تضبط السكر', 'Five habits that keep blood sugar steady'),
        body: text('خطوات صغيرة تصنع فرقًا كل يوم.', 'Small steps that make a difference every day.'),
        kvs: {
          cta_label: text('قراءة المقال', 'Read the article'),
          header_image: '/cdn/topics/diabetes-measure.svg',
        },
      },
      message: text('خمس عادات تضبط السكر', 'Five habits that keep blood sugar steady'),
    },
    {
      type: 'question_answered',
      content_type: 'question',
      content: { content_id: 6001 },
      message: text('أجاب طبيب عن سؤالك', 'A doctor has answered your question'),
    },
    {
      type: 'location',
      content_type: 'location',
      content_id: 2003,
      message: text('د. هند الزين متاحة للحجز هذا الأسبوع', 'Dr Hind Alzein can be booked this week'),
    },
    {
      type: 'targeted_notification',
      content_type: 'targeted_notification',
      content: { redirect_to: 'personalInfo', redirect_id: '1' },
      message: text('إكمال بياناتك الصحية', 'Complete your health information'),
    },
  ];
  // For member 101 the ids run from `10109` down to `10105`; a template at place 10 would break
  // the pattern, as 9 - 10 is negative. The first two notices are unseen, the third is seen but
  // unopened, and the rest are both. Spreading `false` adds nothing, so the location notice keeps
  // its own `content_id`. Newest-first order starts afresh with the second member.
  return recommended.flatMap(({ member_id, ...consultation }) =>
    notices.map((notice, place) => ({
      ...notice,
      ...(notice.content_type === 'consultation' && consultation),
      _id: `${member_id}0${9 - place}`,
      member_id,
      type: notice.type as string,
      message: notice.message as Notification['message'],
      date_added: momentAgo(place * 2, 3),
      seen: place > 1,
      opened: place > 2,
    })),
  );
}
