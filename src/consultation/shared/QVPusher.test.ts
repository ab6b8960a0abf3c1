/*
 * Runs `QVPusher` against a fake network and a fake realtime service. The tests follow a channel
 * through its life: joined, authorised over HTTP when the service asks, handed to another holder,
 * left. Since the client is shared through the app's constants, `init` has to come before
 * `connect` in each test.
 */
import { saveJWT } from '#/core/session/tokens';
import { pass, signIn, tokenPair, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { realtime } from '#/testing/realtime';
import { QVPusher } from './QVPusher';

const config = { auth_key: 'key', cluster: 'eu' };
const BILLS = 'active/v1/subscriptions/efawateercom-auth';

test('each channel is authorised at its own path, with the token of that moment', async () => {
  network.answer('POST {service}/{path}', { auth: 'signed' });
  await signIn();
  QVPusher.init(config);
  QVPusher.connect('private-call', () => {});
  // Key and cluster are the same, so the client stays and only the path for later joins changes.
  // "private-call" keeps the path it was joined with.
  QVPusher.init(config, BILLS);
  QVPusher.connect('private-bill', () => {});

  // Authorised in the opposite order to joining, which shows that the path is looked up by channel
  // and is not simply the latest one.
  await realtime.authorise('private-bill');
  const renewed = tokenPair('renewed');
  await saveJWT(renewed);
  expect(await realtime.authorise('private-call')).toEqual({ auth: 'signed' });

  expect(network.operations()).toEqual([
    'POST subscriptions/efawateercom-auth',
    'POST consultations/pusher-auth',
  ]);
  expect(network.requests[1]?.url).toContain(`?stable=1&access-token=${renewed.accessToken}`);
  expect(network.requests[1]?.data).toEqual({ socket_id: '1.1', channel_name: 'private-call' });
});

test('a refusal names no token', async () => {
  network.answer('POST consultations/pusher-auth', status(403));
  await signIn();
  QVPusher.init(config);
  QVPusher.connect('private-call', () => {});
  // Anchored at both ends: the request's address carries the token in its query, so a message that
  // quoted it would fail here.
  await expect(realtime.authorise('private-call')).rejects.toThrow(/^private-call was refused with 403\.$/);
});

test('who leaves late takes nothing from whoever holds the channel by then', () => {
  const [first, second] = [jest.fn(), jest.fn()];
  QVPusher.init(config);
  const leaveFirst = QVPusher.connect('private-call', first);
  const leaveSecond = QVPusher.connect('private-call', second);
  // The second `connect` has already taken the channel over, so this call must neither remove it
  // nor close the connection.
  leaveFirst();
  realtime.publish('private-call', 'call-status', 'closed');
  expect([first.mock.calls, second.mock.calls]).toEqual([[], [['closed']]]);
  leaveSecond();
  expect(QVPusher.getState().connected).toBe(false);
});

test('a client is used again only for the same application', async () => {
  QVPusher.init(config);
  QVPusher.connect('private-call', () => {});
  // A copy with equal values: the comparison is by key and cluster, not by object.
  QVPusher.init({ ...config });
  expect(realtime.channels()).toEqual(['private-call']);
  QVPusher.init({ ...config, cluster: 'ap' });
  expect(realtime.channels()).toEqual([]);
  await pass();
  // "Pusher Init" is tracked for the first client and for cluster "ap", "Pusher Connect" once for
  // the copy.
  expect([tracked('Pusher Init').length, tracked('Pusher Connect').length]).toEqual([2, 1]);
});
