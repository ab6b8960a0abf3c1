import { Constants } from '#/core/constants';
import { events } from '#/core/events';
import { keyValue } from '#/platform/keyValue';
import { prepare, readMemberMobile } from './startUp';

jest.mock('#/platform/push', () => ({ push: { askPermission: jest.fn() } }));

test('tells the first start from the later ones', async () => {
  await prepare();
  await new Promise(setImmediate);
  expect(Constants).toHaveProperty('showTutorial', true);
  expect(await keyValue.get('@ShowRegistrationOnOpen')).toBe('yes');
  await prepare();
  await new Promise(setImmediate);
  expect(Constants).toHaveProperty('showTutorial', false);
});

test('takes up the country and the phone that are stored', async () => {
  const changed = jest.fn();
  events.on('countryCodeChanged', changed);
  await prepare();
  await new Promise(setImmediate);
  expect(changed).not.toHaveBeenCalled();

  await keyValue.set('userCountryCode', 'SA');
  await keyValue.set('memberMobile', '{"phone":"962790000001"}');
  await Promise.all([prepare(), readMemberMobile()]);
  await new Promise(setImmediate);
  expect(changed).toHaveBeenCalledTimes(1);
  expect(Constants.COUNTRY_CODE).toBe('SA');

  await keyValue.set('memberMobile', 'not a record');
  await readMemberMobile();
  expect(Constants.memberMobile?.phone).toBe('962790000001');
});
