import { screen } from '@testing-library/react-native';

import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVAddEditPHRPerson } from './QVAddEditPHRPerson';

const NAME = 'corona_personal_info_name';
const father = {
  phr_id: 3,
  name: 'Salem',
  gender: 'male',
  phr_relation_type_id: 1,
  date_of_birth: '1950-01-01',
};
const daughter = { ...father, phr_id: 4, name: 'Rim', gender: 'female', phr_relation_type_id: 7 };

const reopen = async (phr: PhrPerson) => {
  screen.unmount();
  await showScreen(QVAddEditPHRPerson, { phr });
};
const nameShown = () => screen.getByTestId(NAME).props.value;

test('a half-changed person is there again, over what was changed elsewhere', async () => {
  await signIn();
  network.answer('GET phrs/3', father);
  network.answer('GET phrs/4', daughter, { ...daughter, date_of_birth: '1990-05-02' });
  network.answer('PUT phrs/4', {});
  network.answer('GET members/current-info', {
    member_id: 7,
    phrRelationTypes: [{ phr_relation_type_id: 7, name: 'Daughter' }],
  });
  network.answer('GET phrs', []);
  await showScreen(QVAddEditPHRPerson, { phr: daughter });
  await fill(NAME, 'Rima');
  await press('gender_male');

  await reopen(father);
  expect(nameShown()).toBe('Salem');
  await reopen(daughter);
  expect(nameShown()).toBe('Rima');
  await press(t('profile_save_btn'));
  expect(network.sent('PUT phrs/4')).toEqual([
    { name: 'Rima', first_name: 'Rima', last_name: '', gender: 'male' },
  ]);
  await reopen(daughter);
  expect(nameShown()).toBe('Rim');
});

test('a pregnancy ends on the day of birth, not on the day on which it is told', async () => {
  await signIn();
  network.answer('GET phrs', []);
  network.answer('POST phrs', { phr_id: 5, name: 'Lina' });
  const pregnancyCallBack = jest.fn();
  const phr = { name: 'Lina', date_of_birth: '2026-06-12' };
  await showScreen(QVAddEditPHRPerson, { phr, gender: 'female', pregnancyCallBack });
  await press(t('profile_save_btn'));
  expect(pregnancyCallBack.mock.calls).toEqual([['Birth', '', '2026-06-12']]);
});
