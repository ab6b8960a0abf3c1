import { qv_log } from '#/core/logger';
import type { Subject } from '#/core/service/ledger';
import { encodeText } from '#/core/service/queryText';
import { hasAnswered } from '#/core/service/responses';
import { type ApiResponse, type RequestDescriptor, sendNewRequest } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import type { PickedFile } from '#/platform/network/http';

/** What fills a place in a path: an id, the hash of a link. Without it nothing is sent, and the reply is a 404. */
export type PathValue = string | number | undefined;

type Payload = object | null;

/** A record that has these fields, and any others. */
export type PayloadWith<Fields> = Fields | (Fields & Record<string, unknown>);

type Places<Path extends string> = Path extends `${string}{${infer Name}}${infer Rest}`
  ? Name | Places<Rest>
  : never;

type Filling<Path extends string> = { [Name in Places<Path>]: PathValue };

/** The arguments that a row can name. A payload without an id beside it fills the path by its own fields. */
type Arguments<Path extends string> = {
  payload: [Places<Path>] extends [never] ? [payload?: Payload] : [payload: PayloadWith<Filling<Path>>];
  'payload, id': [payload: Payload | undefined, id: PathValue];
  'id, payload': [id: PathValue, payload?: Payload];
  'payload, file': [payload: Payload, file: PickedFile];
  file: [file: PickedFile];
};

type Form = keyof Arguments<string>;

type Row<Args extends Form> = Pick<
  RequestDescriptor,
  'forceAuth' | 'skipEvent' | 'fileKey' | 'list' | 'about' | 'quiet'
> & {
  args?: Args;
};

/** Servers that answer without an envelope give the caller the bare body. */
type Reply<Enveloped extends boolean, Data> = Promise<Enveloped extends true ? ApiResponse<Data> : Data>;

type Server = Pick<RequestDescriptor, 'active' | 'server' | 'about' | 'quiet'>;

function endpointsOf<Enveloped extends boolean>(server: Server) {
  const rowsOf =
    (method: RequestDescriptor['method']) =>
    <const Path extends string, Args extends Form = 'payload'>(path: Path, row: Row<Args> = {}) => {
      const { args = 'payload', ...flags } = row;
      const names = args.split(', ');

      return <Data = unknown>(...values: Arguments<Path>[Args]): Reply<Enveloped, Data> => {
        const given = (name: string): unknown => values[names.indexOf(name)];
        const data = (args === 'file' ? {} : given('payload')) as Record<string, unknown> | null | undefined;
        const file = given('file') as PickedFile | undefined;
        const link = fillPath(path, (name) => (names.includes('id') ? given('id') : data?.[name]));
        const send = () =>
          link
            ? sendNewRequest({ ...server, ...flags, method, link, data, file })
            : Promise.resolve({ code: 404, message: t('errorOccurred') });
        const deletesOne = method === 'DELETE' && link && path.endsWith('}');
        return (deletesOne ? untilGone(send) : send()) as Reply<Enveloped, Data>;
      };
    };

  /** A GET whose data is a list of these rows. A 200 with anything else is an unreadable reply. */
  const list = <const Path extends string, Args extends Form = 'payload'>(path: Path, row?: Row<Args>) =>
    rowsOf('GET')<Path, Args>(path, { ...row, list: true }) as <Item = unknown>(
      ...values: Arguments<Path>[Args]
    ) => Reply<Enveloped, Item[]>;

  return { list, get: rowsOf('GET'), post: rowsOf('POST'), put: rowsOf('PUT'), delete: rowsOf('DELETE') };
}

/** The main API. */
export const api = endpointsOf<true>({ active: true });
/** The same for what open screens follow: a GET reads of these subjects, all others change them. */
export const about = (...subjects: Subject[]) => endpointsOf<true>({ active: true, about: subjects });
/** Those operations of the main API whose reply is the bare body. */
export const rawApi = endpointsOf<false>({});
export const community = endpointsOf<true>({ server: 'PIS', about: ['posts'], quiet: true });
export const store = endpointsOf<false>({ server: 'magento' });

/** A record that can't be found is deleted: an earlier try did it. So after a lost answer the server is asked once more. */
async function untilGone(send: () => Promise<ApiResponse>): Promise<ApiResponse> {
  const first = await send();
  const code = first.code ?? Object(first.data).code;
  const reply = code === undefined || hasAnswered({ code }) ? first : await send();
  return reply.code === 404 ? { code: 204 } : reply;
}

/** The path of one record. Nothing when a value is missing, since the rest would name other records. */
function fillPath(path: string, valueFor: (name: string) => unknown): string | undefined {
  let missing = '';
  const link = path.replace(/\{(\w+)\}/g, (_, name: string) => {
    const value = String(valueFor(name) ?? '');
    // A dot segment counts as missing: even encoded, it takes the segment before it out of the address.
    if (['', '.', '..'].includes(value)) missing = name;
    return encodeSegment(value);
  });
  if (!missing) return link;
  qv_log('debug', { notSent: path, missing });
  return undefined;
}

function encodeSegment(text: string): string {
  return encodeText(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);
}
