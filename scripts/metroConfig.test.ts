/** @jest-environment node */
import { spawnSync } from 'node:child_process';

/** What Metro is told when it is asked for such a bundle. */
function bundle(options: { dev: boolean; platform: string }, address?: string): string {
  const ask = `require('./metro.config').transformer.getTransformOptions([], ${JSON.stringify(options)})`;
  const env = { ...process.env, EXPO_PUBLIC_LOCAL_SERVICE: address ?? '' };
  return spawnSync('node', ['-e', ask], { env, encoding: 'utf8' }).stderr;
}

test('no phone gets a release that would talk to the local service', () => {
  const address = 'http://192.168.1.5:8090';
  const refusal = /EXPO_PUBLIC_LOCAL_SERVICE is set/;
  expect(bundle({ dev: false, platform: 'android' }, address)).toMatch(refusal);
  expect(bundle({ dev: false, platform: 'ios' }, address)).toMatch(refusal);
  expect(bundle({ dev: true, platform: 'ios' }, address)).toBe('');
  expect(bundle({ dev: false, platform: 'ios' })).toBe('');
});
