import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { fetchRemoteConfig } from '#/platform/vendors/remoteConfig';
import { bootstrap } from './remoteConfiguration';

jest.mock('#/platform/vendors/remoteConfig', () => ({ fetchRemoteConfig: jest.fn() }));
jest.mock('#/platform/vendors/facebook', () => ({ startFacebook: jest.fn() }));

const fetched = jest.mocked(fetchRemoteConfig);
const loaded = jest.fn();
events.on('ABTESTLoaded', loaded);

/** One start of the app: what the last one left, and what the service says now. */
async function start(parameters: Record<string, string> | Error, cache?: object) {
  await keyValue.remove('experimentData');
  if (cache) await keyValue.set('experimentData', JSON.stringify(cache));
  fetched.mockImplementation(async () => {
    await new Promise(setImmediate);
    if (parameters instanceof Error) throw parameters;
    return parameters;
  });
  await bootstrap();
  const before = { ...Constants };
  await new Promise((resolve) => setTimeout(resolve));
  await new Promise(setImmediate);
  return { before, after: { ...Constants } };
}

test('the values of the last fetch hold until the fresh ones are there, which replace all of them', async () => {
  const { before, after } = await start(
    { COUPON_EXPERIMENT: 'true' },
    { VERIFICATION_DIGITS_COUNT: 6, colors: { primaryColor: 'red' } },
  );
  expect(before).toMatchObject({ VERIFICATION_DIGITS_COUNT: 6, customPrimaryColor: 'red' });
  expect(after).toMatchObject({
    VERIFICATION_DIGITS_COUNT: 4,
    COUPON_EXPERIMENT: true,
    customPrimaryColor: 'red',
  });
  expect(loaded).toHaveBeenCalledTimes(1);
});

test.each<[string, Record<string, string> | Error]>([
  ['the service does not answer', new Error('Offline')],
  ['a value is broken', { VERIFICATION_DIGITS_COUNT: '8', TESTIMONIALS_LIST: '{' }],
  ['half of a pair is missing', { VERIFICATION_DIGITS_COUNT: '8', PIS_GROUP_ID_DEV: 'group' }],
])('when %s, the former values stay', async (_, parameters) => {
  await start(parameters, { VERIFICATION_DIGITS_COUNT: 6 });
  expect(Constants.VERIFICATION_DIGITS_COUNT).toBe(6);
  expect(loaded).not.toHaveBeenCalled();
});

test('credentials are used and not stored', async () => {
  const keys = { GMK: 'secret-1', CURRENCY_COVERT_KEY: 'secret-2', MAILCHIMP_TOKEN: 'secret-3' };
  const { after } = await start({ ...keys, enable_cdm: 'true' });
  expect(after).toMatchObject(keys);
  const stored = await keyValue.get('experimentData');
  expect(stored).toContain('enable_cdm');
  expect(stored).not.toContain('secret');
});

test.each([
  [undefined, 'e'],
  ['b', 'e'],
  ['c', 'c'],
])('the subscription variant %s counts as %s', async (variant, expected) => {
  await start(variant ? { NEW_SUBSCRIPTION_FLOW_VARIANT: variant } : {});
  expect(Constants.NEW_SUBSCRIPTION_FLOW_VARIANT).toBe(expected);
});

test('the pregnancy edition keeps its own colours and plans', async () => {
  const parameters = { CUSTOME_COLORS: '{"primaryColor":"blue"}', PLANS_CONFIGURATION_COUNTRIES: 'SA,JO' };
  Constants.forcePregnancy = true;
  const pregnancy = await start(parameters);
  expect(pregnancy.after).toMatchObject({ customPrimaryColor: 'red', PLANS_CONFIGURATION_COUNTRIES: [] });
  Constants.forcePregnancy = false;
  const main = await start(parameters);
  expect(main.after).toMatchObject({ customPrimaryColor: 'blue', PLANS_CONFIGURATION_COUNTRIES: 'SA,JO' });
});

test('the delivery cities are kept as the checkout compares them', async () => {
  const { after } = await start({ DRUG_DELIVERY_CITIES_NAME: 'Riyadh, الرياض، Jeddah ,' });
  expect(after.DRUG_DELIVERY_CITIES_NAME).toEqual(['riyadh', 'الرياض', 'jeddah']);
});
