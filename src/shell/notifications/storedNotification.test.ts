import type { StoredNotification } from '#/core/records/notifications';
import { targetOf } from './storedNotification';

const tip = (kvs: object, fields: object = {}) => ({
  content_type: 'clevertap_content',
  content: { kvs },
  ...fields,
});

// Each row but the last would also meet a later rule, or fall short of an earlier one.
test.each<[string, Partial<StoredNotification>, { id?: unknown; kind?: string }]>([
  [
    'recommendations',
    {
      type: 'consultation_recommendation',
      content_type: 'question',
      content_id: 7,
      content: { content_id: 8 },
    },
    { id: 7, kind: 'userPostCallNotification' },
  ],
  [
    'an answered question',
    { type: 'question_answered', content_type: 'article', content_id: 7, content: { content_id: 8 } },
    { id: 8, kind: 'answer' },
  ],
  ['a question without content', { content_type: 'question', content_id: 7 }, { kind: 'answer' }],
  ['an article by its type', { type: 'article', content_id: 7 }, { id: 7, kind: 'article' }],
  ['a place', { content_type: 'location', content_id: 7 }, { id: 7, kind: 'location' }],
  [
    'a targeted one',
    {
      type: 'targeted_notification',
      content_id: 7,
      content: { redirect_to: 'personalInfo', redirect_id: 1 },
    },
    { id: 1, kind: 'personalInfo' },
  ],
  [
    'a tip with a page',
    tip({ redirect_to: 'web_view', web_view_url: 'https://a.example' }),
    { id: 'https://a.example', kind: 'web_view' },
  ],
  [
    'a tip without an id',
    tip({ redirect_to: 'openSubscribe' }, { content_id: 7 }),
    { kind: 'openSubscribe' },
  ],
  ['any other content', { content_type: 'video', content_id: 7 }, { id: 7, kind: 'video' }],
  ['a direct target', { redirect_to: 'term', redirect_id: 7 }, { id: 7, kind: 'term' }],
  ['the offer to subscribe', { isSubscribeCTA: true }, { kind: 'openSubscribe' }],
  ['nothing to open', { type: 'greeting' }, {}],
])('%s', (_, notification, target) => {
  expect(targetOf({ _id: '1', ...notification })).toEqual(target);
});
