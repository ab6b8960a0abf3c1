import type { ApiResponse } from '#/core/service/serviceClient';
import { storage } from '#/platform/storage/fastStore';
import { handOn, pass, signIn } from '#/testing/app';
import { orLastReading } from './lastReadings';

test('what two screens have read at once is at hand without a line, for its own member', async () => {
  await signIn({ userId: 7 });
  const names = ['advice', 'visits'];
  const read = (answer: (name: string) => ApiResponse) =>
    Promise.all(names.map((name) => orLastReading(name, async () => answer(name))));
  const withoutLine = async () => (await read(() => ({ code: 504 }))).map(({ data }) => data);

  await read((name) => ({ code: 200, data: name }));
  expect(await withoutLine()).toEqual(names);
  await pass(100);
  expect(storage.getString('lastReadings')).not.toContain('advice');

  await handOn();
  expect(await withoutLine()).toEqual([undefined, undefined]);
});
