/*
 * Checks the form that completes a person, and the function that builds its update. The first test
 * calls completionOf directly, while the others show the screen for person 3 against prepared
 * network answers. They share open(), which signs in, prepares the person and shows the screen,
 * and the onDone mock, which is cleared before each test.
 */
import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { openScreens, signIn, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { completionOf } from './completion';
import { QVCompletePhrInfo } from './QVCompletePhrInfo';

const onDone = jest.fn();

// Without this, calls from an earlier test would be counted in the next one.
beforeEach(() => onDone.mockClear());

/**
 * The answer has to be in place before the screen is shown, because the screen requests the person
 * as it opens. Instead of a person it may be a status, as in the last test.
 */
async function open(person: object): Promise<void> {
  await signIn();
  network.answer('GET phrs/3', person);
  await showScreen(QVCompletePhrInfo, { phr_id: 3, onDone });
}

test('a name of three words is sent whole, and Arabic digits as the server reads them', () => {
  // The double space inside the name collapses to one, and the last name expected is the second
  // word, not the third.
  const update = completionOf({}, { name: ' Amal  Sami Zaidan', national_no: ' ١٠٢٣ ', address: '' });
  const names = { name: 'Amal Sami Zaidan', first_name: 'Amal', last_name: 'Sami' };
  expect(update).toMatchObject({ ...names, national_no: '1023' });
});

test('only what is missing is asked and sent, and a refusal keeps the form', async () => {
  const phrAddress = {
    address: 'Olaya 4',
    city: { city_id: 2 },
    qvo_area_id: 9,
    latitude: '24.7',
    longitude: '46.6',
  };
  const known = {
    name: 'Amal',
    date_of_birth: '1990-01-01',
    gender: 'female',
    nationality_id: 45,
    national_no: '1',
  };
  // The weight '0' counts as missing, so it is the one field asked for besides the address. The
  // person's own coordinates only need to be non-zero; those sent are the ones in phrAddress.
  await open({ ...known, phr_relation_type_id: 5, weight: '0', latitude: 1, longitude: 1, phrAddress });
  // The first request is refused and the second accepted.
  network.answer('PUT phrs/3', status(422, [{ message: 'Too heavy' }]), {});

  await press(t('continue'));
  expect(screen.getByText(t('weight_field_validation_error'))).toBeTruthy();
  await fill('Weight (KG)', '١٠٢٫٥');
  await press(t('continue'));
  // The single entry also shows that the earlier press, with no weight filled in, sent nothing.
  expect(network.sent('PUT phrs/3')).toEqual([
    {
      phr_relation_type_id: 5,
      weight: '102.5',
      address: 'Olaya 4',
      city: 2,
      area: 9,
      latitude: '24.7',
      longitude: '46.6',
    },
  ]);
  expect(alertText()).toBe('Too heavy');
  expect(onDone).not.toHaveBeenCalled();

  await press(t('OK'));
  // The weight is not filled in again, so this press succeeds only if the form has kept it.
  await press(t('continue'));
  expect(onDone).toHaveBeenCalledTimes(1);
  expect(openScreens()).toEqual([]);
});

test('a person who lacks nothing by now goes on without a request', async () => {
  const known = { name: 'Amal', date_of_birth: '1990-01-01', gender: 'female', weight: 60 };
  // The address has no coordinates here: its text alone is enough for the person to be complete.
  await open({ ...known, nationality_id: 45, national_no: '1', phrAddress: { address: 'Olaya 4' } });
  expect(tracked('Prescription Export Presented')).toHaveLength(1);
  await press(t('continue'));
  expect([onDone.mock.calls.length, openScreens(), network.sent('PUT phrs/3')]).toEqual([1, [], []]);
});

test('a person who cannot be read ends the form with the reason', async () => {
  await open(status(404, { message: 'Not yours' }));
  expect(alertText()).toBe('Not yours');
  expect(openScreens()).toEqual([]);
});
