import { dropEmptyRows, dropNonRecords, MAY_HAVE_EMPTY_ROWS } from './emptyRows';
import type { ApiResponse, RequestDescriptor } from './serviceClient';

/** What came back for a request. Without a status nothing did, and the text tells why. */
export type Exchange = { status?: number; responseHeaders: Record<string, string>; text: string };

const unreadable = () => ({ code: 604 });

/** The form in which a request's caller gets the reply: it differs by server. */
export function shapeReply(
  { active, server, link, list }: RequestDescriptor,
  { status, responseHeaders, text }: Exchange,
): unknown {
  let body: unknown;
  try {
    body = JSON.parse(text || '{}');
  } catch {
    return unreadable();
  }
  const strayRows = list && status === 200 && Array.isArray(body) ? dropNonRecords(body) : 0;
  const emptyRows = strayRows + (MAY_HAVE_EMPTY_ROWS.test(text) ? dropEmptyRows(body) : 0);
  const notes = { baseURL: link, ...(emptyRows > 0 && { emptyRows }) };
  const code = status === undefined ? {} : { code: status };
  const checked = ({ data, ...reply }: ApiResponse) => {
    if (!list || Array.isArray(data)) return { ...reply, data, ...code, ...notes };
    if (status === 200) return unreadable();
    // What a failure says is no list, and a caller that looks for a row in it would fail itself.
    const failure = Object(data) as { code?: number; message?: unknown };
    return { message: failure.message, ...reply, code: status ?? failure.code, ...notes };
  };

  if (active) return checked({ data: body, responseHeaders });
  if (server === 'PIS') {
    if (body === null) return unreadable();
    const enveloped = Boolean((body as { data?: unknown }).data);
    return checked(enveloped ? (body as object) : { data: body });
  }
  if (!body) return unreadable();
  return typeof body === 'object' ? Object.assign(body, notes) : body;
}
