import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { fetchTextTable } from '#/platform/vendors/textTable';
import { checkLanguageFile } from './checkLanguageFile';

jest.mock('#/platform/vendors/textTable', () => ({ fetchTextTable: jest.fn() }));
jest.mock('#/platform/vendors/push', () => ({ push: { subscribe: jest.fn() } }));

const HOUR = 60 * 60 * 1000;
const fresh = { hello: { ar: 'مرحبا', en: 'Hello again' } };

test.each`
  cached            | production | text             | isRead
  ${{ age: 23 }}    | ${true}    | ${'Hello'}       | ${false}
  ${{ age: 25 }}    | ${true}    | ${'Hello again'} | ${true}
  ${{ age: 1 }}     | ${false}   | ${'Hello again'} | ${true}
  ${'not a record'} | ${true}    | ${'Hello again'} | ${true}
`('with a copy $cached in production $production shows "$text"', async (row) => {
  const { age } = row.cached;
  const copy = { time: String(Date.now() - age * HOUR), translation: { hello: { ar: 'أهلا', en: 'Hello' } } };
  await keyValue.set('ApplastCheckedLanguages', age ? JSON.stringify(copy) : row.cached);
  jest.mocked(fetchTextTable).mockResolvedValue(fresh);
  Constants.ProductionMode = row.production;
  await checkLanguageFile();
  Constants.ProductionMode = true;
  expect(Constants.translation).toEqual({ hello: row.text });
  expect(push.subscribe).toHaveBeenCalledTimes(row.isRead ? 1 : 0);
});

test('texts that cannot be read leave those in force until the line is back', async () => {
  Constants.translation = { hello: 'Hello' };
  await keyValue.remove('ApplastCheckedLanguages');
  jest.mocked(fetchTextTable).mockRejectedValueOnce(new Error('Offline')).mockResolvedValue(fresh);
  const checked = checkLanguageFile();
  await new Promise(setImmediate);
  expect(Constants.translation).toEqual({ hello: 'Hello' });
  events.emit('lineIsBack');
  await checked;
  expect(Constants.translation).toEqual({ hello: 'Hello again' });
});
