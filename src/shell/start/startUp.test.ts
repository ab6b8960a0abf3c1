import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { keyValue } from '#/platform/keyValue';
import { bootstrap } from './remoteConfiguration';
import { begin, startedStore } from './startUp';

jest.mock('#/core/store/store', () => ({ initReduxStore: jest.fn() }));
jest.mock('#/platform/push', () => ({ push: { askPermission: jest.fn() } }));
jest.mock('./remoteConfiguration', () => ({ bootstrap: jest.fn() }));
jest.mock('#/shell/links/initialLink', () => ({ takeInitialLink: jest.fn() }));
jest.mock('./fillUpward', () => ({ fillUpward: jest.fn() }));

const rest = () => new Promise(setImmediate);

test('the screens wait for the state and the settings of the last run', async () => {
  const store = { name: 'store' };
  let configured = () => {};
  jest.mocked(initReduxStore).mockReturnValue({ store, persistor: { restored: rest() } } as never);
  jest.mocked(bootstrap).mockReturnValue(
    new Promise((resolve) => {
      configured = resolve;
    }),
  );

  begin();
  await rest();
  await rest();
  expect(Constants.store).toBe(store);
  expect(startedStore.get()).toBeUndefined();
  configured();
  await rest();
  expect(startedStore.get()).toBe(store);
});

describe('what the phone remembers', () => {
  beforeAll(async () => {
    Constants.SHOW_DEV_MENU = true;
    await keyValue.remove('@firstOpen');
  });
  afterAll(() => {
    Constants.SHOW_DEV_MENU = false;
  });

  test('tells the first start from the later ones', async () => {
    await begin();
    await rest();
    expect(Constants).toHaveProperty('showTutorial', true);
    expect(await keyValue.get('@ShowRegistrationOnOpen')).toBe('yes');
    await begin();
    await rest();
    expect(Constants).toHaveProperty('showTutorial', false);
  });

  test('names the country and the phone of the member', async () => {
    const changed = jest.fn();
    events.on('countryCodeChanged', changed);
    await begin();
    await rest();
    expect(changed).not.toHaveBeenCalled();

    await keyValue.set('userCountryCode', 'SA');
    await keyValue.set('memberMobile', '{"phone":"962790000001"}');
    await begin();
    await rest();
    expect(changed).toHaveBeenCalledTimes(1);
    expect(Constants.COUNTRY_CODE).toBe('SA');
    expect(Constants.memberMobile?.phone).toBe('962790000001');
  });
});
