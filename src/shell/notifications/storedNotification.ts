import type { StoredNotification } from '#/core/records/notifications';

type Target = { id?: number | string; kind?: string };

const questionTypes = ['question_approved', 'question_answered', 'question_comment', 'question', 'answer'];

/** What a notification opens. Without a kind it opens nothing. */
export function targetOf(notification: StoredNotification): Target {
  const { type = '', content_type = '', content_id, content, redirect_to, redirect_id } = notification;
  const { kvs } = content ?? {};
  const is = (kind: string) => type === kind || content_type === kind;

  if (notification.isSubscribeCTA) return { kind: 'openSubscribe' };
  if (content_type === 'consultation' || type === 'consultation_recommendation') {
    return { id: content_id, kind: 'userPostCallNotification' };
  }
  if (['answer', 'question'].includes(content_type) || questionTypes.includes(type)) {
    return { id: content?.content_id, kind: 'answer' };
  }
  if (is('article')) return { id: content_id, kind: 'article' };
  if (is('location')) return { id: content_id, kind: 'location' };
  if (is('targeted_notification')) return { id: content?.redirect_id, kind: content?.redirect_to };

  const tipId = kvs?.redirect_id || kvs?.web_view_url;
  if (content_type === 'clevertap_content' && kvs?.redirect_to && tipId) {
    return { id: tipId, kind: kvs.redirect_to };
  }
  if (content_id && content_type && content_type !== 'clevertap_content') {
    return { id: content_id, kind: content_type };
  }
  if (redirect_to && redirect_id) return { id: redirect_id, kind: redirect_to };
  return { kind: kvs?.redirect_to };
}
