import { act, fireEvent, screen } from '@testing-library/react-native';
import { device } from '#/platform/device';
import { biometrics, type CheckResult, type Sensor } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { pass } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { checkAuthSettings } from './checkAuthSettings';
import { QVBioAuth } from './QVBioAuth';

jest.mock('#/platform/signIn/biometrics', () => ({ biometrics: { sensor: jest.fn(), check: jest.fn() } }));

const onSuceess = jest.fn();
const onFailed = jest.fn();

async function open(settings: object | null, sensor: Sensor | null, result: CheckResult = 'passed') {
  if (settings) await keyValue.set('bioAuthSettings', JSON.stringify(settings));
  jest.mocked(biometrics.sensor).mockResolvedValue(sensor);
  jest.mocked(biometrics.check).mockResolvedValue(result);
  await show(<QVBioAuth onSuceess={onSuceess} onFailed={onFailed} />);
}

const locked = { seen: true, active: true };
const error = { error: 'lockout' };

test.each([
  ['a lock that is on', locked, 'face', 'passed', { asked: ['Confirm FaceID'], passed: 1, failed: [] }],
  [
    'a prompt that is closed',
    locked,
    'fingerprint',
    'dismissed',
    { asked: ['Confirm fingerprint'], passed: 0, failed: [] },
  ],
  [
    'a check that fails',
    locked,
    'other',
    error,
    { asked: ['Confirm fingerprint'], passed: 0, failed: [['lockout']] },
  ],
  [
    'a lock that is off',
    { seen: true, active: false },
    'face',
    'passed',
    { asked: [], passed: 1, failed: [] },
  ],
  ['a lock that was never chosen', null, 'face', 'passed', { asked: [], passed: 0, failed: [] }],
] as const)('%s', async (_, settings, sensor, result, expected) => {
  await open(settings, sensor, result);
  expect({
    asked: jest.mocked(biometrics.check).mock.calls.flat(),
    passed: onSuceess.mock.calls.length,
    failed: onFailed.mock.calls,
  }).toEqual(expected);
});

test('the button asks again, also on a phone that had no sensor before', async () => {
  await open(locked, null);
  expect(alertText()).toBeDefined();
  expect(onSuceess).not.toHaveBeenCalled();
  act(QVAlert.hide);
  await pass(400);
  fireEvent.press(screen.getByRole('button'));
  await act(async () => {});
  expect(onSuceess).toHaveBeenCalledTimes(1);
});

test.each([
  ['ios', 'face', true],
  ['ios', 'fingerprint', false],
  ['android', 'fingerprint', true],
  ['android', null, false],
] as const)('signing in on %s by %s is offered: %s', async (os, sensor, expected) => {
  jest.replaceProperty(device, 'os', os);
  jest.mocked(biometrics.sensor).mockResolvedValue(sensor);
  expect(await checkAuthSettings()).toBe(expected);
});
