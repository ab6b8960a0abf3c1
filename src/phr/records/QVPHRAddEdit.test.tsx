/*
 * Walks through adding an allergy: search for it, choose it, write a note and save, against
 * answers given by a fake network.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { phrRecordKinds } from './phrRecordKinds';
import { QVPHRAddEdit } from './QVPHRAddEdit';

test('an allergy that is on the list already is saved with what is known of it now', async () => {
  // find may return undefined. Object(null) is an empty object typed as any, which satisfies the
  // compiler.
  const allergy = phrRecordKinds.find(({ key }) => key === 'allergy') ?? Object(null);
  // The person already has term 7003, the same one that the search offers below.
  const person = { phr_id: 4, name: 'Salem', phrAllergies: [{ phr_allergy_id: 1, term_id: 7003 }] };
  await signIn({ phrs: [{ phr_id: 5 }, person] });
  network.answer('GET terms/search', [{ id: 7003, name_en: 'Peanuts' }]);
  network.answer('GET phrs/4', person);
  network.answer('PUT phrs/4', {});
  network.answer('POST phr-allergies', { phr_allergy_id: 2, phr_id: 4, term_id: 7003 });
  await showScreen(QVPHRAddEdit, { ...allergy, phrId: 4, phr: person });
  await press('phr_add_allergies_name');
  fireEvent.changeText(screen.getByPlaceholderText(t('pre_question_allergies_placeholder')), 'pea');
  // Time has to pass before the search results can be pressed.
  await pass(1000);
  await press('item_0');
  await press('btn_rightButton');
  await pass(1000);
  fireEvent.changeText(screen.getByLabelText(t('phr_add_allergies_note')), 'Swollen lips');
  await press(t('save'));
  // The record is posted although its term is on the list, and it carries the new note.
  expect(network.sent('POST phr-allergies')).toMatchObject([{ term_id: 7003, note: 'Swollen lips' }]);
  expect(alertText()).toContain(t('phrSuccessAlert'));
});
