import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { postConsultation } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';
import { pass } from '#/testing/app';
import { begin, startedStore } from './startUp';

jest.mock('#/platform/vendors/remoteConfig', () => ({ fetchRemoteConfig: () => new Promise(() => {}) }));
jest.mock('#/platform/vendors/push', () => ({ push: { askPermission: jest.fn() } }));

const late = <Value>(value: Value) => new Promise<Value>((resolve) => setTimeout(resolve, 500, value));

test('the screens wait for the state and the settings of the last run', async () => {
  const lastRun = initReduxStore();
  await lastRun.restored;
  lastRun.store.dispatch(postConsultation({ medium: 'Chat' }));
  await pass(1000);
  const { get } = keyValue;
  const settings = JSON.stringify({ ASK_DOCTOR_CTA: 'B' });
  jest
    .spyOn(keyValue, 'get')
    .mockImplementation((key) => (key === 'experimentData' ? late(settings) : get(key)));

  begin();
  await pass(499);
  expect(startedStore.get()).toBeUndefined();
  await pass(1);
  expect(startedStore.get()?.getState().consultation).toEqual({ medium: 'Chat' });
  expect(Constants.store?.getState()).toBe(startedStore.get()?.getState());
  expect(Constants.ASK_DOCTOR_CTA).toBe('B');
});

describe('what the phone remembers', () => {
  beforeEach(() => {
    Constants.SHOW_DEV_MENU = true;
  });

  test('tells the first start from the later ones', async () => {
    await begin();
    await pass();
    expect(await keyValue.get('@ShowRegistrationOnOpen')).toBe('yes');
    await keyValue.set('@ShowRegistrationOnOpen', 'no');
    await begin();
    await pass();
    expect(await keyValue.get('@ShowRegistrationOnOpen')).toBe('no');
  });

  test('names the country and the phone of the member', async () => {
    const changed = jest.fn();
    events.on('countryCodeChanged', changed);
    await begin();
    await pass();
    expect(changed).not.toHaveBeenCalled();

    await keyValue.set('userCountryCode', 'SA');
    await keyValue.set('memberMobile', '{"phone":"962790000001"}');
    await begin();
    await pass();
    expect(changed).toHaveBeenCalledTimes(1);
    expect(Constants.COUNTRY_CODE).toBe('SA');
    expect(Constants.memberMobile?.phone).toBe('962790000001');
  });
});
