import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVAddEditPHRPerson } from './QVAddEditPHRPerson';

test('a pregnancy ends on the day of birth, not on the day on which it is told', async () => {
  await signIn();
  network.answer('POST phrs', { phr_id: 5, name: 'Lina' });
  const pregnancyCallBack = jest.fn();
  const phr = { name: 'Lina', date_of_birth: '2026-06-12' };
  await showScreen(QVAddEditPHRPerson, { phr, gender: 'female', pregnancyCallBack });
  await press(t('profile_save_btn'));
  expect(pregnancyCallBack.mock.calls).toEqual([['Birth', '', '2026-06-12']]);
});
