/*
 * Puts the biometric check and its password fallback through their outcomes, with the phone's
 * sensor replaced by mocks. The helper stores a lock setting, fixes what the sensor and the check
 * will answer, and only then draws the panel, because the panel starts asking as soon as it
 * mounts. Success is counted on one shared callback. The last table tries the rule for offering
 * biometric sign-in, without drawing anything.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { logoutFunction } from '#/core/session/tokens';
import { device } from '#/platform/device';
import { biometrics, type CheckResult, type Sensor } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { fill, press, show } from '#/testing/screen';
import { checkAuthSettings } from './checkAuthSettings';
import { QVBioAuth } from './QVBioAuth';

jest.mock('#/platform/signIn/biometrics', () => ({ biometrics: { sensor: jest.fn(), check: jest.fn() } }));

/**
 * The tests expect exact call counts, so this shared mock has to be empty again before each test.
 */
const onSuceess = jest.fn();

async function open(settings: object | null, sensor: Sensor | null, result: CheckResult = 'passed') {
  // With null nothing is stored, which stands for a member who has not chosen yet.
  if (settings) await keyValue.set('bioAuthSettings', JSON.stringify(settings));
  jest.mocked(biometrics.sensor).mockResolvedValue(sensor);
  jest.mocked(biometrics.check).mockResolvedValue(result);
  await show(<QVBioAuth onSuceess={onSuceess} />);
}

const locked = { seen: true, active: true };

// The last two columns are the prompts asked and the calls of onSuceess. A lock that is off passes
// without a prompt; one never chosen neither prompts nor passes.
test.each([
  ['a lock that is on', locked, 'face', 'passed', ['Confirm FaceID'], 1],
  ['a prompt that is closed', locked, 'fingerprint', 'dismissed', ['Confirm fingerprint'], 0],
  ['a check that fails', locked, 'other', 'failed', ['Confirm fingerprint'], 0],
  ['a lock that is off', { seen: true, active: false }, 'face', 'passed', [], 1],
  ['a lock that was never chosen', null, 'face', 'passed', [], 0],
] as const)('%s', async (_, settings, sensor, result, asked, passed) => {
  await open(settings, sensor, result);
  expect(jest.mocked(biometrics.check).mock.calls.flat()).toEqual(asked);
  expect(onSuceess).toHaveBeenCalledTimes(passed);
});

test('the button asks again', async () => {
  await open(locked, 'face', 'dismissed');
  jest.mocked(biometrics.check).mockResolvedValue('passed');
  fireEvent.press(screen.getByRole('button'));
  // The press does not wait for the check's promise, so this empty act lets it settle before the
  // count is read.
  await act(async () => {});
  expect(onSuceess).toHaveBeenCalledTimes(1);
});

test("where the phone's own lock is off, the account's password opens", async () => {
  await signIn({ msisdn: '+962 790000001' });
  // The answers are used in order: the first password is refused with 422, the second is accepted.
  network.answer('POST members/login', status(422, [{ message: 'Not right' }]), { user: { id: 7 } });
  await open(locked, null);
  await fill('lock_password', 'welcome2');
  await press('btn_verifyToLogin');
  expect([screen.getByText('Not right'), onSuceess.mock.calls.length]).toEqual([expect.anything(), 0]);
  await fill('lock_password', 'welcome1');
  await press('btn_verifyToLogin');
  expect(onSuceess).toHaveBeenCalledTimes(1);
  const account = { login_method: 'mobile', mobile: '962790000001' };
  expect(network.sent('POST members/login')).toEqual([
    { ...account, password: 'welcome2' },
    { ...account, password: 'welcome1' },
  ]);
});

test('once the session has ended there is nobody to ask, and nothing to open', async () => {
  await signIn();
  await open(locked, null);
  expect(onSuceess).not.toHaveBeenCalled();
  act(logoutFunction);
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
