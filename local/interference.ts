import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** `members/login`, `POST members/login`, or a pattern for the method and path together. */
type Match = string | RegExp;

/** A status with its body or with a text that is sent as it stands, or no answer at all, as when the network is gone. */
type FaultReply = { status: ContentfulStatusCode; body?: unknown; text?: string } | 'no answer';

type Fault = { match: Match; reply: FaultReply; times: number };
type Delay = { match: Match; milliseconds: number };
/** Gives another value for a field, or the same. */
type Rewording = (field: string, value: unknown) => unknown;

const hits = (match: Match, operation: string): boolean =>
  typeof match === 'string' ? operation === match || operation.endsWith(` ${match}`) : match.test(operation);

/** Faults and slow answers that a test puts between the app and the servers. */
export function createInterference() {
  let faults: Fault[] = [];
  let delays: Delay[] = [];
  let rewording: Rewording | undefined;

  return {
    /** Answers matching requests with a fault, always or as many times as given. */
    fail(match: Match, reply: FaultReply, times = Number.POSITIVE_INFINITY): void {
      faults.push({ match, reply, times });
    },

    delay(match: Match, milliseconds: number): void {
      delays.push({ match, milliseconds });
    },

    /** Changes what the servers answer, as a later version of theirs may do. */
    reword(change: Rewording): void {
      rewording = change;
    },

    /** Every request is answered again, at once and as usual. */
    reset(): void {
      rewording = undefined;
      faults = [];
      delays = [];
    },

    async changeAnswer(c: Context): Promise<void> {
      if (!rewording || !c.res.headers.get('content-type')?.includes('json')) return;
      c.res = new Response(JSON.stringify(await c.res.json(), rewording), c.res);
    },

    /** Holds a request back as asked, and answers it when it is meant to fail. */
    async meet(c: Context, operation: string): Promise<Response | undefined> {
      const wait = delays.find((delay) => hits(delay.match, operation))?.milliseconds;
      if (wait) await new Promise((resolve) => setTimeout(resolve, wait));
      const fault = faults.find((one) => one.times > 0 && hits(one.match, operation));
      if (!fault) return undefined;
      fault.times -= 1;
      if (fault.reply === 'no answer') {
        c.env.incoming.socket.destroy();
        return c.body(null);
      }
      if (fault.reply.text !== undefined) return c.body(fault.reply.text, fault.reply.status);
      return c.json(fault.reply.body ?? { message: 'Fault' }, fault.reply.status);
    },
  };
}
