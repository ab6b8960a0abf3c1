/*
 * Runs one HTTP server that stands for several: the first path segment picks the server, and its
 * routes answer from one shared world in memory. A request to a listed server is first logged,
 * then offered to the interference, which may answer with a fault, and only then reaches its
 * route. WebSocket upgrades skip these steps and go by the socket table. The returned handle can
 * reset everything while the port stays open, because the world, the sessions and the app are
 * replaced together.
 */
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { WebSocketServer } from 'ws';

import { liveChatRoutes } from './chat/liveServer';
import { vendorWireRoutes } from './chat/vendorWire';
import { now, setClockAhead, stopTimers } from './clock';
import { communityServer } from './community/server';
import { doctorControls } from './consultations/doctorControls';
import { createInterference } from './interference';
import { mainApi } from './main';
import { mediaRoutes } from './media';
import { storePaymentPage } from './orders/storeCheckout';
import { messagesApp } from './payments/operators';
import { paymentPages } from './payments/pages';
import { processorServer } from './payments/processor';
import { createPhone } from './phone';
import { fieldsOf, queryOf, Refusal, wantsPage } from './reply';
import { searchServer } from './search';
import { serverPath } from './servers';
import { createSessions } from './sessions';
import { socketPaths } from './sockets';
import { storePictures } from './store/pictures';
import { storeServer } from './store/server';
import { webPages } from './webPages';
import { createWorld, type World } from './world';

type LoggedRequest = {
  server: string;
  method: string;
  /** The path under the server's base, as the endpoint tables write it: `members/login`. */
  path: string;
  query: object;
  body: object;
  headers: Record<string, string>;
};

export type LocalService = Awaited<ReturnType<typeof startService>>;

type Options = {
  /**
   * Port 0 lets the system pick a free one, which `url` then reports.
   */
  port?: number;
  /** Where it listens. It checks nobody and can drive the app, so by itself only this computer reaches it. */
  hostname?: string;
  appFolder?: string;
};

/**
 * Each name is a first path segment. Paths under these names get the logging, the faults and the
 * catch-all 404; `/cdn` and `/phone` are not listed, so calls there don't appear in `requests`.
 */
const servers = ['main', 'store', 'community', 'search', 'live-chat', 'hosted-chat', 'processor', 'web'];

/** Plays every server that the app talks to, with sample data in memory, and serves the browser app. */
export async function startService({ port = 0, hostname = '127.0.0.1', appFolder }: Options = {}) {
  const requests: LoggedRequest[] = [];
  const unanswered: string[] = [];
  const interference = createInterference();
  const phone = createPhone();
  let world = createWorld();
  let sessions = createSessions(world);
  let app = createApp(world);

  function unknown(c: Context, path: string): Response {
    const message = `No operation ${c.req.method} ${path}`;
    unanswered.push(message);
    return c.json({ message }, 404);
  }

  function createApp(current: World): Hono {
    const routes = new Hono({ getPath: (request) => serverPath(new URL(request.url).pathname) });

    // A browser's preflight is answered here, so it is neither logged nor given a fault.
    routes.use(cors({ origin: '*', exposeHeaders: ['x-pagination-total-count', 'date'], maxAge: 600 }));
    // Otherwise the real time would stand there, which a journey's clock has left behind.
    routes.use(async (c, next) => {
      await next();
      c.res.headers.set('date', new Date(now()).toUTCString());
    });

    for (const server of servers) {
      routes.use(`/${server}/*`, async (c, next) => {
        // Cuts the name and both slashes: for `/main/members/login` that is 4 + 2 characters,
        // which leaves `members/login`.
        const path = c.req.path.slice(server.length + 2);
        const { method } = c.req;
        requests.push({
          server,
          method,
          path,
          query: queryOf(c),
          body: await fieldsOf(c),
          headers: c.req.header(),
        });
        const fault = await interference.meet(c, `${method} ${path}`);
        // A fault ends the request here, after logging, and its route never runs.
        if (fault) return fault;
        await next();
        return interference.changeAnswer(c);
      });
    }

    routes.route('/main', mainApi(current, sessions, phone));
    routes.route('/community', communityServer(current, sessions));
    routes.route('/store', storeServer(current, sessions));
    routes.route('/search', searchServer(current));
    routes.route('/processor', processorServer(current));
    routes.route('/web', paymentPages(current, sessions));
    routes.get('/web/sa-ar/customer/login/force', (c) => storePaymentPage(c, current, sessions));
    routes.route('/web', webPages(current));
    routes.route('/live-chat', liveChatRoutes(current.chats));
    routes.route('/hosted-chat', vendorWireRoutes(current.chats));
    routes.route('/cdn/catalog', storePictures());
    routes.route('/cdn', mediaRoutes(current));
    routes.route('/phone/messages', messagesApp(current));
    routes.route('/phone/doctor', doctorControls(current));
    routes.post('/phone/country', async (c) => {
      current.configuration.start.userCountryCode = String((await fieldsOf(c)).country);
      return c.json({ message: 'Saved.' });
    });
    routes.route('/phone', phone.routes());
    // Registered after the real routes, so only what they left unanswered arrives here. It also
    // keeps unknown server paths from falling through to the app's page below.
    for (const server of servers) {
      routes.all(`/${server}/*`, (c) => unknown(c, c.req.path.slice(server.length + 2)));
    }
    routes.notFound((c) => unknown(c, c.req.path));

    if (appFolder) {
      routes.use(serveStatic({ root: appFolder }));
      // The app finds its screen from the address itself.
      const appPage = serveStatic({ root: appFolder, path: 'index.html' });
      // A file that exists has been sent by now. Other addresses get the start page if a page is
      // wanted, and the rest go on to the 404.
      routes.get('*', (c, next) => (wantsPage(c) ? appPage(c, next) : next()));
    }

    routes.onError((error, c) => {
      // A refusal is an ordinary answer and stays out of `unanswered`; any other error is logged
      // there and becomes a 500.
      if (error instanceof Refusal) return error.reply(c);
      unanswered.push(`${c.req.method} ${c.req.path} broke the service: ${error.message}`);
      return c.json({ message: `The local service failed: ${error.message}` }, 500);
    });
    return routes;
  }

  const server = await new Promise<Server>((resolve, reject) => {
    // The arrow looks up `app` on each request, so the app made by `reset()` takes over without a
    // new listener. Passing `app.fetch` itself would pin the first one.
    const started = serve({ fetch: (request, env) => app.fetch(request, env), port, hostname }, () =>
      resolve(started as Server),
    );
    started.once('error', reject);
  });
  const sockets = new WebSocketServer({ noServer: true });
  server.on('upgrade', (request, socket, head) => {
    const connect = socketPaths.find(([path]) => path.test(request.url ?? ''))?.[1];
    if (!connect) return void socket.destroy();
    sockets.handleUpgrade(request, socket, head, (opened) =>
      connect(opened, { request, world, sessions, phone }),
    );
  });

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    /** What the servers know; `reset()` makes a new one. */
    get world(): World {
      // A getter, since a plain property would go on showing the first world after a reset.
      return world;
    },
    requests,
    /** Requests that the service doesn't know, or that broke it. */
    unanswered,
    phone,
    fail: interference.fail,
    delay: interference.delay,
    reword: interference.reword,
    recover: interference.reset,

    /** The requests to one operation, written as `POST members/login`. */
    sent: (operation: string): LoggedRequest[] =>
      requests.filter(({ method, path }) => `${method} ${path}` === operation),

    /** Back to the first day: sample data, no faults, nobody signed in, empty logs. */
    reset({ ahead = 0 } = {}): void {
      stopTimers();
      setClockAhead(ahead);
      // The order matters: sessions look members up in the new world, and the app is built from
      // both. New sessions also have a new secret, so tokens from before the reset fail their
      // signature check.
      world = createWorld();
      sessions = createSessions(world);
      app = createApp(world);
      // Emptied in place, because callers hold these same arrays.
      requests.length = 0;
      unanswered.length = 0;
      interference.reset();
      phone.reset();
    },

    async close(): Promise<void> {
      stopTimers();
      // `closeAllConnections` doesn't end upgraded sockets, and `server.close` calls back only
      // when no connection is left, so both kinds are cut first.
      for (const client of sockets.clients) client.terminate();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
