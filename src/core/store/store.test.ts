/*
 * Plays whole lives of the app on a simulated phone: logins, logouts, restarts and failures of its
 * storage. Two maps hold what the phone keeps, and each start loads the modules anew, so what a
 * start brings back comes from those maps. Saves wait until a test moves the fake clock or leaves
 * the app, and one of the two has to come before a restart. Requests for the service's
 * configuration show what the app took for a login or a logout.
 */
import { setImmediate as turn } from 'node:timers/promises';
import type { Member } from '#/core/records/member';
import type { Constants as Settings } from '#/core/settings/constants';
import { network } from '#/testing/network';
import type { AppStore } from './store';

// What outlives a restart of the app.
const mockFastStore = new Map<string, string>();
/**
 * Jest lifts the mock calls above these declarations and lets their factories use such outer
 * variables only when the names begin with "mock", so the prefix has to stay.
 */
const mockSecureStore = new Map<string, string>();
/**
 * While this is true only reads reject. Writing still works, so a key made by mistake would really
 * land in the map.
 */
let mockSecureStoreFails = false;
const mockAppState = {
  currentState: 'active',
  listeners: new Set<() => void>(),
  addEventListener(_: string, listener: () => void) {
    mockAppState.listeners.add(listener);
    return { remove: () => mockAppState.listeners.delete(listener) };
  },
};

jest.mock('react-native/Libraries/AppState/AppState', () => ({ __esModule: true, default: mockAppState }));
// Every start loads the modules anew, so the slow ones are left out.
jest.mock('#/platform/device', () => ({
  device: { packageId: 'app', uniqueId: () => 'phone', carrierCountry: async () => 'JO' },
}));
jest.mock('#/platform/language', () => ({ languageCode: () => 'ar' }));
jest.mock('#/platform/storage/fastStore', () => ({
  storage: {
    getString: (key: string) => mockFastStore.get(key),
    getNumber() {},
    set: (key: string, value: string) => void mockFastStore.set(key, value),
    delete: (key: string) => void mockFastStore.delete(key),
    removePersonal() {},
  },
}));
jest.mock('#/platform/storage/secureStore', () => ({
  secureStore: {
    async get(name: string) {
      if (mockSecureStoreFails) throw new Error('locked');
      return mockSecureStore.get(name) ?? null;
    },
    set: async (name: string, text: string) => void mockSecureStore.set(name, text),
    remove: async (name: string) => void mockSecureStore.delete(name),
  },
}));

type Running = {
  store: AppStore;
  actions: typeof import('./actions');
  keys: typeof import('./deviceKey');
  secrets: typeof import('#/core/session/secureStore');
  Constants: typeof Settings;
};

/** A new process on the same phone. */
async function start(): Promise<Running> {
  // The timers of the former process die with it, or a save still pending there could write into
  // the maps after the restart.
  jest.clearAllTimers();
  let running!: Running;
  let restored: Promise<void> | undefined;
  // The new registry gives module variables such as `stored` their first values again. Actions,
  // keys and secrets are required in the same callback so that they belong to this store's
  // modules. The callback is synchronous, so the restoring is awaited after it.
  jest.isolateModules(() => {
    const begun = (require('./store') as typeof import('./store')).initReduxStore();
    restored = begun.restored;
    const { Constants } = require('#/core/settings/constants');
    const secrets = require('#/core/session/secureStore');
    const [actions, keys] = [require('./actions'), require('./deviceKey')];
    running = { store: begun.store, Constants, secrets, actions, keys };
  });
  await restored;
  return running;
}

function signIn({ store, actions, secrets }: Running, member: Member): void {
  secrets.setToken(`a.${btoa('{"exp":9999999999}')}.s`);
  store.dispatch(actions.loginUser(member));
}

const SERVICE_CONFIG = 'GET countries/app-init';
const saved = () => jest.advanceTimersByTimeAsync(1000);

/** How often the service's configuration is read in this time: a start, a login and a logout each do that. */
async function readingsIn(milliseconds: number): Promise<number> {
  const before = network.sent(SERVICE_CONFIG).length;
  await jest.advanceTimersByTimeAsync(milliseconds);
  return network.sent(SERVICE_CONFIG).length - before;
}

/** The user goes to another app. No timer of this one runs any more. */
async function leave(): Promise<void> {
  mockAppState.currentState = 'background';
  for (const listener of mockAppState.listeners) listener();
  // This has to be a real turn of the event loop: on a faked timer the wait would never end, as
  // nobody moves the clock here.
  await turn();
}

beforeEach(() => {
  jest.useFakeTimers();
  mockFastStore.clear();
  mockSecureStore.clear();
  mockSecureStoreFails = false;
  network.answer(SERVICE_CONFIG, {});
  mockAppState.currentState = 'active';
});
afterEach(() => jest.restoreAllMocks());

test('a restart brings back all but the view state, and counts as a login', async () => {
  const first = await start();
  // One letter before 3000 emoji of two UTF-16 units each makes 6001 units. If writeSealed cut
  // this name by itself, index 1999 would be the first half of an emoji, so the first piece would
  // grow from 2000 to 2001.
  const name = `س${'👶'.repeat(3000)}`;
  signIn(first, { userId: 7, name });
  first.store.dispatch(first.actions.updateWhatsAppContactNumber('123'));
  const props = { phr: { phr_id: 3 } };
  first.store.dispatch(first.actions.updatePopupView({ key: 'childAdded', props }));
  await saved();
  expect([...mockFastStore.values()].join()).not.toMatch(/childAdded|👶/);

  const { store } = await start();
  const { loggedUser, general, popup } = store.getState();
  expect(loggedUser).toEqual({ userId: 7, name, loading: true });
  expect(general.whatsappContactNumber).toBeNull();
  expect(popup.popupView).toEqual({ key: 'childAdded', props });
  // A guest's start would not wait so long.
  expect([await readingsIn(19_999), await readingsIn(1)]).toEqual([0, 1]);
});

test.each([0, 101])('an app that is left %i ms after a login keeps all', async (milliseconds) => {
  const running = await start();
  const { store, actions } = running;
  signIn(running, { userId: 7 });
  await jest.advanceTimersByTimeAsync(milliseconds);
  // Leaving is not awaited yet, so the age changes while the save is under way. The restart has to
  // find 30, so a change in the middle of a save must be stored as well.
  const left = leave();
  // The save that began on leaving has taken its state by now.
  for (let turns = 0; turns < 3; turns += 1) await null;
  store.dispatch(actions.updateUserField({ age: 30 }));
  await left;
  expect((await start()).store.getState().loggedUser).toMatchObject({ userId: 7, age: 30 });
});

test('the stored state follows a logout, and nothing of the member stays behind', async () => {
  const { store, actions } = await start();
  store.dispatch(actions.loginUser({ userId: 7, name: 'x'.repeat(9000) }));
  await saved();
  store.dispatch(actions.resetLoggedUser());
  await saved();
  // In base64 a name of 9000 letters takes 12,000 characters, so a total below 9000 shows that its
  // pieces were removed and not merely left unused.
  expect([...mockFastStore.values()].join().length).toBeLessThan(9000);
  expect((await start()).store.getState().loggedUser).toBeNull();
});

test.each([
  ['a damaged state', () => mockFastStore.set('root', btoa('x'.repeat(80)))],
  ['a lost device key', () => mockSecureStore.clear()],
  [
    'the state of an earlier build',
    () => {
      // The root is plain JSON here, and the secure store holds only an entry under another name,
      // so there is neither a sealed root nor a usable key.
      mockFastStore.set('root', '{"loggedUser":{"version":0,"pieces":1}}');
      mockSecureStore.clear();
      mockSecureStore.set('app.encryptKey', '{"username":"encryptKey","password":"former"}');
    },
  ],
])(
  'after %s the app starts as for the first time, and the next change is stored again',
  async (_, damage) => {
    const first = await start();
    signIn(first, { userId: 7 });
    await saved();
    damage();

    const second = await start();
    expect(second.store.getState().loggedUser).toBeNull();
    signIn(second, { userId: 8 });
    await saved();
    expect((await start()).store.getState().loggedUser?.userId).toBe(8);
    expect([...mockSecureStore.keys()].filter((name) => name.startsWith('app.'))).toEqual(['app.stateKey']);
  },
);

test('a secure store that can not be read costs neither the device key nor the stored state', async () => {
  const first = await start();
  signIn(first, { userId: 7 });
  await saved();
  const key = [...mockSecureStore.values()];

  // The second process starts without being able to read the stored member. Its changes, one while
  // reads fail and one after they work again, must neither make a new key nor replace the state of
  // member 7.
  mockSecureStoreFails = true;
  const second = await start();
  second.store.dispatch(second.actions.updateGroupStatus(true));
  await saved();
  mockSecureStoreFails = false;
  second.store.dispatch(second.actions.updateGroupStatus(false));
  await saved();

  expect([...mockSecureStore.values()]).toEqual(key);
  expect((await start()).store.getState().loggedUser?.userId).toBe(7);
});

test('tokens stay as long as their member, and as long as nobody knows whose they are', async () => {
  mockSecureStore.set('credentials', 'left by an installation before this one');
  const running = await start();
  await saved();
  expect(mockSecureStore.has('credentials')).toBe(false);

  signIn(running, { userId: 7 });
  await saved();
  // A start that can't read the secure store doesn't learn whether there is a member, so it must
  // not clear the tokens as the first start of this test did.
  mockSecureStoreFails = true;
  await start();
  mockSecureStoreFails = false;
  await start();
  expect(mockSecureStore.has('credentials')).toBe(true);
});

test('a member whose state the phone would not let go has left all the same', async () => {
  signIn(await start(), { userId: 7 });
  await saved();
  // The sealed state and the device key stay; without the credentials the member must still count
  // as logged out.
  mockSecureStore.delete('credentials');
  expect((await start()).store.getState().loggedUser).toBeNull();
});

test('two first writes make one device key, and a key that is not stored is not used', async () => {
  const { readOrMakeStateKey } = (await start()).keys;
  mockSecureStoreFails = true;
  await expect(readOrMakeStateKey()).rejects.toThrow();
  mockSecureStoreFails = false;
  // Both calls begin before either has stored a key, yet must end with the same one. The fresh
  // start below reads it from the map, which shows that it was stored.
  const [one, other] = await Promise.all([readOrMakeStateKey(), readOrMakeStateKey()]);
  expect(one).toEqual(other);
  expect((await start()).keys.readStateKey()).resolves.toEqual(one);
});

test('logins and logouts are told by the member', async () => {
  const { store, actions, Constants } = await start();
  // Lets the reading that belongs to the start itself pass, or it would be counted for the first
  // action.
  await saved();
  const told: string[] = [];
  for (const action of [
    actions.loginUser({ userId: 7 }),
    actions.updateUserField({ age: 30 }),
    actions.loginUser({ userId: 8 }),
    actions.resetLoggedUser(),
    actions.resetLoggedUser(),
    actions.updateUserInfo({ member_id: 9 }),
  ]) {
    Constants.store?.dispatch(action);
    // A logout reads it at once, a login a second later.
    const [atOnce, later] = [await readingsIn(0), await readingsIn(1000)];
    told.push('logout'.repeat(atOnce) + 'login'.repeat(later));
  }
  // Going from member 7 straight to 8 is a login with no logout before it, and a second reset with
  // nobody logged in tells nothing.
  expect(told).toEqual(['login', '', 'login', 'logout', '', 'login']);
  expect(store.getState().loggedUser?.member_id).toBe(9);
});
