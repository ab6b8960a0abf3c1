import { asFailure, hasAnswered, isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, memberIn, removeDraft } from '#/core/store/actions';
import { type TextKey, t } from '#/core/text/translate';
import { isRecent } from '#/core/utils/storedValue';
import type { PayloadWith } from './endpoint';

/**
 * Nothing was sent: something else that was in doubt has arrived, and this may be the same, put right. The message says
 * so, and the next try sends it. Without `data`, nobody takes the earlier one for what was asked for.
 */
type EarlierArrived<Made> = { code: 709; message: string; earlier: Made };

export type Outcome<Made> = ApiResponse<Made> | EarlierArrived<Made>;

type Sending<Sent> = {
  sent: Sent;
  /** The ids of what stood there before. */
  known: unknown[];
  at: number;
};

/** Something that was sent, and of which nobody knows whether it has arrived. */
type Doubt<Sent> = Sending<Sent> & {
  mark: string;
  /** Whoever sent it has been told that it arrived. */
  isTold: boolean;
};

type IdOf<Read> = Read extends (infer Item)[] ? (item: Item) => unknown : never;

type Options<Sent, Read> = {
  /** Its own among all of these. By it, what is being sent is found again after a restart. */
  name: string;
  /** Where an equal one can rightly stand there from before: the app looks first, and what it saw doesn't count. */
  idOf?: IdOf<Read>;
  /** Another phone may have done the same already: then it is done, and not refused. */
  mayBeDone?: boolean;
  /** What differs in these, such as two products, is never the same one put right. */
  apartBy?: (keyof Sent)[];
};

const HOUR = 60 * 60_000;
const DAY = 24 * HOUR;
/** So long the same again is another try. Later it may be meant as a second one, and the member is told of the first. */
const ANOTHER_TRY = HOUR;

/** What is being sent lies beside the drafts: the form is still filled after a restart, and may be sent again. */
function keep(key: string, sending?: object): void {
  const { store } = Constants;
  // A guest who signs up sends a password, and finds the account by it.
  if (!store || memberIn(store.getState()) === undefined) return;
  if (sending) store.dispatch(keepDraft({ key, content: sending }));
  else if (draftIn(store.getState(), key)) store.dispatch(removeDraft(key));
}

/** For a day. Then it may be entered anew. */
function kept<Sent>(key: string): Sending<Sent> | undefined {
  const state = Constants.store?.getState();
  const last = state && (draftIn(state, key) as Sending<Sent> | undefined);
  return last && isRecent(last.at, DAY) ? last : undefined;
}

/** One list of a record, as a reply of its own. */
export async function listIn<Data, Item>(
  reading: Promise<ApiResponse<Data>>,
  listOf: (data: Data) => Item[] | null | undefined,
): Promise<ApiResponse<Item[]>> {
  const reply = await reading;
  return reply.code === 200 && reply.data ? { code: 200, data: listOf(reply.data) ?? [] } : asFailure(reply);
}

/** A yes that names nothing leaves open whether anything was made. A 204 never names anything. */
function isBlank({ code, data }: ApiResponse): boolean {
  const { message, ...record } = Object(data);
  const isEmpty = typeof data === 'object' && Object.values(record).every((value) => value === null);
  return isTaken({ code }) && code !== 204 && isEmpty;
}

/**
 * A request that can be repeated, and acts once. What is sent again while it is on its way gets the same answer, and
 * anything else waits for that. Where the answer is lost, `find` looks in what `read` brings for what the server has
 * made of it: at once, and again before anything more is sent. What is there comes with a 200 in any case.
 */
export function once<Sent extends object, Made, Read>(
  send: (sent: Sent) => Promise<ApiResponse<Made>>,
  read: (sent: Sent) => Promise<ApiResponse<Read>>,
  find: (data: Read, sent: Sent) => Made | undefined | false,
  { name, idOf, mayBeDone, apartBy = [] }: Options<Sent, Read>,
): (sent: PayloadWith<Sent>) => Promise<Outcome<Made>> {
  const begin = () => ({
    session: sessionNumber(),
    underWay: new Map<string, Promise<Outcome<Made>>>(),
    doubts: new Set<Doubt<Sent>>(),
  });
  let current = begin();
  const key = `sent/${name}`;

  async function look({ sent, known }: Sending<Sent>) {
    const reply = await read(sent);
    const data =
      idOf && Array.isArray(reply.data)
        ? (reply.data.filter((item) => !known.includes(idOf(item))) as Read)
        : reply.data;
    return { reply, made: (reply.code === 200 && data && find(data, sent)) || undefined };
  }

  async function act(sent: Sent, mark: string, { session, doubts }: typeof current): Promise<Outcome<Made>> {
    if (session !== sessionNumber()) return { code: 704 };
    const left = doubts.size ? undefined : kept<Sent>(key);
    if (left) doubts.add({ ...left, mark: JSON.stringify(left.sent), isTold: false });

    const isCorrected = (doubt: Doubt<Sent>) =>
      !doubt.isTold && apartBy.every((field) => String(doubt.sent[field]) === String(sent[field]));
    const earlier = [...doubts].find((one) => one.mark === mark) ?? [...doubts].find(isCorrected);
    if (earlier) {
      const { reply, made } = await look(earlier);
      if (!hasAnswered(reply)) return asFailure(reply);
      keep(key);
      const isSame = earlier.mark === mark;
      if (isSame || !made) doubts.delete(earlier);
      const mayBeSecond = idOf && !isRecent(earlier.at, ANOTHER_TRY);
      if (made && (!isSame || mayBeSecond)) {
        earlier.isTold = true;
        return { code: 709, message: t('earlierHasArrived'), earlier: made };
      }
      if (made) return { code: 200, data: made };
    }

    const before = idOf && (await read(sent));
    if (before && !hasAnswered(before)) return asFailure(before);
    if (session !== sessionNumber()) return { code: 704 };
    const known = idOf && Array.isArray(before?.data) ? before.data.map(idOf) : [];

    const sending = { sent, known, at: Date.now() };
    keep(key, sending);
    const response = await send(sent);
    if (session !== sessionNumber()) return response;
    if (hasAnswered(response) && !isBlank(response)) {
      keep(key);
      if (isTaken(response)) return { ...response, code: 200 };
      const { made } = mayBeDone ? await look(sending) : {};
      return made ? { code: 200, data: made } : response;
    }
    const doubt = { ...sending, mark, isTold: false };
    doubts.add(doubt);
    const { made } = await look(doubt);
    if (!made) return isBlank(response) ? { ...response, code: 604 } : response;
    doubts.delete(doubt);
    keep(key);
    return { code: 200, data: made };
  }

  return (sent) => {
    if (current.session !== sessionNumber()) current = begin();
    const own = current;
    const { underWay } = own;
    const mark = JSON.stringify(sent);
    const reply =
      underWay.get(mark) ??
      Promise.allSettled(underWay.values())
        .then(() => act(sent, mark, own))
        .finally(() => underWay.delete(mark));
    underWay.set(mark, reply);
    return reply;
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
