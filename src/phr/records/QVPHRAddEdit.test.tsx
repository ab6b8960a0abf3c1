import { fireEvent, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { phrRecordKinds } from './phrRecordKinds';
import { QVPHRAddEdit } from './QVPHRAddEdit';

const kindOf = (name: string) => phrRecordKinds.find(({ key }) => key === name) ?? Object(null);
const _father = { ...kindOf('surgery'), phrId: 4, phr: { phr_id: 4, name: 'Salem' } };

test.each([
  ['a medicine that stands there is asked about', 'drugs', 0, 0, true],
  ['a medicine that has only the id of an allergy', 'drugs', 1, 1, false],
  ['an allergy that stands there is refused', 'allergy', 1, 0, false],
  ['an allergy that stands there in the words of the member', 'allergy', 0, 0, false],
])('%s', async (_, name, place, sent, isAsked) => {
  const phrDrugs = [{ phr_drug_id: 1, drug_id: '7002' }];
  const phrAllergies = [
    { phr_allergy_id: 1, term_id: 7003 },
    { phr_allergy_id: 2, allergy_name: 'glucorid' },
  ];
  const person = { phr_id: 4, name: 'Salem', phrDrugs, phrAllergies };
  await signIn({ phrs: [{ phr_id: 5 }, person] });
  const found = [
    { id: 7002, name_en: 'Glucorid' },
    { id: 7003, name_en: 'Amlovar' },
  ];
  network.answer('GET drug-commercials/search', found);
  network.answer('GET drugs/search', []);
  network.answer('GET terms/search', found);
  network.answer('GET phrs/4', person);
  network.answer('PUT phrs/4', {});
  network.answer('POST phr-{kind}', {});
  const kind = kindOf(name);
  await showScreen(QVPHRAddEdit, { ...kind, phrId: 4, phr: person });
  /** The last one: the sheet and the alert lie over the form. */
  const pressLast = async (label: string) => {
    fireEvent.press(screen.getAllByRole('button', { name: label }).at(-1) as never);
    await pass(1000);
  };
  await pressLast(t(`phr_add_${kind.api_key}_name`));
  const search = screen.getByPlaceholderText(t(`pre_question_${kind.api_key}_placeholder`));
  fireEvent.changeText(search, 'lo');
  await pass(1000);
  await press(`item_${place}`);
  await pass(1000);
  await pressLast(t('save'));
  expect(network.sent('POST phr-{kind}')).toHaveLength(sent);
  if (!isAsked) return;
  await pressLast(t('yes'));
  expect(network.sent('POST phr-{kind}')).toHaveLength(1);
});
