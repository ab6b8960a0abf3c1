import type { RequestDescriptor } from './serviceClient';

/** What came back for a request. Without a status nothing did, and the text tells why. */
export type Exchange = { status?: number; responseHeaders: Record<string, string>; text: string };

const unreadable = () => ({ code: 604 });

/** The form in which a request's caller gets the reply: it differs by server. */
export function shapeReply(
  { active, server, link }: RequestDescriptor,
  { status, responseHeaders, text }: Exchange,
): unknown {
  let body: unknown;
  try {
    body = JSON.parse(text || '{}');
  } catch {
    return unreadable();
  }
  const code = status === undefined ? {} : { code: status };
  if (active) return { data: body, ...code, responseHeaders, baseURL: link };
  if (server === 'PIS') {
    if (body === null) return unreadable();
    const enveloped = Boolean((body as { data?: unknown }).data);
    return { ...(enveloped ? (body as object) : { data: body }), ...code, baseURL: link };
  }
  if (!body) return unreadable();
  return typeof body === 'object' ? Object.assign(body, { baseURL: link }) : body;
}
