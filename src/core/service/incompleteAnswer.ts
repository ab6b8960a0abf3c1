import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import type { ApiResponse } from './serviceClient';

/**
 * Stands for an answer that calls itself a success and lacks what was asked for. Shown as it came, it would tell the
 * user that all went well.
 */
export function incompleteAnswer({ data }: ApiResponse = {}): ApiResponse<never> {
  const { message } = Object(data) as { message?: string };
  return { message: message || t('wrongAlert') };
}

export function requireMember(response: ApiResponse<Member>): ApiResponse<Member> {
  const isIncomplete = response.code === 200 && !response.data?.member_id;
  return isIncomplete ? incompleteAnswer(response) : response;
}
