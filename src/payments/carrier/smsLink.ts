import type { SubscriptionPlan } from '#/core/records/subscriptions';

/** What would end or break the link. Operators' keywords hold signs like "*" and "+" that must stay. */
const UNSAFE = /[\s#&]|\P{ASCII}/gu;

const encode = (text: unknown) => String(text ?? '').replace(UNSAFE, encodeURIComponent);

/** Opens the phone's messages with the operator's number and the keyword filled in. */
export function smsLink(sms: SubscriptionPlan['sms']): string {
  const number = sms?.sub_number || sms?.short_code;
  const keyword = sms?.sub_keyword || sms?.subscribe_code;
  return `sms:${encode(number)}?body=${encode(keyword)}`;
}
