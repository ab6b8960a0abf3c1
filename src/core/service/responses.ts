import { t } from '#/core/text/translate';
import type { ApiResponse } from './serviceClient';

/**
 * What to tell the user about a request that failed; nothing when all that it lacked was a sign-in. A 200 can be
 * a failure too (no code was sent, nothing was deleted), so the status never makes this a text of success.
 */
export function getErrorMsg(response: unknown): string {
  const reply = record(response);
  if (reply.code === 704) return '';
  // What the service client adds to its own code is for the log, not for a patient.
  if (reply.code === 408 || record(reply.data).code === 408) return t('connectionIssue');
  return messageIn(reply) || t(reply.code === 413 ? 'fileTooLarge' : 'errorOccurred');
}

/** What to tell the user about a request that the caller has found to have worked. */
export function getSuccessMsg(response: unknown): string {
  return messageIn(record(response)) || t('successAlert');
}

function messageIn({ code, data, message, errorMessage, msg }: Record<string, unknown>): string {
  const list = code === 200 ? undefined : [data, message].find(Array.isArray);
  if (list) return messagesOf(list);
  const text = [errorMessage, msg, message].find((value) => value && typeof value === 'string');
  if (text) return String(text);
  if (Array.isArray(message)) return messagesOf(message);
  if (message) {
    return Object.values(record(message))
      .map((line) => `${line}\n`)
      .join('');
  }
  const inner = record(data).message;
  return typeof inner === 'string' ? inner : '';
}

/** The first thing that a refusal says. */
export function firstMessage({ data }: ApiResponse): string {
  const message: unknown = Array.isArray(data) ? data[0]?.message : undefined;
  return typeof message === 'string' ? message : '';
}

/** A failed reply, to be handed on in place of what was to be made of it. Its data holds only the reasons. */
export const asFailure = (response: ApiResponse) => response as ApiResponse<never>;

const messagesOf = (items: unknown[]): string => items.map((item) => record(item).message ?? '').join('\n');

/** Any value as a record, so that its fields can be asked for. */
function record(value: unknown): Record<string, unknown> {
  return Object(value);
}

/** Whether the server has said no. One that is out of reach, busy or broken has said nothing. */
export function isRefusal(code = 0): boolean {
  return code >= 400 && code < 500 && code !== 408 && code !== 429;
}

/** Whether the server has taken what was sent. Some of its operations say so with 201 or 204. */
export function isTaken({ code = 0 }: { code?: number }): boolean {
  return code >= 200 && code < 300;
}

/** Whether nobody need ask what came of a request. A member who has left gets a 704, and nothing is looked up for them. */
export const hasAnswered = ({ code }: ApiResponse): boolean =>
  isTaken({ code }) || isRefusal(code) || code === 704;
