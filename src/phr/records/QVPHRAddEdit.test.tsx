import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { phrRecordKinds } from './phrRecordKinds';
import { QVPHRAddEdit } from './QVPHRAddEdit';

const kindOf = (name: string) => phrRecordKinds.find(({ key }) => key === name) ?? Object(null);
const father = { ...kindOf('surgery'), phrId: 4, phr: { phr_id: 4, name: 'Salem' } };

test('what was chosen for a record is there again, for its person and kind', async () => {
  await signIn();
  network.answer('GET terms/search', [{ id: 31, name_en: 'Knee surgery' }]);
  await showScreen(QVPHRAddEdit, father);
  await press('phr_add_surgeries_name');
  await fill('pre_question_surgeries_placeholder', 'knee');
  await pass(1000);
  await press('item_0');
  await press(t('save'));
  await pass(1000);
  expect(screen.getByText('Knee surgery')).toBeVisible();

  const reopen = async (params: object) => {
    screen.unmount();
    await showScreen(QVPHRAddEdit, { ...father, ...params });
    return screen.queryByText('Knee surgery') !== null;
  };
  expect([await reopen({ phrId: 5 }), await reopen(kindOf('allergy')), await reopen({})]).toEqual([
    false,
    false,
    true,
  ]);
});
