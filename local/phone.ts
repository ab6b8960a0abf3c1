import { Hono } from 'hono';
import type { WebSocket } from 'ws';

import type { VendorAccount } from '../src/platform/signIn/vendorAccount';
import type { VendorAnswers, VendorEvents } from '../src/platform/vendors/vendorLink.web';
import { testimonials } from './data/testimonials';
import { phonePage } from './phonePage';

/** A call that the app made to one of the phone's vendors: an analytics event, a crash line, a shared text … */
type PhoneRecord = { service: string; operation: string; values: unknown[] };

type Connection = { socket: WebSocket; listens: string[] };
type Waiting = { kind: string; deliver: () => void };

const WAIT_FOR_APP = 10_000;
const vendors = ['google', 'apple', 'facebook'] as const;

/** People who can hold the phone. `new`: nobody whom the servers know. */
const owners: Record<string, Omit<VendorAccount, 'id' | 'token'>> = {
  sara: { email: 'sara@example.com', firstName: 'سارة', lastName: 'حداد' },
  khaled: { email: 'khaled@example.com', firstName: 'خالد', lastName: 'ناصر' },
  new: { email: 'amal@example.com', firstName: 'أمل', lastName: 'زيدان' },
};

const accountOf = (vendor: string, owner: string | null): VendorAccount | null => {
  const details = owner === null ? undefined : owners[owner];
  return details ? { id: `${vendor}-${owner}`, token: `${vendor}-${owner}`, ...details } : null;
};

const firstAnswers = (): Omit<VendorAnswers, 'short-link'> => ({
  'remote-configuration': {
    VERIFICATION_DIGITS_COUNT: '6',
    CAPTCHA_SITE_KEY: 'local',
    GMK: 'local',
    MAILCHIMP_TOKEN: 'local',
    enable_cdm: 'true',
    cmd_countries: 'JO,SA',
    DRUG_DELIVERY_COUNTRY_STRINGS: 'JO,SA',
    DRUG_DELIVERY_CITIES_NAME: 'amman,عمان,irbid,اربد,إربد,zarqa,الزرقاء,riyadh,الرياض,jeddah,جدة',
    MOVE_ADDRESS_FLOW_TO_END: 'true',
    DRUG_DELIVERY_SERVICE_FEES: '0',
    LABS_DISCOUNT: '0.8',
    PLANS_CONFIGURATION_COUNTRIES: 'JO',
    TESTIMONIALS_IN_SUBSCRIPTION: 'true',
    TESTIMONIALS_LIST: JSON.stringify(testimonials),
    CURRENCY_COVERT_KEY: 'local',
    DIDI_END_POINT: 'https://booking.example.com/X_Category?first=X_Firstname&last=X_LastName&phone=X_PHONE',
  },
  'text-table/userApp': null,
  'text-table/pregnancyApp': null,
  'sign-in/google': accountOf('google', 'sara'),
  'sign-in/apple': accountOf('apple', 'sara'),
  'sign-in/facebook': accountOf('facebook', 'sara'),
  'biometrics/sensor': true,
  'biometrics/check': 'passed',
  'push-token': 'browser-push-token',
  'opened-push': null,
  'opened-link': null,
  'opened-dynamic-link': null,
});

export type Phone = ReturnType<typeof createPhone>;

/** The vendors around a phone, played for the browser app: push, links, sign-in, remote configuration … */
export function createPhone() {
  const connections = new Set<Connection>();
  const waiting = new Set<Waiting>();

  const phone = {
    /** What the app gets when it asks. A test may change any of it; null: nothing there, or cancelled. */
    answers: firstAnswers(),
    /** Addresses behind short links. */
    shortLinks: {} as Record<string, string>,
    /** What the app handed to vendors, the oldest first. */
    records: [] as PhoneRecord[],

    /** The values of every call of one operation, for example `recorded('analytics', 'logEvent')`. */
    recorded: (service: string, operation: string): unknown[][] =>
      phone.records
        .filter((record) => record.service === service && record.operation === operation)
        .map((record) => record.values),

    /** Chooses who signs in through Google, Apple and Facebook: `sara`, `khaled`, `new`, or null to cancel. */
    chooseAccount(owner: string | null): void {
      for (const vendor of vendors) phone.answers[`sign-in/${vendor}`] = accountOf(vendor, owner);
    },

    /** Tells the running app something, as soon as it listens. */
    send<Kind extends keyof VendorEvents>(kind: Kind, data: VendorEvents[Kind]): Promise<void> {
      const listening = () => [...connections].filter((connection) => connection.listens.includes(kind));
      const deliver = () => {
        for (const { socket } of listening()) socket.send(JSON.stringify({ kind, data }));
      };
      if (listening().length > 0) {
        deliver();
        return Promise.resolve();
      }
      return new Promise((resolve, reject) => {
        const entry = {
          kind,
          deliver: () => {
            clearTimeout(timer);
            waiting.delete(entry);
            deliver();
            resolve();
          },
        };
        const timer = setTimeout(() => {
          waiting.delete(entry);
          reject(new Error(`No running app listens to "${kind}".`));
        }, WAIT_FOR_APP);
        waiting.add(entry);
      });
    },

    reset(): void {
      Object.assign(phone, { answers: firstAnswers(), shortLinks: {}, records: [] });
    },

    /** One open page of the browser app. */
    connect(socket: WebSocket): void {
      const connection: Connection = { socket, listens: [] };
      connections.add(connection);
      socket.on('close', () => connections.delete(connection));
      socket.on('message', (message) => {
        connection.listens = (JSON.parse(String(message)) as { listens: string[] }).listens;
        for (const entry of [...waiting]) if (connection.listens.includes(entry.kind)) entry.deliver();
      });
    },

    routes: phoneRoutes,
  };

  function phoneRoutes() {
    const routes = new Hono();

    routes.get('/', (c) => c.html(phonePage));
    routes.get('/records', (c) => c.json(phone.records));
    routes.post('/records', async (c) => {
      phone.records.push(await c.req.json<PhoneRecord>());
      return c.body(null, 204);
    });

    routes.post('/send', async (c) => {
      const { kind, data } = await c.req.json<{ kind: keyof VendorEvents; data: never }>();
      try {
        await phone.send(kind, data);
        return c.json({ message: 'Sent.' });
      } catch (error) {
        return c.json({ message: (error as Error).message }, 504);
      }
    });

    routes.post('/answers', async (c) => {
      const { owner, ...answers } = await c.req.json<Partial<VendorAnswers> & { owner?: string | null }>();
      if (owner !== undefined) phone.chooseAccount(owner);
      Object.assign(phone.answers, answers);
      return c.json({ message: 'Saved.' });
    });

    routes.get('/short-link', (c) => {
      const url = phone.shortLinks[c.req.query('url') ?? ''];
      return c.json(url ? { url } : null);
    });

    routes.get('/:path{.+}', (c) => {
      const path = c.req.param('path') as keyof typeof phone.answers;
      if (!Object.hasOwn(phone.answers, path)) return c.notFound();
      const answer = phone.answers[path];
      // What opened the app is told once: after a reload nothing opened it.
      if (path.startsWith('opened-')) Object.assign(phone.answers, { [path]: null });
      return c.json(answer);
    });

    return routes;
  }

  return phone;
}
