// Imports nothing of the app: it is loaded before a test file has said which platform files it replaces.

export type SentRequest = {
  /** The method and the path below the server's base: "GET phrs/3". */
  operation: string;
  url: string;
  headers: Record<string, string>;
  /** The query of a GET, the body of the others, the fields of an upload. */
  data: Record<string, unknown> | undefined;
};

/** A body, which comes with status 200; what `status` or `after` make; a promise of one; or a function that picks one. */
export type Answer = ((request: SentRequest) => unknown) | object | string | number | boolean | null;

class Reply {
  constructor(
    readonly code: number,
    readonly body: unknown,
    readonly headers: Record<string, string>,
  ) {}
}

/** A body that is a text goes out as it stands, any other as JSON. */
export function status(code: number, body: unknown = '', headers: Record<string, string> = {}): Reply {
  return new Reply(code, body, headers);
}

export function after(milliseconds: number, answer: Answer): Answer {
  return (request) =>
    new Promise((resolve) => setTimeout(resolve, milliseconds)).then(() => pick(answer, request));
}

/** The phone has no connection. */
export const offline: Answer = () => Promise.reject(new TypeError('Network request failed'));

/** The request goes out, and nothing ever comes back. */
export const silence: Answer = () => new Promise(() => {});

let rows: { matches: RegExp; answers: Answer[] }[] = [];
let unanswered: string[] = [];
const files = new WeakMap<object, object>();

/** Every server, in every unit test. A request that has no answer fails its test. */
export const network = {
  requests: [] as SentRequest[],

  /**
   * Several answers are given in turn, and the last one stays. A later call wins over an earlier one. In
   * "GET phrs/{id}" the place stands for any value.
   */
  answer(operation: string, ...answers: [Answer, ...Answer[]]): void {
    rows.unshift({ matches: patternOf(operation), answers });
  },

  /** The `data` of each request for this operation so far. */
  sent(operation: string): SentRequest['data'][] {
    const matches = patternOf(operation);
    return network.requests.filter((request) => matches.test(request.operation)).map(({ data }) => data);
  },

  /** What was asked for so far, in order. */
  operations: (): string[] => network.requests.map(({ operation }) => operation),
};

/** Forgets all, and throws if a request has found no answer. */
export function closeNetwork(): void {
  const missed = [...new Set(unanswered)];
  rows = [];
  unanswered = [];
  network.requests = [];
  if (missed.length > 0) throw new Error(`The test gave the network no answer for: ${missed.join(', ')}`);
}

export async function fakeFetch(url: string, init: RequestInit = {}): Promise<Response> {
  const request = readRequest(url, init);
  network.requests.push(request);
  const answers = rows.find(({ matches }) => matches.test(request.operation))?.answers;
  if (!answers) unanswered.push(request.operation);
  const answer = await pick(answers ? nextOf(answers) : offline, request);
  const { code, body, headers } = answer instanceof Reply ? answer : status(200, answer);
  const text = typeof body === 'string' ? body : JSON.stringify(body);
  // A real response is read through a stream, which stands still while time is faked.
  return {
    status: code,
    ok: code >= 200 && code < 300,
    headers: new Headers(headers),
    text: async () => text,
    json: async () => JSON.parse(text),
    arrayBuffer: async () => Uint8Array.from(Buffer.from(text)).buffer,
  } as Response;
}

/** Node's forms turn a picked file into a text, so it is kept beside them. */
export function keepFile(form: FormData, key: string, file: object): void {
  files.set(form, { ...files.get(form), [key]: file });
}

const nextOf = (answers: Answer[]) => (answers.length > 1 ? answers.shift() : answers[0]);
const pick = (answer: unknown, request: SentRequest) =>
  typeof answer === 'function' ? answer(request) : answer;

function patternOf(operation: string): RegExp {
  const literal = operation.replace(/[.*+?^$()|[\]\\]/g, '\\$&');
  return new RegExp(`^${literal.replace(/\{\w+\}/g, '[^/]+')}$`);
}

/** What the main API and the store server put before their operations. */
const BASE = /^\/(active\/v\d+\/|rest\/([\w-]+\/)?V\d+\/)?/;

function readRequest(url: string, { method = 'GET', headers, body }: RequestInit): SentRequest {
  const { pathname, searchParams } = new URL(url);
  return {
    operation: `${method} ${pathname.replace(BASE, '')}`,
    url,
    headers: { ...(headers as Record<string, string>) },
    data: method === 'GET' ? Object.fromEntries(searchParams) : readBody(body),
  };
}

function readBody(body: RequestInit['body']): SentRequest['data'] {
  if (typeof body === 'string' && /^\w+=/.test(body)) return Object.fromEntries(new URLSearchParams(body));
  if (typeof body === 'string') return JSON.parse(body);
  return body
    ? { ...Object.fromEntries(body as Iterable<[string, unknown]>), ...files.get(body) }
    : undefined;
}
