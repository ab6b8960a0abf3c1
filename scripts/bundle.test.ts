/** @jest-environment node */
import { spawnSync } from 'node:child_process';

// A run still at work after 20 seconds is killed and has the status null, so it can't pass for a
// refusal.
test('a release that would talk to the local service is not made', () => {
  const env = { ...process.env, EXPO_PUBLIC_LOCAL_SERVICE: 'http://192.168.1.5:8090' };
  const { status, stderr } = spawnSync('node', ['scripts/bundle.mjs'], {
    env,
    encoding: 'utf8',
    timeout: 20_000,
  });
  expect(stderr).toContain('EXPO_PUBLIC_LOCAL_SERVICE is set');
  expect(status).toBe(1);
});
