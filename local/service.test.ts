/** @jest-environment node */
import { once } from 'node:events';
import { type IncomingHttpHeaders, request } from 'node:http';
import { connect } from 'node:net';
import { networkInterfaces } from 'node:os';
import { text } from 'node:stream/consumers';
import { WebSocket } from 'ws';

import { samplePassword, samples } from './data/members';
import { yearsAgo } from './dates';
import { type LocalService, startService } from './service';

type Sent = { body?: object; token?: string };
// biome-ignore lint/suspicious/noExplicitAny: each test knows the shape of its reply.
type Reply = { status?: number; headers: IncomingHttpHeaders; data: any };

/**
 * One service is shared by the tests, which run in order. What a test changes in its world has to
 * be undone by the `reset` after it.
 */
let service: LocalService;

beforeAll(async () => {
  service = await startService();
});
afterEach(() => service.reset());
afterAll(() => service.close());

test('only this computer reaches the service, unless more is asked for', async () => {
  // Without a network, a second loopback address stands for another interface.
  const other = Object.values(networkInterfaces())
    .flat()
    .find((one) => one?.family === 'IPv4' && !one.internal);
  // Tries a bare connection to the service's port at an address other than 127.0.0.1. It gives
  // false on an error and true on a connection, which it closes at once: `destroy` returns the
  // socket, hence true.
  const reaches = ({ url }: LocalService) =>
    new Promise((resolve) => {
      const socket = connect(Number(new URL(url).port), other?.address ?? '127.0.0.2');
      socket.on('error', () => resolve(false)).on('connect', () => resolve(Boolean(socket.destroy())));
    });
  const open = await startService({ hostname: '0.0.0.0' });
  const reached = [await reaches(service), await reaches(open)];
  // Closed before the check, so that a failing expectation does not leave this second service
  // running.
  await open.close();
  expect(reached).toEqual([false, true]);
});

/**
 * Takes an operation such as `GET phrs` and gives the reply whatever its status; the promise
 * rejects only when the exchange itself fails, which the test of faults relies on.
 */
function send(operation: string, { body, token }: Sent = {}): Promise<Reply> {
  const [method, path] = operation.split(' ');
  const headers = {
    'content-type': 'application/json',
    'accept-language': 'en',
    ...(token && { authorization: `Bearer ${token}` }),
  };
  return new Promise((resolve, reject) => {
    // Written the way the app sends its addresses, with the host as the first part of the path.
    // `serverPath` turns `/api.example.com/active/v1/phrs` into `/main/phrs`.
    const address = `${service.url}/api.example.com/active/v1/${path}`;
    const sending = request(address, { method, headers }, async (answer) => {
      const content = await text(answer);
      // An empty reply stays an empty text, as `JSON.parse` would throw on it.
      resolve({ status: answer.statusCode, headers: answer.headers, data: content && JSON.parse(content) });
    });
    sending.on('error', reject);
    sending.end(body && JSON.stringify(body));
  });
}

/**
 * Goes through the real login, so settings such as `nextTokens` on the sample member take effect.
 */
async function signIn(name: keyof typeof samples): Promise<{ accessToken: string; refreshToken: string }> {
  const credentials = { login_method: 'email', email: samples[name].email, password: samplePassword };
  return (await send('POST members/login', { body: credentials })).data.user.jwt;
}

test('a session lasts as long as its tokens, renews itself and ends at logout', async () => {
  // Makes the access token of the next login expire at once, while its refresh token stays good.
  // The token from the renewal below works again.
  service.world.sample.sara.nextTokens = { access: 0 };
  const late = await signIn('sara');
  expect((await send('GET members/current-info', { token: late.accessToken })).status).toBe(401);

  const renewed = await send('POST members/refresh-token', { body: { token: late.refreshToken } });
  const { accessToken, refreshToken } = renewed.data;
  expect((await send('GET members/current-info', { token: accessToken })).data.member_id).toBe(
    samples.sara.id,
  );
  // A refresh token is no access token, and a changed one is none at all.
  expect((await send('GET members/current-info', { token: refreshToken })).status).toBe(401);
  expect((await send('POST members/refresh-token', { body: { token: `${refreshToken}x` } })).status).toBe(
    401,
  );

  // Logging out with the access token ends the refresh token too, as the two checks below show.
  await send('POST members/logout', { token: accessToken });
  expect((await send('GET members/current-info', { token: accessToken })).status).toBe(401);
  expect((await send('POST members/refresh-token', { body: { token: refreshToken } })).status).toBe(401);
});

test('an unknown operation is named', async () => {
  expect(await send('GET members/shoe-size')).toMatchObject({
    status: 404,
    data: { message: 'No operation GET members/shoe-size' },
  });
});

test('lists are filtered, sorted and paged, and tell their total', async () => {
  const { accessToken: token } = await signIn('huda');
  // Children of up to 16, or the member's own person: the oldest of four children is left out.
  const child = 'filter[or][0][and]';
  // The filter keeps three children and the member's own person, four in all. Sorted by falling id
  // with three to a page, the second page holds just the lowest id, 1050.
  const query = [
    `${child}[0][date_of_birth][gte]=${yearsAgo(16)}`,
    `${child}[1][phr_relation_type_id][eq]=6`,
    'filter[or][1][phr_relation_type_id][eq]=5',
    'sort=-phr_id&per-page=3&page=2',
  ].join('&');
  const second = await send(`GET phrs?${query}`, { token });
  // The total counts the rows before paging, so it is 4 although this page has one.
  expect(second.headers['x-pagination-total-count']).toBe('4');
  expect(second.data.map((person: { phr_id: number }) => person.phr_id)).toEqual([1050]);

  // Expansions come only on request: the list did not ask for the vaccinations, the next call
  // does.
  expect(second.data[0]).not.toHaveProperty('phrVaccinations');
  const baby = await send('GET phrs/1054?expand=phrVaccinations,phrDrugs.drug', { token });
  expect(baby.data.phrVaccinations).toHaveLength(6);
});

test('a code is taken once it is right and still good, and proves the phone', async () => {
  const phone = samples.lina.phone;
  // Errors in a form come back as a list with one message per field, hence `data[0]` below.
  const verify = (pinCode: string) => send('POST members/verify-pin-code', { body: { phone, pinCode } });
  expect((await verify('123456')).data[0].message).toBe('Ask for a code first.');

  await send('POST members/request-pin-code', { body: { phone, tokenType: 'fcm' } });
  // A wrong attempt does not use up the code: the right one is still taken on the next line.
  expect((await verify('000000')).data[0].message).toBe('The code is not right.');
  expect((await verify('123456')).data).toMatchObject({
    validPinCode: true,
    member: { id: samples.lina.id },
  });
  expect(service.world.sample.lina.phone_verified).toBe(true);

  // Puts the expiry of the codes sent so far in the past, which saves waiting. The reply then
  // speaks of expiry and not of a missing code, so a code stays on record after it has been used.
  for (const code of service.world.verification.sent) code.expires = 0;
  expect((await verify('123456')).data[0].message).toBe('The code has expired. Ask for a new one.');
});

test('a test can put faults in the way, and reset takes them out again', async () => {
  // The last argument limits the fault to one request, so the second call gets through.
  service.fail('GET countries/app-init', { status: 503 }, 1);
  expect((await send('GET countries/app-init')).status).toBe(503);
  expect((await send('GET countries/app-init')).status).toBe(200);

  // Without a count the fault stays until `reset`, and without a method it is given by path alone.
  service.fail('countries/app-init', 'no answer');
  await expect(send('GET countries/app-init')).rejects.toThrow();
  // Requests that met a fault are recorded too: the 503, the 200 and the one left without an
  // answer.
  expect(service.sent('GET countries/app-init')).toHaveLength(3);

  service.reset();
  expect((await send('GET countries/app-init')).status).toBe(200);
});

test('a consultation’s channel is open to its member only, and a second one is refused', async () => {
  const [sara, mona] = [(await signIn('sara')).accessToken, (await signIn('mona')).accessToken];
  // Called twice on purpose: the first call opens the consultation, the second must be refused
  // while that one is open.
  const ask = () =>
    send('POST consultations', { token: sara, body: { consultation: 'A headache', medium: 'Chat' } });
  const { channel_name } = (await ask()).data.pusherConnection;
  expect((await ask()).status).toBe(422);

  // The last part of the path is the application key, which has to equal `auth_key` of
  // `realtimeConfig`.
  const socket = new WebSocket(`${service.url.replace('http', 'ws')}/realtime/app/local`);
  // Waits for the next message only, so it must be called before that message can arrive. Here it
  // follows directly on opening the socket or on sending.
  const heard = async () => JSON.parse(String((await once(socket, 'message'))[0]));
  // The `data` of a message is itself JSON text, so it is parsed a second time.
  const { socket_id } = JSON.parse((await heard()).data);
  // The id can be replaced to get a signature meant for another connection.
  const sign = (token: string, id = socket_id) =>
    send(`POST consultations/pusher-auth?access-token=${token}`, { body: { socket_id: id, channel_name } });
  const join = async ({ data: { auth } }: Reply) => {
    socket.send(JSON.stringify({ event: 'pusher:subscribe', data: { channel: channel_name, auth } }));
    return (await heard()).event;
  };

  // An unknown token fails before the channel is looked at, with 401. Mona's token is valid, but
  // the channel is not hers, hence 403.
  expect([(await sign('none')).status, (await sign(mona)).status]).toEqual([401, 403]);
  // A signature covers the socket id and the channel together, so one made for 9.9 does not fit
  // this connection. The refusal leaves the socket open, and the next attempt uses it again.
  expect(await join(await sign(sara, '9.9'))).toBe('pusher:error');
  expect(await join(await sign(sara))).toBe('pusher_internal:subscription_succeeded');
  socket.close();
});
