import { asFailure, hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { type TextKey, t } from '#/core/text/translate';
import type { PayloadWith } from './endpoint';

/** Nothing was sent: something else that was in doubt has arrived, and is the reply's data. No server answers so. */
export const EARLIER_ARRIVED = 709;

/** Something that was sent, and whose answer was lost. */
type Doubt<Sent> = {
  sent: Sent;
  mark: string;
  session: number;
  /** Whoever sent it has been told that it arrived. */
  isTold: boolean;
  /** The ids of what stood there before. */
  known: unknown[];
};

type Sending<Sent> = Pick<Doubt<Sent>, 'sent' | 'known'>;

/** Keeps what is being sent until the next start. */
type Keeper<Sent> = { read(): Sending<Sent> | undefined; write(sending: Sending<Sent> | undefined): void };

type IdOf<Read> = Read extends (infer Item)[] ? (item: Item) => unknown : never;

/** One list of a record, as a reply of its own. */
export async function listIn<Data, Item>(
  reading: Promise<ApiResponse<Data>>,
  listOf: (data: Data) => Item[] | null | undefined,
): Promise<ApiResponse<Item[]>> {
  const reply = await reading;
  return reply.code === 200 && reply.data ? { code: 200, data: listOf(reply.data) ?? [] } : asFailure(reply);
}

/**
 * A request that can be repeated, and acts once. Where its answer is lost, `find` looks in what `read` brings for what
 * the server has made of it: at once, and again before anything more is sent. Give `idOf` where an equal one can
 * rightly stand there from before, as of a reading: then the app looks first, and what it saw doesn't count.
 *
 * A form whose text outlasts the app's end offers it again at the next start: its request needs a `keeper`.
 */
export function once<Sent extends object, Made, Read>(
  send: (sent: Sent) => Promise<ApiResponse<Made>>,
  read: (sent: Sent) => Promise<ApiResponse<Read>>,
  find: (data: Read, sent: Sent) => Made | undefined | false,
  idOf?: IdOf<Read>,
  keeper?: Keeper<Sent>,
): (sent: PayloadWith<Sent>) => Promise<ApiResponse<Made>> {
  let doubts: Doubt<Sent>[] = [];

  function forget(doubt: Doubt<Sent>) {
    doubts = doubts.filter((one) => one !== doubt);
    keeper?.write(undefined);
  }

  async function look({ sent, known }: Doubt<Sent>) {
    const reply = await read(sent);
    const data =
      idOf && Array.isArray(reply.data)
        ? (reply.data.filter((item) => !known.includes(idOf(item))) as Read)
        : reply.data;
    return { reply, made: (reply.code === 200 && data && find(data, sent)) || undefined };
  }

  return async (sent) => {
    const session = sessionNumber();
    const mark = JSON.stringify(sent);
    doubts = doubts.filter((one) => one.session === session);
    const left = doubts.length ? undefined : keeper?.read();
    if (left) doubts.push({ ...left, mark: JSON.stringify(left.sent), session, isTold: false });

    const earlier = doubts.find((one) => one.mark === mark) ?? doubts.find((one) => !one.isTold);
    if (earlier) {
      const { reply, made } = await look(earlier);
      if (!hasAnswered(reply)) return asFailure(reply);
      if (made && earlier.mark !== mark) {
        earlier.isTold = true;
        keeper?.write(undefined);
        return { code: EARLIER_ARRIVED, message: t('earlierHasArrived'), data: made };
      }
      forget(earlier);
      if (made) return { code: 200, data: made };
    }

    const before = idOf && (await read(sent));
    if (before && !hasAnswered(before)) return asFailure(before);
    if (session !== sessionNumber()) return { code: 704 };
    const known = idOf && Array.isArray(before?.data) ? before.data.map(idOf) : [];

    const doubt = { sent, mark, session, known, isTold: false };
    keeper?.write({ sent, known });
    const response = await send(sent);
    if (session !== sessionNumber()) return response;
    if (hasAnswered(response)) {
      keeper?.write(undefined);
      return response;
    }
    doubts.push(doubt);
    const { made } = await look(doubt);
    if (!made) return response;
    forget(doubt);
    return { code: 200, data: made };
  };
}

/** The same where nothing can be looked up: after a lost answer the text says that nobody knows, and what to do. */
export function unconfirmed<Sent extends unknown[], Made>(
  send: (...sent: Sent) => Promise<ApiResponse<Made>>,
  text: TextKey,
): (...sent: Sent) => Promise<ApiResponse<Made>> {
  return async (...sent) => {
    const response = await send(...sent);
    return hasAnswered(response) ? response : { code: 504, message: t(text) };
  };
}
