import { screen } from '@testing-library/react-native';

import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVAddEditPHRPerson } from './QVAddEditPHRPerson';

const NAME = 'corona_personal_info_name';
const father = {
  phr_id: 3,
  name: 'Salem',
  gender: 'male',
  phr_relation_type_id: 1,
  date_of_birth: '1950-01-01',
};
const _daughter = { ...father, phr_id: 4, name: 'Rim', gender: 'female', phr_relation_type_id: 7 };

const _reopen = async (phr: PhrPerson) => {
  screen.unmount();
  await showScreen(QVAddEditPHRPerson, { phr });
};
const _nameShown = () => screen.getByTestId(NAME).props.value;

test('a pregnancy ends on the day of birth, not on the day on which it is told', async () => {
  await signIn();
  network.answer('POST phrs', { phr_id: 5, name: 'Lina' });
  const pregnancyCallBack = jest.fn();
  const phr = { name: 'Lina', date_of_birth: '2026-06-12' };
  await showScreen(QVAddEditPHRPerson, { phr, gender: 'female', pregnancyCallBack });
  await press(t('profile_save_btn'));
  expect(pregnancyCallBack.mock.calls).toEqual([['Birth', '', '2026-06-12']]);
});
