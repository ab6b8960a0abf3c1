import { trackEvent } from '#/core/analytics';
import { withoutQuery } from '#/core/links/addresses';
import { qv_log } from '#/core/logger';
import { MASK, masked, maskTextsOf } from './masking';
import { getErrorMsg } from './responses';
import type { RequestDescriptor } from './serviceClient';
import { fieldNames, withoutValuesOf } from './withoutValues';

type Headers = Record<string, string>;

/** Logs the exchange and reports a failed one. Only what is really read gets copied and masked. */
export function reportExchange(
  descriptor: RequestDescriptor,
  url: string,
  headers: Headers,
  result: unknown,
  text: string,
): void {
  const { data, method, skipEvent } = descriptor;
  const { code, data: inner } = Object(result) as { code?: number; data?: { code?: number } };
  const hide = maskTextsOf(data);
  const link = hide(url);
  const shownHeaders = headers.Authorization ? { ...headers, Authorization: MASK } : headers;

  if (Number(code) > 300 && code !== 604 && !skipEvent) {
    // The event goes to a vendor, and what patients send and get is their health: names of fields, no values.
    const message = withoutValuesOf(data, hide(getErrorMsg(result)));
    const body = inner ?? result;
    trackEvent('API Error', {
      fullLink: withoutQuery(link),
      code,
      method,
      request: JSON.stringify(fieldNames(data)),
      response: JSON.stringify({ code, message, fields: refusedFields(body) ?? fieldNames(body) }),
    });
  }
  qv_log('api', {
    link,
    code: code ?? inner?.code,
    method,
    headers: shownHeaders,
    get request() {
      return masked(data, hide);
    },
    get response() {
      return masked(code === 604 ? text : result, hide);
    },
    get CURL() {
      return curlLine(descriptor, link, shownHeaders, masked(data, hide));
    },
  });
}

/** The fields of the request that the server's list of complaints names. */
function refusedFields(body: unknown): string[] | undefined {
  if (!Array.isArray(body)) return undefined;
  return body.map((complaint) => complaint?.field).filter((field) => typeof field === 'string');
}

function curlLine(
  { method, data }: RequestDescriptor,
  url: string,
  headers: Headers,
  request: unknown,
): string {
  const shown = Object.entries(headers).map(([name, value]) => ` -H "${name}: ${value}"`);
  // An apostrophe of the user's text would end the quotes of the command.
  const json = data && method !== 'GET' && method !== 'DELETE' && JSON.stringify(request);
  const body = json ? ` -d '${json.replaceAll("'", '\\u0027')}'` : '';
  return `curl -X ${method} "${url}"${shown.join('')}${body}`;
}
