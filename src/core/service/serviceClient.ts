import { countryCode } from '#/core/countries/countries';
import { getToken, sessionNumber } from '#/core/session/secureStore';
import { learnServerTime } from '#/core/session/serverClock';
import { checkEndToken, checkJWT, isAging, type TokenPair } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { within } from '#/core/utils/within';
import { joined } from '#/platform/joined';
import { languageCode } from '#/platform/language';
import { appendFile, httpFetch, type PickedFile } from '#/platform/network/http';
import { readThroughAbsence } from './absence';
import { reportExchange } from './exchangeReport';
import { answersOf, noteChange, noteGone, noteTaken, readInOrder, type Subject } from './ledger';
import { serialize } from './queryText';
import { type Exchange, shapeReply } from './replies';
import { getHeaders } from './requestHeaders';
import { isTaken } from './responses';

const REQUEST_TIMEOUT = 30_000;
const LOCAL_TIMEOUT = 120_000;
const UPLOAD_TIMEOUT = 180_000;
const TIMED_OUT = 'request timeout';

/** Members of a payload that steer the client. They are sent with the rest. */
export type Steering = { forceAnonymous?: boolean; FC?: unknown } | null | undefined;

export type RequestDescriptor = {
  /** The query of a GET, the JSON body of the others, the fields of an upload. */
  data?: object | null;
  /** The path below the server's base. */
  link: string;
  method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** The caller gets the reply with its status and headers. */
  active?: boolean;
  /** The community server or the store server in place of the main API. */
  server?: 'PIS' | 'magento';
  file?: PickedFile;
  fileKey?: string;
  /** Without a token nothing is sent and the answer is 704. */
  forceAuth?: boolean;
  /** A failure is not reported to the analytics. */
  skipEvent?: boolean;
  /** A 200 whose data is no list can't be read: the answer is 604. */
  list?: boolean;
  /** Sent in place of the member's own: that of somebody who has left. */
  token?: string;
  /** What a GET reads of, and what the others change. */
  about?: readonly Subject[];
  /** The open screen shows this change by itself. Those behind it follow when the member comes back to them. */
  quiet?: boolean;
};

/**
 * The reply to a request that is `active` or goes to the community server; the others resolve to the parsed
 * body itself. Beside the HTTP statuses: 604 for a reply that can't be read, 704 where a token was needed or
 * its member has left meanwhile. A request that reached nobody has no `code`; its `data` is then {code: 408, message}.
 */
export type ApiResponse<Data = unknown> = {
  data?: Data;
  code?: number;
  message?: string;
  responseHeaders?: Record<string, string>;
  baseURL?: string;
  /** How many empty rows were taken out of the lists in `data`. */
  emptyRows?: number;
};

async function storeView(): Promise<string> {
  const country = Constants.COUNTRY_CODE || (await countryCode());
  // Without a country the store server answers with its default view.
  return country ? `${country.toLowerCase()}-${languageCode()}/` : '';
}

export async function addressOf({
  server,
  link,
}: Pick<RequestDescriptor, 'server' | 'link'>): Promise<string> {
  if (server === 'PIS') return `https://${Constants.PIS_SERVER()}/${link}`;
  if (server === 'magento') {
    return `https://${Constants.MAGENTO_SERVER()}.com/rest/${await storeView()}V1/${link}`;
  }
  return `${mainApiOrigin()}/active/v1/${link}`;
}

export function mainApiOrigin(): string {
  const [scheme, label] = Constants.LocalMode ? ['http', 'test'] : ['https', 'com'];
  return `${scheme}://${Constants.API_V1_SERVER()}.${label}`;
}

export function getRefreshToken(payload: {
  token: string;
  forceAnonymous: true;
}): Promise<ApiResponse<TokenPair>> {
  return sendNewRequest({ data: payload, link: 'members/refresh-token', method: 'POST', active: true });
}

/** All requests that need another token wait for the same renewal. */
const renewOnce = joined(() => checkJWT(getRefreshToken));

type Access = { token?: string; failure?: 'loggedOut' | 'unreachable' };

/**
 * The member's token, which a guest lacks. One that still holds is used at once, and renewed behind it when its end is
 * near. `refused` is one that a server has turned down.
 */
async function access(refused?: string): Promise<Access> {
  const holds = (token?: string) => token !== refused && checkEndToken(token, 0);
  const held = await getToken();
  if (!held || (holds(held) && !isAging(held))) return { token: held };
  const session = sessionNumber();
  const renewal = renewOnce();
  if (holds(held)) return { token: held };
  await renewal;
  const token = await getToken();
  // What began for a member who has left must not go out for the next one.
  if (session !== sessionNumber()) return { failure: 'loggedOut' };
  return holds(token) ? { token } : { failure: 'unreachable' };
}

/**
 * A valid access token for a request that does not go through `sendNewRequest`: a channel's authorisation, a
 * download. Ask for it at each use. Nothing for a guest, or while an expired one can't be renewed.
 */
export async function freshAccessToken(): Promise<string | undefined> {
  return (await access()).token;
}

async function bodyOf({ method, data, file, fileKey = 'fileToUpload' }: RequestDescriptor) {
  if (method === 'GET') return undefined;
  if (!file) return JSON.stringify(data);
  const form = new FormData();
  await appendFile(form, fileKey, file);
  form.append('active', '1');
  for (const [name, value] of Object.entries(data ?? {})) {
    if (value !== undefined)
      form.append(name, typeof value === 'object' ? JSON.stringify(value) : String(value));
  }
  return form;
}

async function readReply(response: Response): Promise<Exchange> {
  learnServerTime(Date.parse(response.headers.get('date') ?? ''));
  const responseHeaders: Record<string, string> = {};
  response.headers.forEach((value, name) => {
    if (name.includes('x-')) responseHeaders[name] = value;
  });
  return { status: response.status, responseHeaders, text: await response.text() };
}

/** Rejects when the reply has not been read in time; the request itself goes on, and nobody hears of it. */
export async function fetchWithTimeout(
  url: string,
  options: RequestInit,
  timeout = REQUEST_TIMEOUT,
): Promise<Exchange> {
  const reply = await within(timeout, httpFetch(url, options).then(readReply));
  if (!reply) throw new Error(TIMED_OUT);
  return reply;
}

function noAnswer(reason: string): Exchange {
  const message = `${t('connectionIssue')} : ${reason}`;
  return { responseHeaders: {}, text: JSON.stringify({ code: 408, message }) };
}

async function exchange(
  url: string,
  descriptor: RequestDescriptor,
  headers: Record<string, string>,
): Promise<Exchange> {
  const timeout = descriptor.file ? UPLOAD_TIMEOUT : Constants.LocalMode ? LOCAL_TIMEOUT : REQUEST_TIMEOUT;
  try {
    const body = await bodyOf(descriptor);
    return await fetchWithTimeout(url, { method: descriptor.method, headers, body }, timeout);
  } catch (error) {
    return noAnswer(error instanceof Error ? error.message : String(error));
  }
}

/** The one road to the service's servers. It always resolves: a failure is a code in the reply. */
export async function sendNewRequest<Reply = ApiResponse>(descriptor: RequestDescriptor): Promise<Reply> {
  const { about = [], method, quiet = false } = descriptor;
  if (method === 'GET') {
    const read = await readThroughAbsence(() => readInOrder(about, () => sendOnce<Reply>(descriptor)));
    if ((read as ApiResponse).code === 404) noteGone(descriptor.link, about);
    return read;
  }
  const known = answersOf(about);
  const reply = await sendOnce<Reply>(descriptor);
  const isDone = isTaken(reply as ApiResponse);
  // A refused or lost one too, and then also the open screen: the servers may know something else than it shows. So may
  // they when it was read meanwhile.
  noteChange(about, { quiet: quiet && isDone && answersOf(about) === known });
  if (isDone) noteTaken();
  return reply;
}

async function sendOnce<Reply>(descriptor: RequestDescriptor): Promise<Reply> {
  const address = await addressOf(descriptor);
  const url = descriptor.method === 'GET' ? `${address}?${serialize(descriptor.data)}` : address;

  const isAnonymous = (descriptor.data as Steering)?.forceAnonymous === true || descriptor.token;
  const { token, failure }: Access = isAnonymous ? {} : await access();
  const session = sessionNumber();
  const hasLeft = () => token !== undefined && session !== sessionNumber();
  if (failure === 'loggedOut') return { code: 704 } as Reply;
  if (failure === 'unreachable') return shapeReply(descriptor, noAnswer(TIMED_OUT)) as Reply;

  const headers = await getHeaders(descriptor, token);
  if (descriptor.forceAuth && !headers.Authorization) return { code: 704 } as Reply;

  let answer = await exchange(url, descriptor, headers);
  if (answer.status === 401 && token && headers.Authorization === `Bearer ${token}` && !hasLeft()) {
    // The server may have ended the token sooner than it says. Nothing was done for it, so the request goes again.
    const next = await access(token);
    headers.Authorization = `Bearer ${next.token}`;
    answer = next.token ? await exchange(url, descriptor, headers) : noAnswer(TIMED_OUT);
  }
  const result = shapeReply(descriptor, answer);
  reportExchange(descriptor, url, headers, result, answer.text);
  // The caller would show it to whoever holds the phone now, or go on with that person's token.
  return (hasLeft() ? { code: 704 } : result) as Reply;
}
