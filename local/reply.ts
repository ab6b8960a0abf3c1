import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

import { asText, meets, parseQuery, type Query, type Row, sorted } from './query';

/** A text in both languages; a reply carries the one that the app asked for. */
export type Text = { ar: string; en: string };

export const text = (ar: string, en: string): Text => ({ ar, en });

const isText = (value: unknown): value is Text =>
  typeof value === 'object' && value !== null && Object.keys(value).join() === 'ar,en';

/** A record whose texts are Arabic in both languages. */
export const arabicOnly = <Record>(record: Record): Record =>
  JSON.parse(JSON.stringify(record, (_name, value) => (isText(value) ? text(value.ar, value.ar) : value)));

export const wantsEnglish = (c: Context): boolean =>
  Boolean(c.req.header('accept-language')?.startsWith('en'));

/** A browser or a web view asks for a page; the app's own requests and its pictures don't. */
export const wantsPage = (c: Context): boolean => Boolean(c.req.header('accept')?.includes('text/html'));

/** What a server says instead of doing what it was asked. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly body: unknown,
  ) {
    super(`Refused with ${status}`);
  }

  reply(c: Context): Response {
    return answer(c, this.body, this.status);
  }
}

/** Refuses a form: one message for each field that is wrong. */
export function refuseFields(messages: Record<string, string | Text>): never {
  throw new Refusal(
    422,
    Object.entries(messages).map(([field, message]) => ({ field, message })),
  );
}

export function refuse(status: ContentfulStatusCode, message: string | Text): never {
  throw new Refusal(status, { message, status });
}

export type Language = keyof Text;

export const languageOf = (c: Context): Language => (wantsEnglish(c) ? 'en' : 'ar');

/** A record with its texts in one language and its pictures under this service's address. */
export function asJson(data: unknown, language: Language, origin: string): string {
  return JSON.stringify(data, (_name, value) => {
    const shown = isText(value) ? value[language] : value;
    return typeof shown === 'string' && shown.startsWith('/cdn/') ? origin + shown : shown;
  });
}

export function answer(c: Context, data: unknown, status: ContentfulStatusCode = 200): Response {
  const body = asJson(data, languageOf(c), new URL(c.req.url).origin);
  return c.body(body, status, { 'content-type': 'application/json; charset=utf-8' });
}

export const deleted = (c: Context): Response => c.body(null, 204);

export const queryOf = (c: Context): Query => parseQuery(new URL(c.req.url).searchParams);

/** One page of a list, as `filter`, `sort`, `page` and `per-page` of the query ask for it. */
export function listed(c: Context, rows: Row[]): Response {
  const query = queryOf(c);
  const found = sorted(
    rows.filter((row) => meets(row, query.filter)),
    asText(query.sort),
  );
  return paged(c, found);
}

export function paged(c: Context, rows: Row[]): Response {
  const query = queryOf(c);
  const size = Number(query['per-page']) || 20;
  const start = (Math.max(1, Number(query.page) || 1) - 1) * size;
  c.header('x-pagination-total-count', String(rows.length));
  return answer(c, rows.slice(start, start + size));
}

/** Leaves out the expansions that the query's `expand` does not name. */
export function expanded(c: Context, record: Row, expansions: readonly string[]): Row {
  const asked = asText(queryOf(c).expand)
    .split(',')
    .map((path) => path.trim().split('.')[0]);
  return Object.fromEntries(
    Object.entries(record).filter(([name]) => !expansions.includes(name) || asked.includes(name)),
  );
}

/** The fields of a JSON body or a form; none when there is no body. */
export async function fieldsOf(c: Context): Promise<Row> {
  const form = /^(multipart\/form-data|application\/x-www-form)/.test(c.req.header('content-type') ?? '');
  const body: unknown = form ? await c.req.parseBody() : await c.req.json().catch(() => null);
  return typeof body === 'object' && body !== null ? (body as Row) : {};
}
